namespace Engine;

public partial class UiComponent
{
    private readonly List<UiController> controllers = [];
    private readonly List<UiTransition> transitions = [];
    private UiController? portraitController;

    /// <summary>Null when the package gives it no controller of this name.</summary>
    public UiController? Controller(string name) => controllers.Find(c => c.Name == name);

    public UiTransition? Transition(string name) => transitions.Find(t => t.Name == name);

    /// <summary>Shows what a package says with "upright." for as long as the component is higher than wide.</summary>
    internal UiController PortraitController
    {
        get
        {
            if (portraitController is null)
                AddController(portraitController = new UiController(this, "upright", ["no", "yes"]));
            return portraitController;
        }
    }

    internal void AddController(UiController controller) => controllers.Add(controller);

    internal void AddTransition(UiTransition transition, bool playsAtOnce, int times)
    {
        transitions.Add(transition);
        if (playsAtOnce)
            transition.Play(times: times);
    }

    /// <summary>What the pages of the controllers say of a property, the first that says anything; null for nothing.</summary>
    internal UiValue? PageValueOf(UiObject target, UiProperty property)
    {
        foreach (var controller in controllers)
            if (controller.ValueOf(target, property) is { } value)
                return value;
        return null;
    }

    /// <summary>Shows the pages that the controllers stand at, after all that they change has been made.</summary>
    internal void ApplyPages()
    {
        foreach (var controller in controllers)
            controller.ApplyPageValues();
    }
}
