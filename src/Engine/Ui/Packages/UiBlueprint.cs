namespace Engine;

internal readonly record struct UiControllerPagePropertyValue(
    string Controller, string Page, UiPropertyDescriptor Property, UiPropertyValue Value);

internal readonly record struct UiTransitionStepData(
    string Child, UiPropertyDescriptor Property, float Start, float Seconds, Ease Ease, UiPropertyValue? From, UiPropertyValue To);

internal sealed record UiTransitionSequenceData(
    string Name, bool PlaysAtOnce, int Times, UiTransitionStepData[] Steps, (float At, string Name)[] Marks);

/// <summary>A parsed and validated element of a package's description, from which objects are created.</summary>
internal sealed class UiBlueprint
{
    private bool isBeingBuilt;

    /// <summary>Kind of object to create, by the name of its XML element, such as "button".</summary>
    public required string Kind { get; init; }

    public required string Name { get; init; }

    /// <summary>File and line of the element, for errors that can only be found when the object is created.</summary>
    public required (string File, int Line) Origin { get; init; }

    /// <summary>Address of the package item from which the object is created; empty if the element itself describes it.</summary>
    public required string Source { get; init; }

    public required UiAxisPlacement HorizontalPlacement { get; init; }

    public required UiAxisPlacement VerticalPlacement { get; init; }

    public List<(UiPropertyDescriptor Property, UiPropertyValue Value)> Values { get; } = [];

    public List<UiControllerPagePropertyValue> PageValues { get; } = [];

    /// <summary>Pages that are selected at first, each with the name of its controller.</summary>
    public List<(string Controller, string Page)> InitialPages { get; } = [];

    public List<(string Name, string[] Pages)> Controllers { get; } = [];

    public List<UiBlueprint> Children { get; } = [];

    public List<UiTransitionSequenceData> Transitions { get; } = [];

    /// <summary>
    /// Creates the component of a package item. <paramref name="extension"/> creates the object if the game has its own class for the item.
    /// </summary>
    public UiObject Build(Func<UiComponent>? extension)
    {
        isBeingBuilt = true;
        try
        {
            var created = extension?.Invoke() ?? CreateObject();
            Initialize(created, created as UiComponent, 0f, 0f);
            return created;
        }
        finally
        {
            isBeingBuilt = false;
        }
    }

    private void BuildInto(UiComponent parent, UiComponent owner)
    {
        if (Source.Length > 0 && !(Exists(Source) && IsOutside(Source)))
            return;
        var created = Source.Length == 0 ? CreateObject() : UiPackage.Create(Source)!;
        parent.Add(created);
        Initialize(created, owner, parent.Width, parent.Height);
    }

    /// <summary>
    /// Sets up a newly created object: its children, placement, properties and pages. Controllers that change its properties are found in
    /// <paramref name="owner"/>.
    /// </summary>
    private void Initialize(UiObject created, UiComponent? owner, float parentWidth, float parentHeight)
    {
        created.Name = Name;
        if (created is UiComponent component && Source.Length == 0)
        {
            ApplyPlacement(created, parentWidth, parentHeight);
            AddParts(component, created is UiGroup ? owner! : component);
        }
        foreach (var (descriptor, value) in Values)
        {
            if (!descriptor.AppliesTo(created))
                throw Error($"a {Kind} has no attribute \"{descriptor.Name}\"");
            if (!value.IsItemAddress || (Exists(value.Text) && (created is UiList || IsOutside(value.Text))))
                descriptor.Set(created, value);
        }
        ApplyPlacement(created, parentWidth, parentHeight);
        foreach (var (controller, page) in InitialPages)
            Select((created as UiComponent)?.Controller(controller) ?? throw Error($"the object has no controller {controller}"), page);
        foreach (var (controller, page, descriptor, value) in PageValues)
        {
            var pages = (controller == UiPackageXmlReader.PortraitPrefix ? owner?.PortraitController : owner?.Controller(controller))
                ?? throw Error($"there is no controller {controller}");
            pages.AddPageValue(created, descriptor, PageOf(pages, page), value);
        }
        if (created is UiComponent own && Source.Length == 0)
            own.ApplyPages();
    }

    private void AddParts(UiComponent component, UiComponent owner)
    {
        foreach (var (name, pages) in Controllers)
            component.AddController(new UiPageController(component, name, pages));
        foreach (var child in Children)
            child.BuildInto(component, owner);
        foreach (var data in Transitions)
            component.AddTransition(MakeTransition(data, component), data.PlaysAtOnce, data.Times);
        component.OnBuilt();
    }

    private UiTransition MakeTransition(UiTransitionSequenceData data, UiComponent component)
    {
        var steps = data.Steps.Select(s => new UiTransitionStep(TargetOf(s.Child), s.Property, s.Start, s.Seconds, s.Ease, s.From, s.To));
        return new UiTransition(data.Name, component, [.. steps], data.Marks);

        UiObject TargetOf(string child) => child.Length == 0
            ? component
            : component.Child(child) ?? throw Error($"transition {data.Name}: there is no child {child}");
    }

    private void ApplyPlacement(UiObject created, float parentWidth, float parentHeight)
    {
        var (x, width, anchorX) = HorizontalPlacement.Resolve(parentWidth, created.Width);
        var (y, height, anchorY) = VerticalPlacement.Resolve(parentHeight, created.Height);
        created.SetSize(width, height);
        created.SetPosition(x, y);
        (created.AnchorX, created.AnchorY) = (anchorX, anchorY);
    }

    private void Select(UiPageController controller, string page) => controller.SelectedIndex = PageOf(controller, page);

    /// <summary>
    /// Returns the index of a controller's page, which a package gives by name or by number. Throws an exception if there is no such page.
    /// </summary>
    private int PageOf(UiPageController controller, string page)
    {
        var index = controller.IndexOf(page);
        if ((index < 0 && !int.TryParse(page, out index)) || index >= controller.Pages.Count)
            throw Error($"the controller {controller.Name} has no page {page}");
        return index;
    }

    private UiObject CreateObject() => Kind switch
    {
        "component" => new UiComponent(),
        "group" => new UiGroup(),
        "button" => new UiButton(),
        "bar" => new UiProgressBar(),
        "list" => new UiList(),
        "picture" => new UiImage(),
        "loader" => Game.Current.Ui.CreateImageOrComponentView(),
        "shape" => new UiRoundedRect(),
        "text" => new UiText(),
        "input" => new UiTextInput(),
        "model" => new UiModelView(),
        _ => throw Error($"there is no kind of object called {Kind}"),
    };

    /// <summary>
    /// Whether any package has an item with this address. If not, logs an error; the screen is then shown without the item.
    /// </summary>
    private bool Exists(string address)
    {
        var isThere = UiPackage.FindItem(address) is not null;
        if (!isThere)
            Log.Error(Error($"there is no item {address}").Message);
        return isThere;
    }

    /// <summary>
    /// Whether this object is not itself part of the component with this address, which could then never be complete. If it is, logs an
    /// error; the screen is then shown without the inner component.
    /// </summary>
    private bool IsOutside(string address)
    {
        var isOutside = UiPackage.FindItem(address)?.Blueprint is not { isBeingBuilt: true };
        if (!isOutside)
            Log.Error(Error($"{address} contains itself").Message);
        return isOutside;
    }

    private DataFileFormatException Error(string problem) => new(Origin.File, Origin.Line, problem);
}
