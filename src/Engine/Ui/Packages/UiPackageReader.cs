/*
 * Turns the XML of a package into named items: pictures cut from textures, and trees of blueprints
 * from which objects can be created later. Read handles the top-level elements; ReadObject and
 * ReadPart call each other for whatever is nested. Placement attributes are interpreted together
 * by ReadLayout, the others one at a time by ReadAttribute, and both kinds also have an upright
 * variant stored as values for the page "yes". Textures are loaded during reading, but item
 * addresses are only composed, not looked up, so an element may refer to an item that comes later.
 */
using System.Globalization;
using System.Xml.Linq;

namespace Engine;

/// <summary>Reads the description of a package. A fault is reported with its file and line.</summary>
internal sealed class UiPackageReader(UiPackage package, Func<string, Texture?> findSheet)
{
    /// <summary>"upright.top" is the "top" in a component that is higher than wide.</summary>
    internal const string PortraitPrefix = "upright";

    /// <summary>Attributes that say where an object is put; <see cref="ReadLayout"/> reads them.</summary>
    private static readonly string[] LayoutAttributes =
        ["x", "y", "left", "right", "top", "bottom", "centre", "centre-x", "centre-y", "size", "width", "height", "fill"];

    /// <summary>
    /// For these kinds "src" names the item to copy. For other kinds it is an ordinary attribute,
    /// which ReadValue treats as "icon".
    /// </summary>
    private static readonly string[] CopiedKinds = ["component", "button", "bar", "list"];

    public void Read(XElement root, Dictionary<string, UiItem> items, List<Texture> sheets)
    {
        // Textures by sheet name, so that pictures on the same sheet share one texture and
        // findSheet is called once for it.
        var known = new Dictionary<string, Texture>();
        foreach (var element in root.Elements())
        {
            var name = element.Required("name");
            // Only a top-level "picture" becomes an image. Inside a component the same element
            // goes through ReadObject and becomes an object.
            var image = element.Name == "picture" ? ReadTexture(element, known) : null;
            var blueprint = image is null ? ReadObject(element) : null;
            if (!items.TryAdd(name, new UiItem(package, name) { Image = image, Blueprint = blueprint }))
                throw element.Error($"the package has two items called \"{name}\"");
        }
        sheets.AddRange(known.Values);
    }

    private static string Text(XElement element, string attribute) => element.Attribute(attribute)?.Value ?? "";

    private UiTexture ReadTexture(XElement element, Dictionary<string, Texture> known)
    {
        var sheet = Text(element, "sheet");
        if (!known.TryGetValue(sheet, out var texture))
            known[sheet] = texture = findSheet(sheet) ?? throw element.Error($"there is no sheet \"{sheet}\"");
        // Without an area the picture is the whole sheet. The four numbers are x, y, width and
        // height; those of "slice" are left, top, right and bottom, so slice="8" makes all four
        // borders 8 wide.
        var area = Numbers(element, "area", 4) ?? [0f, 0f, texture.Width, texture.Height];
        var slice = Numbers(element, "slice", 4) ?? [0f, 0f, 0f, 0f];
        return new UiTexture(texture, area[0], area[1], area[2], area[3])
        {
            Slices = (slice[0], slice[1], slice[2], slice[3]),
            OwnsTexture = false,
        };
    }

    private UiBlueprint ReadObject(XElement element)
    {
        var kind = element.Name.LocalName;
        var (across, down) = ReadLayout(element);
        var isCopy = CopiedKinds.Contains(kind) && element.Attribute("src") is not null;
        var blueprint = new UiBlueprint
        {
            Kind = kind,
            Name = Text(element, "name"),
            Origin = element.Origin(),
            Source = isCopy ? AddressOf(Text(element, "src")) : "",
            Across = across,
            Down = down,
        };
        // Placement attributes are left to ReadLayout because they only make sense together. Names
        // with the upright prefix are not in that list, so they do reach ReadAttribute, which
        // sorts them out.
        foreach (var attribute in element.Attributes())
            if (attribute.Name != "name" && !LayoutAttributes.Contains(attribute.Name.LocalName) && !(isCopy && attribute.Name == "src"))
                ReadAttribute(element, attribute, blueprint);
        // One upright placement attribute is enough to store both axes. With left="10" top="5"
        // upright.left="20", the upright start is 20 across and still 5 down.
        if (LayoutAttributes.Any(name => element.Attribute($"{PortraitPrefix}.{name}") is not null))
        {
            var (uprightAcross, uprightDown) = ReadLayout(element, PortraitPrefix + ".");
            blueprint.PageOverrides.Add(new UiPageOverride(PortraitPrefix, "yes", UiProperty.Across, uprightAcross.ToValue()));
            blueprint.PageOverrides.Add(new UiPageOverride(PortraitPrefix, "yes", UiProperty.Down, uprightDown.ToValue()));
        }
        // A text without a defined height gets "grow" if its width is undefined too or if it
        // wraps. Both "left" and "right" together count as a defined width.
        if (kind == "text" && !down.IsSized && (!across.IsSized || Text(element, "wrap") == "true"))
            blueprint.Values.Add((UiProperty.Find("grow")!, UiValue.From(true)));
        foreach (var part in element.Elements())
            ReadPart(part, blueprint);
        return blueprint;
    }

    /// <summary>
    /// An element that is neither a controller nor a transition is taken as a child object; its
    /// kind is not checked here.
    /// </summary>
    private void ReadPart(XElement part, UiBlueprint blueprint)
    {
        if (part.Name == "controller")
            blueprint.Controllers.Add((Text(part, "name"), Text(part, "pages").Split(' ', StringSplitOptions.RemoveEmptyEntries)));
        else if (part.Name == "transition")
            blueprint.Transitions.Add(ReadTransition(part));
        else
            blueprint.Children.Add(ReadObject(part));
    }

