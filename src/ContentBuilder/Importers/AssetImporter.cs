namespace ContentBuilder;

/// <summary>
/// Files that the engine reads as they are: templates, materials, pictures, sounds, texts. Those of one folder go into one bundle:
/// "resources/config/ResPath.json" becomes the asset "Assets/resources/config/ResPath.json" in "res/config.bundle".
/// </summary>
internal sealed class AssetImporter : IImporter
{
    public IReadOnlyList<string> Areas => ["resources", "atlassprite"];

    public IEnumerable<Product> Plan(IReadOnlyList<SourceFile> files) => files
        .GroupBy(f => f.Folder, StringComparer.OrdinalIgnoreCase)
        .Select(folder => Bundles.Plan(NameOf(folder.Key), [.. folder], () => folder.Select(f => ($"Assets/{f.Path}", f.Read()))));

    private static string NameOf(string folder) => folder.StartsWith("resources/") ? folder["resources/".Length..] : folder;
}
