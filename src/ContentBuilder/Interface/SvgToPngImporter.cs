/*
 * Plans one PNG for each SVG file and leaves the drawing to the rule's delegate.
 */
namespace ContentBuilder;

/// <summary>Images that the game reads as separate files: "pictures/localpic/bg.svg" becomes "other/localpic/bg.png".</summary>
internal sealed class SvgToPngImporter : IContentImporter
{
    public IReadOnlyList<string> Folders => ["pictures"];

    public IEnumerable<BuildRule> PlanBuild(IReadOnlyList<SourceFile> files) =>
        files.Where(f => f.Extension == ".svg")
            .Select(f => new BuildRule(NameOf(f), [f], () => RasterizedSvgImage.Read(f, f.Name, palette: "").ToPng()));

    /// <summary>
    /// Cuts the top folder and its slash: for "pictures" that is 8 + 1 characters, which leaves
    /// "localpic/bg.svg" before the extension changes.
    /// </summary>
    private static string NameOf(SourceFile file) => $"other/{Path.ChangeExtension(file.Path[(file.TopFolder.Length + 1)..], ".png")}";
}