    /// <summary>"color" is a value, "state.down.color" one for a page of a controller, and "state.page" the page to begin with.</summary>
    private void ReadAttribute(XElement element, XAttribute attribute, UiBlueprint blueprint)
    {
        var parts = attribute.Name.LocalName.Split('.');
        if (parts is [var chosen, "page"])
        {
            blueprint.Pages.Add((chosen, attribute.Value));
            return;
        }
        if (parts is [PortraitPrefix, var name])
        {
            // ReadObject stores these for both axes at once, so adding them here as single
            // properties would be wrong.
            if (LayoutAttributes.Contains(name))
                return;
            // Brings the short form into the general one: "upright.alpha" is handled as
            // "upright.yes.alpha".
            parts = [PortraitPrefix, "yes", name];
        }
        var (property, value) = ReadValue(element, parts[^1], attribute.Value);
        if (parts.Length == 1)
            blueprint.Values.Add((property, value));
        else if (parts.Length == 3)
            blueprint.PageOverrides.Add(new UiPageOverride(parts[0], parts[1], property, value));
        else
            throw element.Error($"\"{attribute.Name}\" is no attribute; those of a page are written controller.page.attribute");
    }

    private (UiProperty Property, UiValue Value) ReadValue(XElement element, string name, string text)
    {
        var property = UiProperty.Find(name == "src" ? "icon" : name) ?? throw element.Error($"there is no attribute called \"{name}\"");
        return (property, UiValue.Parse(name is "src" or "icon" or "item" ? AddressOf(text) : text));
    }

    /// <summary>
    /// Marks and steps begin at 0 if they have no "at". A transition plays once unless "times" says
    /// otherwise, and a fraction there is cut off: 2.5 gives 2.
    /// </summary>
    private UiTransitionData ReadTransition(XElement element)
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
        return new UiTransitionData(
            Text(element, "name"), Text(element, "auto") == "true", (int)(Number(element, "times") ?? 1f), [.. steps], [.. marks]);
    }

    /// <summary>
    /// Each attribute of a step is a property, written "to" or "from to to": alpha="0 to 1". One that changes later has its first value
    /// from the beginning on.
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
            var (property, to) = ReadValue(part, name, ends[^1]);
            UiValue? from = ends.Length > 1 ? UiValue.Parse(ends[0]) : null;
            // With at="0.5" and alpha="0 to 1", this adds a step without duration that sets alpha
            // to 0 at time 0, before the change at 0.5. It is left out if a step read earlier has
            // the same child and property, since that one governs the value until then; the order
            // of steps in the XML therefore matters.
            if (from is not null && start > 0f && !steps.Exists(step => step.Child == child && step.Property == property))
                steps.Add(new UiTransitionStepData(child, property, 0f, 0f, ease, null, from.Value));
            steps.Add(new UiTransitionStepData(child, property, start, Number(part, "for") ?? 0f, ease, from, to));
        }
    }

    /// <param name="shape">"upright." for the place in an upright component: what is not written for that is as in a wide one.</param>
    private (UiAxisLayout Across, UiAxisLayout Down) ReadLayout(XElement element, string shape = "")
    {
        var size = Written("size", 2);
        var centre = Written("centre", 2);
        var fill = One("fill");
        // A group with no placement of its own spans its parent, with distance 0 on all sides. A
        // single attribute such as "width" turns this off.
        if (element.Name == "group" && !element.Attributes().Any(a => LayoutAttributes.Contains(a.Name.LocalName)))
            fill = 0f;
        // The specific attribute wins over the general: "left" over "x" over "fill", "width" over
        // "size". Contradictions are not rejected here but settled by Resolve, where two edges
        // outrank a length, and a middle outranks a start.
        return (
            new UiAxisLayout(One("left") ?? One("x") ?? fill, One("right") ?? fill, One("centre-x") ?? centre?[0], One("width")
            ?? size?[0]),
            new UiAxisLayout(One("top") ?? One("y") ?? fill, One("bottom") ?? fill, One("centre-y") ?? centre?[1], One("height")
            ?? size?[1]));

        float? One(string name) => Written(name, 1)?[0];

        // Falls back attribute by attribute to the wide layout. An empty upright.left="" still
        // counts as present and yields null, which is how an upright layout drops a "left" of the
        // wide one.
        float[]? Written(string name, int count) =>
            Numbers(element, element.Attribute(shape + name) is null ? name : shape + name, count);
    }

    /// <summary>A bare name is an item of this package.</summary>
    private string AddressOf(string name) => name.Length == 0 || name.Contains("://") ? name : UiPackage.AddressOf(package.Name, name);

    private float? Number(XElement element, string attribute) => Numbers(element, attribute, 1)?[0];

    /// <summary>So many numbers; a single one stands for all of them. Null where nothing is written.</summary>
    private float[]? Numbers(XElement element, string attribute, int count)
    {
        // An empty attribute counts as missing, so callers use their default.
        if (element.Attribute(attribute) is not { Value.Length: > 0 } written)
            return null;
        var parts = written.Value.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        var numbers = new float[count];
        // For a count of 4, "8" gives 8 four times, while "1 2 3" or only spaces is an error. The
        // invariant culture keeps "0.5" readable whatever the system's decimal separator.
        for (var i = 0; i < count; i++)
            if ((parts.Length != 1 && parts.Length != count)
                || !float.TryParse(parts[parts.Length == 1 ? 0 : i], CultureInfo.InvariantCulture, out numbers[i]))
                throw element.Error($"{attribute}=\"{written.Value}\" should be {(count == 1 ? "a number" : $"{count} numbers")}");
        return numbers;
    }
}
