namespace Engine;

/// <summary>
/// Switches its component between named pages, on which children differ in place, colour, text or what else a package says.
/// </summary>
public sealed class UiController
{
    private readonly List<(UiObject Target, UiProperty Property, UiValue Otherwise, UiValue?[] PerPage)> pageValues = [];
    private readonly UiComponent owner;
    private readonly string[] pages;
    private int selectedIndex;

    internal UiController(UiComponent owner, string name, string[] pages) => (this.owner, Name, this.pages) = (owner, name, pages);

    public string Name { get; }

    public IReadOnlyList<string> Pages => pages;

    /// <summary>Called after another page was chosen.</summary>
    public Action? Changed { get; set; }

    /// <summary>A number that stands for no page shows what the package says for no page at all.</summary>
    public int SelectedIndex
    {
        get => selectedIndex;
        set
        {
            if (selectedIndex == value)
                return;
            selectedIndex = value;
            ApplyPageValues();
            Changed.Call(this);
        }
    }

    /// <summary>The page by name; a name that is none changes nothing.</summary>
    public string SelectedPage
    {
        get => selectedIndex >= 0 && selectedIndex < Pages.Count ? Pages[selectedIndex] : "";
        set
        {
            var index = IndexOf(value);
            if (index >= 0)
                SelectedIndex = index;
        }
    }

    internal int IndexOf(string page) => Array.IndexOf(pages, page);

    /// <summary>Gives a property of an object a value of its own on a page; on the others it keeps the one it has now.</summary>
    internal void AddPageValue(UiObject target, UiProperty property, int page, UiValue value)
    {
        var known = pageValues.FindIndex(v => v.Target == target && v.Property == property);
        if (known < 0)
        {
            known = pageValues.Count;
            pageValues.Add((target, property, property.Get(target), new UiValue?[Pages.Count]));
        }
        pageValues[known].PerPage[page] = value;
    }

    internal void ClearPageValues() => pageValues.Clear();

    /// <summary>Where this page says nothing of a property, the page of another controller may.</summary>
    internal void ApplyPageValues()
    {
        foreach (var (target, property, otherwise, _) in pageValues)
            property.Set(target, ValueOf(target, property) ?? owner.PageValueOf(target, property) ?? otherwise);
    }

    /// <summary>What the selected page says of a property; null for nothing.</summary>
    internal UiValue? ValueOf(UiObject target, UiProperty property)
    {
        foreach (var variation in pageValues)
            if (variation.Target == target && variation.Property == property)
                return selectedIndex >= 0 && selectedIndex < variation.PerPage.Length ? variation.PerPage[selectedIndex] : null;
        return null;
    }
}
