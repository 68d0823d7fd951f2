using System.Xml;
using System.Xml.Linq;

namespace ContentBuilder;

/// <summary>
/// The folder of one interface package: "package.xml" with its id and name, a file for each component, and SVG pictures. An item is
/// called like its file; one in a folder like "icons/sword".
/// </summary>
internal sealed class InterfaceSource
{
    public const string DescriptionFile = "package.xml";
    public const string SheetFile = "sheet.png";

    private InterfaceSource(string publishName, XElement description, PictureSheet sheet) =>
        (PublishName, Description, Sheet) = (publishName, description, sheet);

    /// <summary>The name of the folder, and of the files made from it.</summary>
    public string PublishName { get; }

    public string Id => Description.Attribute("id")!.Value;

    public string Name => Description.Attribute("name")!.Value;

    public XElement Description { get; }

    public PictureSheet Sheet { get; }

    /// <summary>The names of the other packages whose items are used here.</summary>
    public IEnumerable<string> References =>
        from attribute in Description.Descendants().Attributes()
        where attribute.Value.StartsWith("ui://", StringComparison.Ordinal)
        let package = attribute.Value.Split('/')[2]
        where package != Name
        group package by package into packages
        select packages.Key;

    public static InterfaceSource Read(string folder, InterfaceLook look)
    {
        var description = Load(Path.Combine(folder, DescriptionFile));
        foreach (var file in Files(folder, "*.xml"))
            if (Path.GetFileName(file) != DescriptionFile)
                description.Add(LoadItem(folder, file));
        look.Apply(description);

        var pictures = Files(folder, "*.svg").Select(file => SvgPicture.Read(file, NameOf(folder, file), look.Palette)).ToArray();
        var sheet = PictureSheet.Pack(pictures);
        foreach (var picture in pictures)
        {
            var area = sheet.Areas[picture.Name];
            description.Add(new XElement(
                "picture", new XAttribute("name", picture.Name), new XAttribute("sheet", SheetFile),
                new XAttribute("area", $"{area.Left} {area.Top} {area.Width} {area.Height}"), new XAttribute("slice", picture.Slice)));
        }
        return new InterfaceSource(Path.GetFileName(folder), description, sheet);
    }

    public static InvalidDataException Fault(XElement element, string what) =>
        new($"{new Uri(element.BaseUri).LocalPath}({((IXmlLineInfo)element).LineNumber}): {what}.");

    private static IEnumerable<string> Files(string folder, string pattern) =>
        Directory.EnumerateFiles(folder, pattern, SearchOption.AllDirectories).Order(StringComparer.Ordinal);

    private static string NameOf(string folder, string file) => Path.ChangeExtension(Path.GetRelativePath(folder, file), null).Replace('\\', '/');

    private static XElement LoadItem(string folder, string file)
    {
        var item = Load(file);
        if (item.Attribute("name") is null)
            item.SetAttributeValue("name", NameOf(folder, file));
        return item;
    }

    private static XElement Load(string file)
    {
        try
        {
            var root = XDocument.Load(file, LoadOptions.SetLineInfo | LoadOptions.SetBaseUri).Root!;
            root.Remove();
            return root;
        }
        catch (XmlException failure)
        {
            throw new InvalidDataException($"{file}({failure.LineNumber}): {failure.Message}");
        }
    }
}
