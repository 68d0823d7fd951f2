/*
 * Parses sources with line numbers attached, so that Required and Error can report a problem at
 * the element that causes it.
 */
using System.Xml;
using System.Xml.Linq;
using Engine;

namespace ContentBuilder;

/// <summary>Reads XML sources so that every element knows its file and line.</summary>
internal static class SourceXml
{
    public static XElement Read(SourceFile file)
    {
        try
        {
            using var reader = XmlReader.Create(new MemoryStream(file.Read()), null, file.Place);
            // Input without a root element already throws here, so Root is not null.
            var root = XDocument.Load(reader, LoadOptions.SetLineInfo | LoadOptions.SetBaseUri).Root!;
            // Once detached, the root itself joins a caller's tree; LINQ to XML would otherwise
            // add a copy without line numbers.
            root.Remove();
            return root;
        }
        catch (XmlException failure)
        {
            throw new DataException(file.Place, failure.LineNumber, failure.Message);
        }
    }

    /// <summary>An attribute that must be there.</summary>
    public static string Required(this XElement element, string attribute) =>
        element.Attribute(attribute)?.Value ?? throw element.Error($"<{element.Name}> needs the attribute \"{attribute}\"");

    /// <summary>
    /// The line is 0 for an element built in code.
    /// </summary>
    public static DataException Error(this XElement element, string problem) =>
        new(element.BaseUri, ((IXmlLineInfo)element).LineNumber, problem);
}
