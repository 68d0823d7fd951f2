namespace ContentBuilder;

/// <summary>Pictures that the game reads as files of their own: "pictures/localpic/bg.svg" becomes "other/localpic/bg.png".</summary>
internal sealed class PictureImporter : IImporter
{
    public IReadOnlyList<string> Areas => ["pictures"];

    public IEnumerable<Product> Plan(IReadOnlyList<SourceFile> files) =>
        files.Select(f => new Product(NameOf(f), [f], () => SvgPicture.Read(f, f.Name, palette: "").ToPng()));

    private static string NameOf(SourceFile file) => $"other/{Path.ChangeExtension(file.Path[(file.Area.Length + 1)..], ".png")}";
}
