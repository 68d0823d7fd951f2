using System.Xml.Linq;
using Engine;
using GameHost;

namespace ContentBuilder;

/// <summary>Writes the table by which the game finds interface packages and their dependencies.</summary>
internal static class UiPackageListWriter
{
    public const string Path = "Assets/resources/UI/PackageData.json";

    public static byte[] Make(IReadOnlyList<UiPackageFolder> packages, SharedUiTheme theme)
    {
        var outlines = packages.Select(p => (p.Folder, Outline: p.DescribeWithoutPixels(theme))).ToArray();
        CheckComponents([theme.Styles, .. outlines.Select(o => o.Outline)]);
        var ids = outlines.ToDictionary(o => o.Outline.Required("name"), o => o.Outline.Required("id"));
        var rows = outlines.Select(o => new ExPackageDataItem
        {
            pkgId = o.Outline.Required("id"),
            pkgName = o.Outline.Required("name"),
            publishName = o.Folder,
            relations = [.. ReferencesOf(o.Outline).Select(name => ids[name])],
        });
        return RecordJsonSerializer.WriteUtf8(new UiPackageListFile { target = [.. rows] });
    }

    /// <summary>The names of the other packages whose items a package uses.</summary>
    private static IEnumerable<string> ReferencesOf(XElement outline) => outline
        .Descendants().Attributes()
        .Where(a => a.Value.StartsWith("ui://", StringComparison.Ordinal))
        .Select(a => a.Value.Split('/')[2])
        .Where(name => name != outline.Required("name"))
        .Distinct();

    /// <summary>Creates every component once, as the game would, and throws the errors that this logs.</summary>
    private static void CheckComponents(IEnumerable<XElement> outlines)
    {
        var errors = new List<string>();
        void Note(LogEntry entry) => errors.Add(entry.Text);
        using var game = new Game();
        Log.Written += Note;
        game.Ui.MakeLoader = () => new StubUiLoader();
        var nothing = new Texture(1, 1, new byte[4]);
        var added = outlines.Select(o => UiPackage.Add(o, _ => nothing)).ToArray();
        foreach (var item in added.SelectMany(p => p.Items))
            UiPackage.Create(item.Address)?.Dispose();
        Log.Written -= Note;
        if (errors.Count > 0)
            throw new InvalidContentException(errors);
    }

    /// <summary>Accepts any address outside the packages, since only the game can resolve it.</summary>
    private sealed class StubUiLoader : UiLoader
    {
        protected override void LoadExternal()
        {
        }
    }
}
