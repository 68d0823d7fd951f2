using Engine;

namespace ContentBuilder;

/// <summary>
/// Files that the engine reads as they are: templates, materials, pictures, sounds, texts. Those of one folder go into one bundle:
/// "resources/config/ResPath.json" becomes the asset "Assets/resources/config/ResPath.json" in "res/config.bundle".
/// Drawings become pictures.
/// </summary>
internal sealed class AssetImporter : IImporter
{
    public IReadOnlyList<string> Folders => ["resources", "atlassprite"];

    public IEnumerable<BuildProduct> PlanProducts(IReadOnlyList<SourceFile> files) => files
        .GroupBy(f => f.Folder, StringComparer.OrdinalIgnoreCase)
        .Select(folder => BundleWriter.PlanBundle(NameOf(folder.Key), [.. folder], () => ErrorCollector.MakeAll(folder, Make)));

    private static (string Path, byte[] Content) Make(SourceFile file) => file.Extension == ".svg"
        ? ($"Assets/{Path.ChangeExtension(file.Path, ".png")}", SvgImage.Read(file, file.Name, palette: "").ToPng())
        : ($"Assets/{file.Path}", file.Extension == ".glb" ? ValidateModel(file) : file.Read());

    private static string NameOf(string folder) => folder.StartsWith("resources/") ? folder["resources/".Length..] : folder;

    /// <summary>A model from another tool. The game reads models without checking them.</summary>
    private static byte[] ValidateModel(SourceFile file)
    {
        var bytes = file.Read();
        try
        {
            SharpGLTF.Schema2.ModelRoot.ParseGLB(bytes);
            return bytes;
        }
        catch (SharpGLTF.Validation.ModelException exception)
        {
            throw new DataFormatException(file.Place, 1, exception.Message);
        }
    }
}
