namespace Engine;

/// <summary>
/// Reads fonts: a font file on its own, or a data file that combines several, each of which supplies the characters that those before it
/// lack: [ { "file": "Latin.ttf", "without": "…" }, { "file": "Chinese.ttf", "bolder": 0.05 } ]
/// </summary>
internal static class FontAssetReader
{
    public static Asset[] ReadFace(BundledAssetFile file)
    {
        var face = new FontFace(file.Bytes);
        return [face, new Font(face)];
    }

    public static Asset[] ReadFont(BundledAssetFile file)
    {
        var parts = DataFileNode.Parse(file.Path, file.Bytes).Items;
        return [new Font([.. parts.Select(part => ReadPart(file, part))])];
    }

    private static FontFace ReadPart(BundledAssetFile file, DataFileNode part)
    {
        var face = (FontFace?)file.Find(part["file"].Text, typeof(FontFace)) ?? throw part.Error("the font file is missing");
        if (part.Find("without") is { } excluded)
            face = face.Without(excluded.Text);
        return part.Find("bolder") is { } weight ? face.WithWeight(weight.Number) : face;
    }
}
