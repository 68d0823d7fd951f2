using System.Xml;
using System.Xml.Linq;

namespace Engine;

/// <summary>XML that people write: every element knows the file and the line where it stands, also after it was moved elsewhere.</summary>
public static class XmlWithLocations
{
    /// <exception cref="DataFormatException">The text is not XML.</exception>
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
            throw new DataFormatException(file, exception.LineNumber, exception.Message);
        }
    }

    public static (string File, int Line) Origin(this XElement element) =>
        (element.AncestorsAndSelf().Select(e => e.Annotation<string>()).First(file => file is not null)!,
            ((IXmlLineInfo)element).LineNumber);

    /// <summary>An error at this element, ready to be thrown.</summary>
    public static DataFormatException Error(this XElement element, string problem)
    {
        var (file, line) = element.Origin();
        return new DataFormatException(file, line, problem);
    }

    /// <summary>An attribute that must be there.</summary>
    public static string Required(this XElement element, string attribute) =>
        element.Attribute(attribute)?.Value ?? throw element.Error($"<{element.Name}> needs the attribute \"{attribute}\"");
}
