using System.Text;
using System.Text.RegularExpressions;
using System.Xml.Linq;
using Engine;
using GameHost;

namespace ContentBuilder;

/// <summary>
/// The theme that all interface packages share: the palette (a style sheet with a rule ".name { fill: #rrggbb }" for each colour) and named
/// styles for texts.
/// </summary>
internal sealed partial class SharedUiTheme
{
    private const string ColorRule = @"\.([\w-]+)\s*\{\s*fill:\s*([^\s;}]+)";

    private readonly Dictionary<string, string> colors = [];
    private readonly Dictionary<string, XElement> styles = [];

    /// <summary>Reads the palette and the text styles from their files.</summary>
    /// <exception cref="DataFileFormatException">A file is invalid, or a style uses an unknown colour or font.</exception>
    public SharedUiTheme(SourceFile palette, SourceFile styles)
    {
        foreach (var rule in new SourceTextSearch([palette]).Find(ColorRule))
        {
            var (name, color) = (rule.Match.Groups[1].Value, rule.Match.Groups[2].Value);
            if (!HexColor().IsMatch(color))
                throw new DataFileFormatException(palette.DisplayPath, rule.Line, $"\"{color}\" is not a colour; write \"#rrggbb\"");
            if (!colors.TryAdd(name, color))
                throw new DataFileFormatException(palette.DisplayPath, rule.Line, $"the colour \"{name}\" is already defined");
        }
        Styles = styles.ReadXml();
        Styles.Add(new XAttribute("id", "styles"), new XAttribute("name", "styles"));
        ApplyTo(Styles);
        foreach (var style in Styles.Elements())
            if (!this.styles.TryAdd(style.Required("name"), style))
                throw style.Error($"the style \"{style.Required("name")}\" is already defined");
        Palette = string.Concat(colors.Select(c =>
            $".{c.Key}{{fill:{c.Value}}}.{c.Key}-line{{stroke:{c.Value}}}.{c.Key}-stop{{stop-color:{c.Value}}}"));
    }

    /// <summary>
    /// The style sheet with which SVG images use the palette. For each colour, the class "name" sets the fill, "name-line" the stroke, and
    /// "name-stop" a gradient stop.
    /// </summary>
    public string Palette { get; }

    /// <summary>All text styles as XML, in the form of an interface package, so that they can be checked like one.</summary>
    public XElement Styles { get; }

    /// <summary>Replaces the names of styles and colours in an XML element and all its descendants with their values.</summary>
    /// <exception cref="DataFileFormatException">There is no such style, colour or font.</exception>
    public void ApplyTo(XElement root)
    {
        foreach (var element in root.DescendantsAndSelf())
        {
            if (element.Attribute("style") is { } used)
                ApplyStyle(element, used);
            if (element.Attribute("font") is { } font && ExUIPackage.FontFamilies.All(known => known.Family != font.Value))
                throw element.Error($"there is no font \"{font.Value}\"");
            foreach (var attribute in element.Attributes())
                if (attribute.Name.LocalName.EndsWith("color", StringComparison.Ordinal))
                    attribute.Value = string.Join(' ', attribute.Value.Split(' ').Select(word => ColorOf(word, element)));
        }
    }

    private string ColorOf(string word, XElement element) =>
        word.Length == 0 || HexColor().IsMatch(word) ? word
        : colors.GetValueOrDefault(word)
            ?? throw element.Error($"\"{word}\" is not a colour; write \"#rrggbb\" or a name from \"ui/palette.css\"");

    private void ApplyStyle(XElement element, XAttribute used)
    {
        if (!styles.TryGetValue(used.Value, out var style))
            throw element.Error($"there is no style \"{used.Value}\"");
        used.Remove();
        foreach (var attribute in style.Attributes())
            if (attribute.Name != "name" && element.Attribute(attribute.Name) is null)
                element.SetAttributeValue(attribute.Name, attribute.Value);
    }

    [GeneratedRegex("^#([0-9a-fA-F]{2}){3,4}$")]
    private static partial Regex HexColor();
}
