namespace ContentBuilder;

/// <summary>
/// Figures: "figures/Monster/footman.figure" becomes the model "Assets/resources/Model/Monster/footman.glb". The files of one folder share a
/// bundle; what all figures are made of lies in ".part" files. Soldiers and heroes also get a portrait, "other/portraits/footman.png".
/// </summary>
internal sealed class FigureImporter : IImporter
{
    private const string Soldiers = "figures/Monster";

    public IReadOnlyList<string> Areas => ["figures"];

    public IEnumerable<Product> Plan(IReadOnlyList<SourceFile> files)
    {
        var library = files.Where(f => f.Extension == ".part").ToArray();
        var models = files
            .Where(f => f.Extension is ".figure" or ".controller")
            .GroupBy(f => f.Folder)
            .Select(folder => Bundles.Plan(folder.Key, [.. library, .. folder], () => [.. folder.Select(f => Make(f, library))]));
        var portraits = files
            .Where(f => f.Extension == ".figure" && f.Folder == Soldiers)
            .Select(f => new Product($"other/portraits/{f.Name}.png", [.. library, f], () => Portrait.Draw(FigureReader.Read(f, library))));
        return models.Concat(portraits);
    }

    private static (string Path, byte[] Content) Make(SourceFile file, SourceFile[] library)
    {
        var path = $"Assets/resources/Model/{file.Path["figures/".Length..]}";
        return file.Extension == ".figure"
            ? (Path.ChangeExtension(path, ".glb"), FigureWriter.Write(file.Name, FigureReader.Read(file, library)))
            : (path, file.Read());
    }
}
