using System.Text;
using System.Text.Json;
using System.Text.Json.Nodes;
using Engine;
using GameHost;

namespace ContentBuilder;

/// <summary>
/// Files that the engine reads unchanged: templates, materials, images, sounds, texts. The files of a folder share a bundle:
/// "resources/config/ResPath.json" becomes the asset "Assets/resources/config/ResPath.json" in "res/config.bundle". SVG drawings are
/// converted to PNG.
/// </summary>
internal sealed class BundledFileImporter : IContentImporter
{
    private static readonly JsonDocumentOptions AuthorFormat =
        new() { AllowTrailingCommas = true, CommentHandling = JsonCommentHandling.Skip };

    public IReadOnlyList<string> Folders => ["resources", "atlassprite"];

    public IEnumerable<BuildRule> PlanBuild(IReadOnlyList<SourceFile> files) => files
        .GroupBy(f => f.Folder, StringComparer.OrdinalIgnoreCase)
        .Select(folder => AssetBundleWriter.PlanBundle(NameOf(folder.Key), [.. folder], () => ErrorCollector.ConvertAll(folder, Make)));

    private static (string Path, byte[] Content) Make(SourceFile file) => file.Extension switch
    {
        ".svg" => ($"Assets/{Path.ChangeExtension(file.Path, ".png")}", RasterizedSvgImage.Read(file, file.Name, palette: "").ToPng()),
        ".glb" => ($"Assets/{file.Path}", ValidateModel(file)),
        ".json" => ($"Assets/{file.Path}", ConvertToPlainJson(file)),
        _ => ($"Assets/{file.Path}", file.Read()),
    };

    private static string NameOf(string folder) => folder.StartsWith("resources/") ? folder["resources/".Length..] : folder;

    /// <summary>Returns a data file without comments and trailing commas, which the game's JSON parser rejects.</summary>
    private static byte[] ConvertToPlainJson(SourceFile file)
    {
        file.ReadData(); // throws an error with the line if the file is invalid
        return Encoding.UTF8.GetBytes(JsonText.Write(JsonNode.Parse(file.Read(), null, AuthorFormat)));
    }

    /// <summary>
    /// Returns the content of a model file that was made with another tool. Throws an exception if it is invalid, since the game loads
    /// models without validation.
    /// </summary>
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
            throw new DataFileFormatException(file.DisplayPath, 1, exception.Message);
        }
    }
}
