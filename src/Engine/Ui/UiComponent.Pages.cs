namespace Engine;

public partial class UiComponent
{
    private readonly List<UiPageController> controllers = [];
    private readonly List<UiTransition> transitions = [];
    private UiPageController? portraitController;

    /// <summary>The controller with this name; null if there is none.</summary>
    public UiPageController? Controller(string name) => controllers.Find(c => c.Name == name);

    public UiTransition? Transition(string name) => transitions.Find(t => t.Name == name);

    /// <summary>Controller for attributes with the prefix "upright.", which apply while the component is higher than wide.</summary>
    internal UiPageController PortraitController
    {
        get
        {
            if (portraitController is null)
                AddController(portraitController = new UiPageController(this, "upright", ["no", "yes"]));
            return portraitController;
        }
    }

    internal void AddController(UiPageController controller) => controllers.Add(controller);

    internal void AddTransition(UiTransition transition, bool playsAtOnce, int times)
    {
        transitions.Add(transition);
        if (playsAtOnce)
            transition.Play(times: times);
    }

    /// <summary>Value of a property on the selected pages of all controllers; the first one found, or null.</summary>
    internal UiPropertyValue? PageValueOf(UiObject target, UiProperty property)
    {
        foreach (var controller in controllers)
            if (controller.ValueOf(target, property) is { } value)
                return value;
        return null;
    }

    /// <summary>Applies the selected pages of all controllers, once all objects that they affect exist.</summary>
    internal void ApplyPages()
    {
        foreach (var controller in controllers)
            controller.ApplyPageValues();
    }
}
