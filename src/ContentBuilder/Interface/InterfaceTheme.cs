using System.Text;
using System.Text.RegularExpressions;
using System.Xml.Linq;
using Engine;

namespace ContentBuilder;

/// <summary>
/// What all interface packages share: the palette (a style sheet with a rule ".name { fill: #rrggbb }" for each colour) and named
/// styles for texts.
/// </summary>
internal sealed partial class InterfaceTheme
{
    private readonly Dictionary<string, string> colors;
    private readonly Dictionary<string, XElement> styles;

    public InterfaceTheme(SourceFile palette, SourceFile styles)
    {
        colors = ColorRule().Matches(Encoding.UTF8.GetString(palette.Read())).ToDictionary(m => m.Groups[1].Value, m => m.Groups[2].Value);
        this.styles = styles.ReadXml().Elements().ToDictionary(e => e.Required("name"));
        Palette = string.Concat(colors.Select(c =>
            $".{c.Key}{{fill:{c.Value}}}.{c.Key}-line{{stroke:{c.Value}}}.{c.Key}-stop{{stop-color:{c.Value}}}"));
    }

    /// <summary>The style sheet for pictures: a colour fills, "name-line" draws lines, "name-stop" is a step of a gradient.</summary>
    public string Palette { get; }

    /// <summary>Writes out the styles and the names of colours in an element and all below it.</summary>
    public void ApplyTo(XElement root)
    {
        foreach (var element in root.DescendantsAndSelf())
        {
            if (element.Attribute("style") is { } used)
                ApplyStyle(element, used);
            foreach (var attribute in element.Attributes())
                if (attribute.Name.LocalName.EndsWith("color", StringComparison.Ordinal))
                    attribute.Value = string.Join(' ', attribute.Value.Split(' ').Select(word => ColorOf(word, element)));
        }
    }

    private string ColorOf(string word, XElement element) =>
        word.StartsWith('#') || word.Length == 0 ? word
        : colors.GetValueOrDefault(word) ?? throw element.Error($"there is no colour \"{word}\" in \"ui/palette.css\"");

    private void ApplyStyle(XElement element, XAttribute used)
    {
        if (!styles.TryGetValue(used.Value, out var style))
            throw element.Error($"there is no style called \"{used.Value}\"");
        used.Remove();
        foreach (var attribute in style.Attributes())
            if (attribute.Name != "name" && element.Attribute(attribute.Name) is null)
                element.SetAttributeValue(attribute.Name, attribute.Value);
    }

    [GeneratedRegex(@"\.([\w-]+)\s*\{\s*fill:\s*(#[0-9a-fA-F]{6,8})")]
    private static partial Regex ColorRule();
}
