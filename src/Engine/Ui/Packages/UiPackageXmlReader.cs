using System.Globalization;
using System.Xml.Linq;

namespace Engine;

/// <summary>Reads the description of a package. Errors name file and line.</summary>
internal sealed class UiPackageXmlReader(UiPackage package, Func<string, Texture?> findSheet)
{
    /// <summary>Prefix of attributes that only apply while a component is higher than wide: "upright.top" then replaces "top".</summary>
    internal const string PortraitPrefix = "upright";

    /// <summary>Attributes for position and size, which <see cref="ReadPlacement"/> reads.</summary>
    private static readonly string[] PlacementAttributes =
        ["x", "y", "left", "right", "top", "bottom", "centre", "centre-x", "centre-y", "size", "width", "height", "fill"];

    /// <summary>Names of the XML elements that can be copies of another component, which their attribute "src" names.</summary>
    private static readonly string[] CopiedKinds = ["component", "button", "bar", "list"];

    public void Read(XElement root, Dictionary<string, UiPackageItem> items, List<Texture> sheets)
    {
        var known = new Dictionary<string, Texture>();
        foreach (var element in root.Elements())
        {
            var name = element.Required("name");
            var image = element.Name == "picture" ? ReadSprite(element, known) : null;
            var blueprint = image is null ? ReadObject(element) : null;
            if (!items.TryAdd(name, new UiPackageItem(package, name) { Image = image, Blueprint = blueprint }))
                throw element.Error($"the package has two items called \"{name}\"");
        }
        sheets.AddRange(known.Values);
    }

    private static string Text(XElement element, string attribute) => element.Attribute(attribute)?.Value ?? "";

    private UiSprite ReadSprite(XElement element, Dictionary<string, Texture> known)
    {
        var sheet = Text(element, "sheet");
        if (!known.TryGetValue(sheet, out var texture))
            known[sheet] = texture = findSheet(sheet) ?? throw element.Error($"there is no sheet \"{sheet}\"");
        var area = Numbers(element, "area", 4) ?? [0f, 0f, texture.Width, texture.Height];
        var slice = Numbers(element, "slice", 4) ?? [0f, 0f, 0f, 0f];
        return new UiSprite(texture, area[0], area[1], area[2], area[3])
        {
            Slices = (slice[0], slice[1], slice[2], slice[3]),
            OwnsTexture = false,
        };
    }

    private UiBlueprint ReadObject(XElement element)
    {
        var kind = element.Name.LocalName;
        var (horizontal, vertical) = ReadPlacement(element);
        var isCopy = CopiedKinds.Contains(kind) && element.Attribute("src") is not null;
        var blueprint = new UiBlueprint
        {
            Kind = kind,
            Name = Text(element, "name"),
            Origin = element.Origin(),
            Source = isCopy ? AddressOf(Text(element, "src")) : "",
            HorizontalPlacement = horizontal,
            VerticalPlacement = vertical,
        };
        foreach (var attribute in element.Attributes())
            if (attribute.Name != "name" && !PlacementAttributes.Contains(attribute.Name.LocalName) && !(isCopy && attribute.Name == "src"))
                ReadAttribute(element, attribute, blueprint);
        if (PlacementAttributes.Any(name => element.Attribute($"{PortraitPrefix}.{name}") is not null))
        {
            var (portraitHorizontal, portraitVertical) = ReadPlacement(element, PortraitPrefix + ".");
            blueprint.PageValues.AddRange([
                new(PortraitPrefix, "yes", UiPropertyDescriptor.HorizontalPlacement, portraitHorizontal.ToValue()),
                new(PortraitPrefix, "yes", UiPropertyDescriptor.VerticalPlacement, portraitVertical.ToValue()),
            ]);
        }
        if (kind == "text" && !vertical.HasDefinedLength && (!horizontal.HasDefinedLength || Text(element, "wrap") == "true"))
            blueprint.Values.Add((UiPropertyDescriptor.Find("grow")!, UiPropertyValue.From(true)));
        foreach (var part in element.Elements())
            ReadPart(part, blueprint);
        return blueprint;
    }

    private void ReadPart(XElement part, UiBlueprint blueprint)
    {
        if (part.Name == "controller")
            blueprint.Controllers.Add((Text(part, "name"), Text(part, "pages").Split(' ', StringSplitOptions.RemoveEmptyEntries)));
        else if (part.Name == "transition")
            blueprint.Transitions.Add(ReadTransition(part));
        else
            blueprint.Children.Add(ReadObject(part));
    }

    /// <summary>
    /// Reads an attribute of an object. "color" sets a property, "state.down.color" sets it while the controller "state" shows
    /// its page "down", and "upright.color" while the component is higher than wide. "state.page" selects the initial page.
    /// </summary>
    private void ReadAttribute(XElement element, XAttribute attribute, UiBlueprint blueprint)
    {
        var parts = attribute.Name.LocalName.Split('.');
        if (parts is [var chosen, "page"])
        {
            blueprint.InitialPages.Add((chosen, attribute.Value));
            return;
        }
        if (parts is [PortraitPrefix, var name])
        {
            if (PlacementAttributes.Contains(name))
                return;
            parts = [PortraitPrefix, "yes", name];
        }
        var (descriptor, value) = ReadValue(element, parts[^1], attribute.Value);
        if (parts.Length == 1)
            blueprint.Values.Add((descriptor, value));
        else if (parts.Length == 3)
            blueprint.PageValues.Add(new UiControllerPagePropertyValue(parts[0], parts[1], descriptor, value));
        else
            throw element.Error($"\"{attribute.Name}\" is not a valid attribute; values for a page are written controller.page.attribute");
    }

