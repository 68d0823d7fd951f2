using System.Text;
using System.Xml.Linq;
using Engine;
using SkiaSharp;

namespace ContentBuilder;

/// <summary>
/// The folder of one interface package: "package.xml" with its id and name, a file for each component, and SVG pictures. An item is
/// called like its file; one in a folder like "icons/sword".
/// </summary>
/// <param name="Folder">The folder's name, which the files made from it bear too.</param>
/// <param name="Files">Everything in the folder.</param>
internal sealed record UiPackageSource(string Folder, IReadOnlyList<SourceFile> Files)
{
    private const string DescriptionFile = "package.xml";
    private const string SheetFile = "sheet.png";

    private IEnumerable<SourceFile> Images => Files.Where(f => f.Extension == ".svg");

    /// <summary>The package as the game reads it, with a sheet on which all pictures are drawn.</summary>
    public IEnumerable<(string Path, byte[] Content)> Build(InterfaceTheme theme)
    {
        var images = Images.Select(f => SvgImage.Read(f, NameOf(f), theme.Palette)).ToArray();
        var atlas = SpriteAtlas.Pack(images);
        var description = Describe(theme);
        foreach (var image in images)
            description.Add(Describe(image.Name, image.Slice, atlas.Regions[image.Name]));
        yield return ($"Assets/ui/{Folder}/{DescriptionFile}", Encoding.UTF8.GetBytes(description.ToString()));
        if (images.Length > 0)
            yield return ($"Assets/ui/{Folder}/{SheetFile}", atlas.ToPng());
    }

    /// <summary>The package with all its items but without a single pixel, to see whether it is sound.</summary>
    public XElement DescribeWithoutPixels(InterfaceTheme theme)
    {
        var description = Describe(theme);
        foreach (var file in Images)
            description.Add(Describe(NameOf(file), SvgImage.SliceOf(file.ReadXml()), default));
        return description;
    }

    private static XElement Describe(string image, string slice, SKRectI area) => new(
        "picture", new XAttribute("name", image), new XAttribute("sheet", SheetFile),
        new XAttribute("area", $"{area.Left} {area.Top} {area.Width} {area.Height}"), new XAttribute("slice", slice));

    /// <summary>The components, with their styles and colours written out.</summary>
    private XElement Describe(InterfaceTheme theme)
    {
        var description = (Files.FirstOrDefault(f => NameOf(f) == "package")
            ?? throw new DataFormatException(Files[0].Place, 1, $"there is no \"{DescriptionFile}\" in its folder")).ReadXml();
        description.Add(ErrorCollector.MakeAll(Files.Where(f => f.Extension == ".xml" && NameOf(f) != "package"), ReadItem));
        theme.ApplyTo(description);
        return description;
    }

    private XElement ReadItem(SourceFile file)
    {
        var item = file.ReadXml();
        if (item.Attribute("name") is null)
            item.SetAttributeValue("name", NameOf(file));
        return item;
    }

    private string NameOf(SourceFile file) => Path.ChangeExtension(file.Path[$"ui/{Folder}/".Length..], null);
}
