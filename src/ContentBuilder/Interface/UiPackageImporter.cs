using Engine;

namespace ContentBuilder;

/// <summary>
/// Interface packages: each folder in "ui" becomes the bundle "res/ui_…". All of them share the palette and the text
/// styles next to these folders.
/// </summary>
internal sealed class UiPackageImporter : IContentImporter
{
    public IReadOnlyList<string> Folders => ["ui"];

    public IEnumerable<BuildRule> PlanBuild(IReadOnlyList<SourceFile> files)
    {
        if (files.Count == 0)
            yield break;
        var shared = files.Where(f => f.Folder == "ui").ToArray();
        var theme = new Lazy<SharedUiTheme>(() => new SharedUiTheme(Shared("palette.css"), Shared("styles.xml")));
        var packages = files.Except(shared).GroupBy(f => f.Path.Split('/')[1]).Select(g => new UiPackageFolder(g.Key, [.. g])).ToArray();
        foreach (var package in packages)
            yield return AssetBundleWriter.PlanBundle(
                $"ui_{package.Folder}", [.. shared, .. package.Files], () => package.Build(theme.Value));
        yield return AssetBundleWriter.PlanBundle(
            "packagedata", files, () => [(AvailableUiPackageListWriter.Path, AvailableUiPackageListWriter.Make(packages, theme.Value))]);

        SourceFile Shared(string name) => shared.FirstOrDefault(f => f.Path == $"ui/{name}")
            ?? throw new DataFileFormatException($"content/ui/{name}", 1, "this file is missing, which all interface packages need");
    }
}
