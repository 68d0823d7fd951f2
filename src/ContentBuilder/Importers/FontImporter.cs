using Engine;

namespace ContentBuilder;

/// <summary>
/// Fonts: each source lists the font files that a font consists of. These are third-party files, copied from where the system has them
/// installed; see "packages" in setup.sh.
/// </summary>
internal sealed class FontImporter : IContentImporter
{
    public IReadOnlyList<string> Folders => ["fonts"];

    public IEnumerable<BuildRule> PlanBuild(IReadOnlyList<SourceFile> files) =>
        files.Count == 0
            ? []
            : [AssetBundleWriter.PlanBundle(
                "fonts", files, () => [.. files.Select(f => ($"Assets/resources/{f.Path}", f.Read())), .. FindFaces(files)])];

    private static IEnumerable<(string Path, byte[] Content)> FindFaces(IEnumerable<SourceFile> files) =>
        from part in files.SelectMany(f => f.ReadData().Items)
        group part["file"] by part["file"].Text into uses
        select ($"Assets/resources/fonts/{uses.Key}", File.ReadAllBytes(Find(uses.First())));

    private static string Find(DataFileNode name) =>
        InstalledFontFiles.Find(name.Text)
        ?? throw name.Error($"the font file \"{name.Text}\" is not installed; add its package to \"packages\" in setup.sh");
}
