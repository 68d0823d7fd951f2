using System.Xml;
using System.Xml.Linq;

namespace Engine;

/// <summary>Parses hand-written XML. Each element keeps the file and line it came from, even if it is moved to another document.</summary>
public static class XmlWithLocations
{
    /// <summary>Parses the XML text of a file. The elements remember their file and line for error messages.</summary>
    /// <exception cref="DataFileFormatException">The text is not valid XML.</exception>
    public static XElement Parse(string file, string text)
    {
        try
        {
            var root = XDocument.Parse(text, LoadOptions.SetLineInfo).Root!;
            root.Remove();
            root.AddAnnotation(file);
            return root;
        }
        catch (XmlException exception)
        {
            throw new DataFileFormatException(file, exception.LineNumber, exception.Message);
        }
    }

    public static (string File, int Line) Origin(this XElement element) =>
        (element.AncestorsAndSelf().Select(e => e.Annotation<string>()).First(file => file is not null)!,
            ((IXmlLineInfo)element).LineNumber);

    /// <summary>Creates an exception that names the position of this element.</summary>
    public static DataFileFormatException Error(this XElement element, string problem)
    {
        var (file, line) = element.Origin();
        return new DataFileFormatException(file, line, problem);
    }

    /// <summary>Value of a required attribute. Throws an error with file and line if it is missing.</summary>
    public static string Required(this XElement element, string attribute) =>
        element.Attribute(attribute)?.Value ?? throw element.Error($"<{element.Name}> needs the attribute \"{attribute}\"");
}
