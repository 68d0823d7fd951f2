using System.Xml.Linq;
using Engine;
using GameHost;

namespace ContentBuilder;

/// <summary>Writes the list by which the game finds interface packages and their dependencies.</summary>
internal static class AvailableUiPackageListWriter
{
    public const string Path = "Assets/resources/UI/PackageData.json";

    public static byte[] Make(IReadOnlyList<UiPackageFolder> packages, SharedUiTheme theme)
    {
        var packageDescriptions = packages.Select(p => (p.Folder, Description: p.DescribeWithoutPixels(theme))).ToArray();
        var errors = new ErrorCollector();
        errors.Add(FindListsWithoutItems(packageDescriptions.Select(p => p.Description)));
        errors.Add(FindDuplicateNames(packageDescriptions.Select(p => p.Description)));
        errors.Try(() => CheckComponents([theme.Styles, .. packageDescriptions.Select(p => p.Description)]));
        errors.ThrowIfAny();
        var ids = packageDescriptions.ToDictionary(p => p.Description.Required("name"), p => p.Description.Required("id"));
        var rows = packageDescriptions.Select(p => new ExPackageDataItem
        {
            pkgId = p.Description.Required("id"),
            pkgName = p.Description.Required("name"),
            publishName = p.Folder,
            relations = [.. ReferencesOf(p.Description).Select(name => ids[name])],
        });
        return RecordJsonSerializer.WriteUtf8(new AvailableUiPackageList { target = [.. rows] });
    }

    /// <summary>Returns the names of the other packages whose items a package uses, given the package's XML description.</summary>
    private static IEnumerable<string> ReferencesOf(XElement description) => description
        .Descendants().Attributes()
        .Where(a => a.Value.StartsWith("ui://", StringComparison.Ordinal))
        .Select(a => a.Value.Split('/')[2])
        .Where(name => name != description.Required("name"))
        .Distinct();

    /// <summary>Returns an error message for each list without an item: once filled by its script, it would fail in every frame.</summary>
    private static IEnumerable<string> FindListsWithoutItems(IEnumerable<XElement> descriptions) =>
        from list in descriptions.SelectMany(description => description.Descendants("list"))
        where !list.HasElements && list.Attribute("item") is not { Value.Length: > 0 } && list.Attribute("src") is null
        select list.Error("a list needs an \"item\", the component that it shows for each row").Message;

    /// <summary>
    /// Returns an error message for each object with the name of another child of its parent. Scripts could only find the first of them.
    /// </summary>
    private static IEnumerable<string> FindDuplicateNames(IEnumerable<XElement> descriptions) =>
        from parent in descriptions.SelectMany(description => description.Descendants())
        where parent.Name != "transition" && !IsUnnamedGroup(parent)
        from children in NamedChildrenOf(parent).GroupBy(child => child.Required("name"))
        from duplicate in children.Skip(1)
        select duplicate.Error($"there are two objects called \"{children.Key}\" here").Message;

    /// <summary>Returns the children that scripts can find by name, also those in groups without a name.</summary>
    private static IEnumerable<XElement> NamedChildrenOf(XElement parent) =>
        from child in parent.Elements()
        where child.Name != "controller" && child.Name != "transition"
        from found in IsUnnamedGroup(child) ? NamedChildrenOf(child) : [child]
        where found.Attribute("name") is not null
        select found;

    private static bool IsUnnamedGroup(XElement element) => element.Name == "group" && element.Attribute("name") is null;

    /// <summary>Creates every component of the packages once, as the game would. Throws an exception if this logs errors.</summary>
    private static void CheckComponents(IEnumerable<XElement> descriptions)
    {
        var errors = new List<string>();
        void Note(LogEntry entry) => errors.Add(entry.Text);
        using var game = new Game();
        Log.Written += Note;
        game.Ui.CreateImageOrComponentView = () => new UiImageOrComponentViewStub();
        var nothing = new Texture(1, 1, new byte[4]);
        var added = descriptions.Select(d => UiPackage.Add(d, _ => nothing)).ToArray();
        foreach (var item in added.SelectMany(p => p.Items))
            UiPackage.Create(item.Address)?.Dispose();
        Log.Written -= Note;
        if (errors.Count > 0)
            throw new InvalidContentException(errors);
    }

    /// <summary>Accepts any address outside the packages, since only the game can resolve it.</summary>
    private sealed class UiImageOrComponentViewStub : UiImageOrComponentView
    {
        protected override void LoadExternal()
        {
        }
    }
}