    private (UiPropertyDescriptor Property, UiPropertyValue Value) ReadValue(XElement element, string name, string text)
    {
        var descriptor = UiPropertyDescriptor.Find(name == "src" ? "icon" : name)
            ?? throw element.Error($"there is no attribute called \"{name}\"");
        var value = UiPropertyValue.Parse(name is "src" or "icon" or "item" ? AddressOf(text) : text);
        if (descriptor.IsNumeric && !value.IsNumeric)
            throw element.Error($"\"{name}\" must be a number, not \"{text}\"");
        if (descriptor.IsFlag && text is not ("true" or "false"))
            throw element.Error($"\"{name}\" must be \"true\" or \"false\", not \"{text}\"");
        return (descriptor, value);
    }

    private UiTransitionSequenceData ReadTransition(XElement element)
    {
        var steps = new List<UiTransitionStepData>();
        var marks = new List<(float, string)>();
        foreach (var part in element.Elements())
        {
            var start = Number(part, "at") ?? 0f;
            if (part.Name == "mark")
                marks.Add((start, Text(part, "name")));
            else
                ReadSteps(part, start, steps);
        }
        return new UiTransitionSequenceData(
            Text(element, "name"), Text(element, "auto") == "true", (int)(Number(element, "times") ?? 1f), [.. steps], [.. marks]);
    }

    /// <summary>
    /// Reads the steps of a transition from an XML element; each of its attributes animates a property. The value is an end value such as
    /// "1", or "0 to 1" to begin at another value than the current one. If such a step starts later, its first value applies from the
    /// beginning of the transition.
    /// </summary>
    private void ReadSteps(XElement part, float start, List<UiTransitionStepData> steps)
    {
        if (!Enum.TryParse<Ease>(part.Attribute("ease")?.Value ?? "QuadOut", ignoreCase: true, out var ease))
            throw part.Error($"there is no ease called \"{Text(part, "ease")}\"");
        var child = Text(part, "child");
        foreach (var attribute in part.Attributes())
        {
            var name = attribute.Name.LocalName;
            if (name is "child" or "at" or "for" or "ease")
                continue;
            var ends = attribute.Value.Split(" to ");
            var (descriptor, to) = ReadValue(part, name, ends[^1]);
            UiPropertyValue? from = ends.Length > 1 ? ReadValue(part, name, ends[0]).Value : null;
            if (from is not null && start > 0f && !steps.Exists(step => step.Child == child && step.Property == descriptor))
                steps.Add(new UiTransitionStepData(child, descriptor, 0f, 0f, ease, null, from.Value));
            steps.Add(new UiTransitionStepData(child, descriptor, start, Number(part, "for") ?? 0f, ease, from, to));
        }
    }

    /// <summary>Reads the horizontal and vertical placement of an object from the attributes of its XML element.</summary>
    /// <param name="prefix">"upright." for the placement in components that are higher than wide.
    /// Attributes without this prefix are the defaults.</param>
    private (UiAxisPlacement Horizontal, UiAxisPlacement Vertical) ReadPlacement(XElement element, string prefix = "")
    {
        var size = NumbersOf("size", 2);
        var centre = NumbersOf("centre", 2);
        var fill = ParseNumber("fill");
        if (element.Name == "group" && !element.Attributes().Any(a => PlacementAttributes.Contains(a.Name.LocalName)))
            fill = 0f;
        return (
            new UiAxisPlacement(ParseNumber("left") ?? ParseNumber("x") ?? fill, ParseNumber("right") ?? fill,
                ParseNumber("centre-x") ?? centre?[0], ParseNumber("width") ?? size?[0]),
            new UiAxisPlacement(ParseNumber("top") ?? ParseNumber("y") ?? fill, ParseNumber("bottom") ?? fill,
                ParseNumber("centre-y") ?? centre?[1], ParseNumber("height") ?? size?[1]));

        float? ParseNumber(string name) => NumbersOf(name, 1)?[0];

        float[]? NumbersOf(string name, int count) =>
            Numbers(element, element.Attribute(prefix + name) is null ? name : prefix + name, count);
    }

    /// <summary>
    /// Returns the full address "ui://package/item" of an item. A name without a package refers to an item of this package.
    /// </summary>
    private string AddressOf(string name) => name.Length == 0 || name.Contains("://") ? name : UiPackage.AddressOf(package.Name, name);

    private float? Number(XElement element, string attribute) => Numbers(element, attribute, 1)?[0];

    /// <summary>
    /// Parses an attribute that consists of <paramref name="count"/> numbers. If it has only one number, this applies to all. Null if the
    /// attribute is missing.
    /// </summary>
    private float[]? Numbers(XElement element, string attribute, int count)
    {
        if (element.Attribute(attribute) is not { Value.Length: > 0 } written)
            return null;
        var parts = written.Value.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        var numbers = new float[count];
        for (var i = 0; i < count; i++)
            if ((parts.Length != 1 && parts.Length != count)
                || !float.TryParse(parts[parts.Length == 1 ? 0 : i], CultureInfo.InvariantCulture, out numbers[i]))
                throw element.Error($"{attribute}=\"{written.Value}\" should be {(count == 1 ? "a number" : $"{count} numbers")}");
        return numbers;
    }
}
