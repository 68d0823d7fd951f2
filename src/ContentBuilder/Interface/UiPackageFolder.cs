using System.Text;
using System.Xml.Linq;
using Engine;
using SkiaSharp;

namespace ContentBuilder;

/// <summary>
/// The folder of an interface package: "package.xml" with its id and name, a file for each component, and SVG images. An item has the name
/// of its file, with its subfolder if it is in one: "icons/sword".
/// </summary>
/// <param name="Folder">The folder's name, which is also used for the files built from it.</param>
/// <param name="Files">All files in the folder.</param>
internal sealed record UiPackageFolder(string Folder, IReadOnlyList<SourceFile> Files)
{
    private const string DescriptionFile = "package.xml";
    private const string SheetFile = "sheet.png";

    private IEnumerable<SourceFile> Images => Files.Where(f => f.Extension == ".svg");

    /// <summary>Builds the package's description and the texture atlas with all its images.</summary>
    public IEnumerable<(string Path, byte[] Content)> Build(SharedUiTheme theme)
    {
        var images = Images.Select(f => RasterizedSvgImage.Read(f, NameOf(f), theme.Palette)).ToArray();
        var packer = UiSpriteAtlasPacker.Pack(images);
        var description = Describe(theme);
        foreach (var image in images)
            description.Add(Describe(image.Name, image.Slice, packer.Regions[image.Name]));
        yield return ($"Assets/ui/{Folder}/{DescriptionFile}", Encoding.UTF8.GetBytes(description.ToString()));
        if (images.Length > 0)
            yield return ($"Assets/ui/{Folder}/{SheetFile}", packer.ToPng());
    }

    /// <summary>
    /// Returns the XML description of the package, with its components and images, but does not render the images. Used to check packages.
    /// </summary>
    public XElement DescribeWithoutPixels(SharedUiTheme theme)
    {
        var description = Describe(theme);
        foreach (var file in Images)
            description.Add(Describe(NameOf(file), RasterizedSvgImage.SliceOf(file.ReadXml()), default));
        return description;
    }

    private static XElement Describe(string image, string slice, SKRectI area) => new(
        "picture", new XAttribute("name", image), new XAttribute("sheet", SheetFile),
        new XAttribute("area", $"{area.Left} {area.Top} {area.Width} {area.Height}"), new XAttribute("slice", slice));

    /// <summary>
    /// Returns the XML description of the package with all components but without images. Names of styles and colours are replaced with
    /// their values.
    /// </summary>
    private XElement Describe(SharedUiTheme theme)
    {
        var description = (Files.FirstOrDefault(f => NameOf(f) == "package")
            ?? throw new DataFileFormatException(Files[0].DisplayPath, 1, $"this folder needs a file \"{DescriptionFile}\"")).ReadXml();
        description.Add(ErrorCollector.ConvertAll(Files.Where(f => f.Extension == ".xml" && NameOf(f) != "package"), ReadItem));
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
