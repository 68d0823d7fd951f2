namespace Engine;

internal readonly record struct UiVariation(string Controller, string Page, UiProperty Property, UiValue Value);

internal readonly record struct UiStepPlan(
    string Child, UiProperty Property, float Start, float Seconds, Ease Ease, UiValue? From, UiValue To);

internal sealed record UiTransitionPlan(string Name, bool PlaysAtOnce, int Times, UiStepPlan[] Steps, (float At, string Name)[] Marks);

/// <summary>One element of a package's description, read and checked, from which objects are made.</summary>
internal sealed class UiBlueprint
{
    public required string Kind { get; init; }

    public required string Name { get; init; }

    /// <summary>The file and line, for faults that show only when the object is made.</summary>
    public required (string File, int Line) Origin { get; init; }

    /// <summary>The address of the component it is a copy of; empty when its own children follow.</summary>
    public required string Source { get; init; }

    public required UiPlace Across { get; init; }

    public required UiPlace Down { get; init; }

    public List<(UiProperty Property, UiValue Value)> Values { get; } = [];

    public List<UiVariation> Variations { get; } = [];

    /// <summary>Pages to begin with, by controller.</summary>
    public List<(string Controller, string Page)> Pages { get; } = [];

    public List<(string Name, string[] Pages)> Controllers { get; } = [];

    public List<UiBlueprint> Children { get; } = [];

    public List<UiTransitionPlan> Transitions { get; } = [];

    /// <summary>
    /// Makes the component of a package item. <paramref name="extension"/> makes the object if the game has a class for it.
    /// </summary>
    public UiObject Build(Func<UiComponent>? extension)
    {
        var made = extension?.Invoke() ?? Make();
        Furnish(made, made as UiComponent, 0f, 0f);
        return made;
    }

    private void BuildInto(UiComponent parent, UiComponent owner)
    {
        if (Source.Length > 0 && !IsThere(Source))
            return;
        var made = Source.Length == 0 ? Make() : UiPackage.Create(Source)!;
        parent.Add(made);
        Furnish(made, owner, parent.Width, parent.Height);
    }

    /// <summary>Gives a new object its parts, place and values. <paramref name="owner"/> has the controllers that it follows.</summary>
    private void Furnish(UiObject made, UiComponent? owner, float wholeWidth, float wholeHeight)
    {
        made.Name = Name;
        if (made is UiComponent component && Source.Length == 0)
        {
            Place(made, wholeWidth, wholeHeight);
            AddParts(component, made is UiGroup ? owner! : component);
        }
        foreach (var (property, value) in Values)
        {
            if (!property.Fits(made))
                throw Fault($"a {Kind} has no attribute \"{property.Name}\"");
            if (!value.IsItem || IsThere(value.Text))
                property.Set(made, value);
        }
        Place(made, wholeWidth, wholeHeight);
        foreach (var (controller, page) in Pages)
            Select((made as UiComponent)?.Controller(controller) ?? throw Fault($"it has no controller {controller}"), page);
        foreach (var (controller, page, property, value) in Variations)
        {
            var pages = (controller == UiPackageReader.Upright ? owner?.Upright : owner?.Controller(controller))
                ?? throw Fault($"there is no controller {controller}");
            pages.Vary(made, property, PageOf(pages, page), value);
        }
        if (made is UiComponent own && Source.Length == 0)
            own.ShowPages();
    }

    private void AddParts(UiComponent component, UiComponent owner)
    {
        foreach (var (name, pages) in Controllers)
            component.AddController(new UiController(component, name, pages));
        foreach (var child in Children)
            child.BuildInto(component, owner);
        foreach (var plan in Transitions)
            component.AddTransition(MakeTransition(plan, component), plan.PlaysAtOnce, plan.Times);
        component.OnBuilt();
    }

    private UiTransition MakeTransition(UiTransitionPlan plan, UiComponent component)
    {
        var steps = plan.Steps.Select(s => new UiStep(TargetOf(s.Child), s.Property, s.Start, s.Seconds, s.Ease, s.From, s.To));
        return new UiTransition(plan.Name, component, [.. steps], plan.Marks);

        UiObject TargetOf(string child) => child.Length == 0
            ? component
            : component.Child(child) ?? throw Fault($"transition {plan.Name}: there is no child {child}");
    }

    private void Place(UiObject made, float wholeWidth, float wholeHeight)
    {
        var (x, width, anchorX) = Across.Within(wholeWidth, made.Width);
        var (y, height, anchorY) = Down.Within(wholeHeight, made.Height);
        made.SetSize(width, height);
        made.SetPosition(x, y);
        (made.AnchorX, made.AnchorY) = (anchorX, anchorY);
    }

    private void Select(UiController controller, string page) => controller.SelectedIndex = PageOf(controller, page);

    /// <summary>A page by its name, or by its number.</summary>
    private int PageOf(UiController controller, string page)
    {
        var index = controller.IndexOf(page);
        if ((index < 0 && !int.TryParse(page, out index)) || index >= controller.Pages.Count)
            throw Fault($"the controller {controller.Name} has no page {page}");
        return index;
    }

    private UiObject Make() => Kind switch
    {
        "component" => new UiComponent(),
        "group" => new UiGroup(),
        "button" => new UiButton(),
        "bar" => new UiProgressBar(),
        "list" => new UiList(),
        "picture" => new UiPicture(),
        "loader" => Game.Current.Ui.MakeLoader(),
        "shape" => new UiShape(),
        "text" => new UiText(),
        "input" => new UiTextInput(),
        "model" => new UiModel(),
        _ => throw Fault($"there is no kind of object called {Kind}"),
    };

    /// <summary>A screen is shown without what no package has; the log says what that is.</summary>
    private bool IsThere(string address)
    {
        var isThere = UiPackage.FindItem(address) is not null;
        if (!isThere)
            Log.Error(Fault($"there is no item {address}").Message);
        return isThere;
    }

    private DataException Fault(string problem) => new(Origin.File, Origin.Line, problem);
}
