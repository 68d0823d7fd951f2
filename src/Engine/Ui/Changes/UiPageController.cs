namespace Engine;

/// <summary>
/// Switches a component between named pages. A package gives the values that properties of the children have on each page, such as
/// position, colour or text.
/// </summary>
public sealed class UiPageController
{
    private readonly List<(UiObject Target, UiProperty Property, UiPropertyValue Otherwise, UiPropertyValue?[] PerPage)> pageValues = [];
    private readonly UiComponent owner;
    private readonly string[] pages;
    private int selectedIndex;

    internal UiPageController(UiComponent owner, string name, string[] pages) => (this.owner, Name, this.pages) = (owner, name, pages);

    public string Name { get; }

    public IReadOnlyList<string> Pages => pages;

    /// <summary>Called after another page was selected.</summary>
    public Action? Changed { get; set; }

    /// <summary>Index of the selected page. If it is out of range, no page applies, and properties have their initial values.</summary>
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

    /// <summary>Name of the selected page. Setting a name that does not exist has no effect.</summary>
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

    /// <summary>Sets the value of a property on one page. On pages without a value it gets the one that it has now.</summary>
    internal void AddPageValue(UiObject target, UiProperty property, int page, UiPropertyValue value)
    {
        var known = pageValues.FindIndex(v => v.Target == target && v.Property == property);
        if (known < 0)
        {
            known = pageValues.Count;
            pageValues.Add((target, property, property.Get(target), new UiPropertyValue?[Pages.Count]));
        }
        pageValues[known].PerPage[page] = value;
    }

    internal void ClearPageValues() => pageValues.Clear();

    /// <summary>Applies the selected page. Where it has no value for a property, the page of another controller may have one.</summary>
    internal void ApplyPageValues()
    {
        foreach (var (target, property, otherwise, _) in pageValues)
            property.Set(target, ValueOf(target, property) ?? owner.PageValueOf(target, property) ?? otherwise);
    }

    /// <summary>Value of a property on the selected page; null if the page has none.</summary>
    internal UiPropertyValue? ValueOf(UiObject target, UiProperty property)
    {
        foreach (var entry in pageValues)
            if (entry.Target == target && entry.Property == property)
                return selectedIndex >= 0 && selectedIndex < entry.PerPage.Length ? entry.PerPage[selectedIndex] : null;
        return null;
    }
}
