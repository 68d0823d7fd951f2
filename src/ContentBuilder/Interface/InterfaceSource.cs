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
internal sealed record InterfaceSource(string Folder, IReadOnlyList<SourceFile> Files)
{
    private const string DescriptionFile = "package.xml";
    private const string SheetFile = "sheet.png";

    private IEnumerable<SourceFile> Pictures => Files.Where(f => f.Extension == ".svg");

    /// <summary>The package as the game reads it, with a sheet on which all pictures are drawn.</summary>
    public IEnumerable<(string Path, byte[] Content)> Build(InterfaceLook look)
    {
        var pictures = Pictures.Select(f => SvgPicture.Read(f, NameOf(f), look.Palette)).ToArray();
        var sheet = PictureSheet.Pack(pictures);
        var description = Describe(look);
        foreach (var picture in pictures)
            description.Add(Describe(picture.Name, picture.Slice, sheet.Areas[picture.Name]));
        yield return ($"Assets/ui/{Folder}/{DescriptionFile}", Encoding.UTF8.GetBytes(description.ToString()));
        if (pictures.Length > 0)
            yield return ($"Assets/ui/{Folder}/{SheetFile}", sheet.ToPng());
    }

    /// <summary>The package with all its items but without a single pixel, to see whether it is sound.</summary>
    public XElement Outline(InterfaceLook look)
    {
        var description = Describe(look);
        foreach (var file in Pictures)
            description.Add(Describe(NameOf(file), SvgPicture.SliceOf(file.ReadXml()), default));
        return description;
    }

    private static XElement Describe(string picture, string slice, SKRectI area) => new(
        "picture", new XAttribute("name", picture), new XAttribute("sheet", SheetFile),
        new XAttribute("area", $"{area.Left} {area.Top} {area.Width} {area.Height}"), new XAttribute("slice", slice));

    /// <summary>The components, with their styles and colours written out.</summary>
    private XElement Describe(InterfaceLook look)
    {
        var description = (Files.FirstOrDefault(f => NameOf(f) == "package")
            ?? throw new DataException(Files[0].Place, 1, $"there is no \"{DescriptionFile}\" in its folder")).ReadXml();
        description.Add(ErrorCollector.MakeAll(Files.Where(f => f.Extension == ".xml" && NameOf(f) != "package"), ReadItem));
        look.Apply(description);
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
