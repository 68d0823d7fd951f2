namespace ContentBuilder;

/// <summary>Pictures that the game reads as files of their own: "pictures/localpic/bg.svg" becomes "other/localpic/bg.png".</summary>
internal sealed class PictureImporter : IImporter
{
    public IReadOnlyList<string> Areas => ["pictures"];

    public IEnumerable<Product> Plan(IReadOnlyList<SourceFile> files) => files.Select(f =>
        new Product($"other/{Path.ChangeExtension(f.Path[(f.Area.Length + 1)..], ".png")}", [f], () => SvgPicture.Read(f, f.Name, "").ToPng()));
}
