namespace Engine;

public partial class UiComponent
{
    private readonly List<UiPageController> controllers = [];
    private readonly List<UiTransition> transitions = [];
    private UiPageController? portraitController;

    /// <summary>The controller with this name; null if there is none.</summary>
    public UiPageController? Controller(string name) => controllers.Find(c => c.Name == name);

    public UiTransition? Transition(string name) => transitions.Find(t => t.Name == name);

    /// <summary>
    /// Controller with the pages "no" and "yes" that shows whether the component is higher than wide. It applies the attributes with the
    /// prefix "upright."; created when first needed.
    /// </summary>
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

    /// <summary>
    /// Returns the value that the currently selected page of any controller defines for a property of an object; null if none does.
    /// </summary>
    internal UiPropertyValue? PageValueOf(UiObject target, UiPropertyDescriptor descriptor)
    {
        foreach (var controller in controllers)
            if (controller.ValueOf(target, descriptor) is { } value)
                return value;
        return null;
    }

    /// <summary>Applies the selected pages of all controllers to the component's children. Called once all of these are created.</summary>
    internal void ApplyPages()
    {
        foreach (var controller in controllers)
            controller.ApplyPageValues();
    }
}
