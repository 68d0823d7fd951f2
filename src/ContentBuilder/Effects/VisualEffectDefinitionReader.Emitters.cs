using Settings = System.Collections.Generic.Dictionary<string, object>;

namespace ContentBuilder;

/// <summary>Reads the line "emit": a particle system on an object of its own.</summary>
internal sealed partial class VisualEffectDefinitionReader
{
    /// <summary>
    /// How far particles that must be visible above the crowd are drawn towards the camera, in world units. With a camera close to the
    /// field, the heads of tall soldiers are this much nearer than the ground behind them.
    /// </summary>
    private const float AboveCrowdDepthBias = 9f;

    /// <summary>The words that set a member of the particle system to a number, and to a range.</summary>
    private static readonly Dictionary<string, string>
        Numbers = new()
        {
            ["after"] = "Delay", ["fall"] = "Gravity", ["drag"] = "Drag", ["stretch"] = "Stretch", ["largest"] = "MaxSizeDistance",
        },
        Ranges = new() { ["life"] = "Life", ["speed"] = "Speed", ["size"] = "Size", ["spin"] = "Spin" };

    /// <summary>
    /// The shapes from which particles can start, by the word for them in ".effects" files. A cone also has a pitch in degrees: 0 points
    /// forwards, -90 upwards.
    /// </summary>
    private static readonly Dictionary<string, (string Source, float? Pitch)> EmitterShapes = new()
    {
        ["ball"] = ("Ball", null),
        ["ring"] = ("Ring", null),
        ["up"] = ("Cone", -90f),
        ["down"] = ("Cone", 90f),
        ["ahead"] = ("Cone", 0f),
    };

    private void ReadEmitter(SourceLineParser parser)
    {
        var node = Current(parser).AddChild("particles");
        var system = node.Add("ParticleSystem");
        (system["SharedMaterial"], system["PlaysAtOnce"], system["InWorld"]) =
            (Material(parser), options.PlayerComponent is null, !options.MovesParticles);
        (system["Speed"], system["DepthBias"]) = (new float[2], options.DepthBias);
        while (!parser.IsAtEnd)
        {
            var word = parser.Word("a setting");
            if (Numbers.TryGetValue(word, out var member))
                system[member] = parser.Number("a number");
            else if (Ranges.TryGetValue(word, out member))
                system[member] = Range(parser);
            else if (EmitterShapes.TryGetValue(word, out var source))
                ReadSource(parser, node, system, source);
            else
                ReadSetting(parser, word, node, system);
        }
    }

    private static float[] Range(SourceLineParser parser)
    {
        var min = parser.Number("a number");
        return [min, parser.HasNumber ? parser.Number("a number") : min];
    }

    private static void ReadSource(
        SourceLineParser parser, VisualEffectTemplateNode node, Settings system, (string Source, float? Pitch) source)
    {
        (system["Source"], system["Radius"]) = (source.Source, parser.Number("a radius"));
        if (source.Pitch is { } pitch)
            (system["Angle"], node.Members["rotation"]) = (parser.Number("an angle"), new[] { pitch, 0f, 0f });
    }

    private void ReadSetting(SourceLineParser parser, string word, VisualEffectTemplateNode node, Settings system)
    {
        switch (word)
        {
            case "burst":
                system["Bursts"] = new[] { new { Count = (int)parser.Number("the number of particles") } };
                break;
            case "rate":
                (system["Rate"], system["Loops"]) = (parser.Number("the number of particles per second"), options.Loops);
                break;
            case "for":
                (system["Duration"], system["Loops"]) = (parser.Number("a time in seconds"), false);
                break;
            case "at":
                node.Members["position"] = new[] { parser.Number("x"), parser.Number("y"), parser.Number("z") };
                break;
            case "grow":
                system["SizeOverLife"] = parser.NumberGroups(1, "a size").ConvertAll(size => size[0]);
                break;
            case "flat":
                (system["FacesCamera"], system["StartRotation"]) = (false, new[] { 90f, 0f, 0f });
                system["DepthBias"] = 0f;
                break;
            case "over":
                system["DepthBias"] = AboveCrowdDepthBias;
                break;
            case "tumble":
                system["AtAnyAngle"] = true;
                break;
            case "carried":
                system["InWorld"] = false;
                break;
            case "swirl":
                var vortex = node.Add("Vortex");
                (vortex["direction"], vortex["strength"], system["InWorld"]) = (new[] { 0f, 1f, 0f }, parser.Number("the speed"), false);
                break;
            case "colors":
                var stages = new List<string> { Color(parser) };
                while (!parser.IsAtEnd)
                    stages.Add(Color(parser));
                system["ColorOverLife"] = stages;
                break;
            default:
                throw parser.Error($"particles have no setting \"{word}\"");
        }
    }
}
