namespace Engine;

/// <summary>
/// Switches a component between named pages. A package gives the values that properties of the children have on each page, such as
/// position, colour or text.
/// </summary>
public sealed class UiPageController
{
    private readonly List<(UiObject Target, UiPropertyDescriptor Property, UiPropertyValue Otherwise, UiPropertyValue?[] PerPage)>
        pageValues = [];
    private readonly UiComponent owner;
    private readonly string[] pages;
    private int selectedIndex;

    internal UiPageController(UiComponent owner, string name, string[] pages)
    {
        this.owner = owner;
        Name = name;
        this.pages = pages;
    }

    public string Name { get; }

    public IReadOnlyList<string> Pages => pages;

    /// <summary>Called each time a different page of this controller has been selected.</summary>
    public Action? Changed { get; set; }

    /// <summary>
    /// Index of the selected page; setting it shows that page. If it is out of range, no page is selected, and properties have their
    /// initial values.
    /// </summary>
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

    /// <summary>
    /// Name of the selected page; empty if none is selected. Setting it shows the page of that name, and has no effect if there is none.
    /// </summary>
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

    /// <summary>
    /// Defines the value that a property of an object gets while a page is selected. On pages without such a value it gets the one that it
    /// has now.
    /// </summary>
    internal void AddPageValue(UiObject target, UiPropertyDescriptor descriptor, int page, UiPropertyValue value)
    {
        var known = pageValues.FindIndex(v => v.Target == target && v.Property == descriptor);
        if (known < 0)
        {
            known = pageValues.Count;
            pageValues.Add((target, descriptor, descriptor.Get(target), new UiPropertyValue?[Pages.Count]));
        }
        pageValues[known].PerPage[page] = value;
    }

    internal void ClearPageValues() => pageValues.Clear();

    /// <summary>
    /// Sets all properties that this controller changes to their values on the selected page. If that page has none for a property, the
    /// page of another controller may have one; otherwise the initial value applies.
    /// </summary>
    internal void ApplyPageValues()
    {
        foreach (var (target, descriptor, otherwise, _) in pageValues)
            descriptor.Set(target, ValueOf(target, descriptor) ?? owner.PageValueOf(target, descriptor) ?? otherwise);
    }

    /// <summary>Returns the value that a property of an object has on the selected page; null if the page defines none.</summary>
    internal UiPropertyValue? ValueOf(UiObject target, UiPropertyDescriptor descriptor)
    {
        foreach (var entry in pageValues)
            if (entry.Target == target && entry.Property == descriptor)
                return selectedIndex >= 0 && selectedIndex < entry.PerPage.Length ? entry.PerPage[selectedIndex] : null;
        return null;
    }
}
