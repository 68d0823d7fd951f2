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

    private void ReadEmitter(SourceLineTokenizer tokenizer)
    {
        var node = Current(tokenizer).AddChild("particles");
        var system = node.Add("ParticleSystem");
        system["SharedMaterial"] = Material(tokenizer);
        system["PlaysAtOnce"] = options.PlayerComponent is null;
        system["InWorld"] = !options.MovesParticles;
        (system["Speed"], system["DepthBias"]) = (new float[2], options.DepthBias);
        while (!tokenizer.IsAtEnd)
        {
            var word = tokenizer.Word("a setting");
            if (Numbers.TryGetValue(word, out var member))
                system[member] = tokenizer.Number("a number");
            else if (Ranges.TryGetValue(word, out member))
                system[member] = Range(tokenizer);
            else if (EmitterShapes.TryGetValue(word, out var source))
                ReadSource(tokenizer, node, system, source);
            else
                ReadSetting(tokenizer, word, node, system);
        }
    }

    private static float[] Range(SourceLineTokenizer tokenizer)
    {
        var min = tokenizer.Number("a number");
        return [min, tokenizer.HasNumber ? tokenizer.Number("a number") : min];
    }

    private static void ReadSource(
        SourceLineTokenizer tokenizer, VisualEffectTemplateNode node, Settings system, (string Source, float? Pitch) source)
    {
        (system["Source"], system["Radius"]) = (source.Source, tokenizer.Number("a radius"));
        if (source.Pitch is { } pitch)
            (system["Angle"], node.Members["rotation"]) = (tokenizer.Number("an angle"), new[] { pitch, 0f, 0f });
    }

    private void ReadSetting(SourceLineTokenizer tokenizer, string word, VisualEffectTemplateNode node, Settings system)
    {
        switch (word)
        {
            case "burst":
                system["Bursts"] = new[] { new { Count = (int)tokenizer.Number("the number of particles") } };
                break;
            case "rate":
                (system["Rate"], system["Loops"]) = (tokenizer.Number("the number of particles per second"), options.Loops);
                break;
            case "for":
                (system["Duration"], system["Loops"]) = (tokenizer.Number("a time in seconds"), false);
                break;
            case "at":
                node.Members["position"] = new[] { tokenizer.Number("x"), tokenizer.Number("y"), tokenizer.Number("z") };
                break;
            case "grow":
                system["SizeOverLife"] = tokenizer.NumberGroups(1, "a size").ConvertAll(size => size[0]);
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
                vortex["direction"] = new[] { 0f, 1f, 0f };
                vortex["strength"] = tokenizer.Number("the speed");
                system["InWorld"] = false;
                break;
            case "colors":
                var stages = new List<string> { Color(tokenizer) };
                while (!tokenizer.IsAtEnd)
                    stages.Add(Color(tokenizer));
                system["ColorOverLife"] = stages;
                break;
            default:
                throw tokenizer.Error($"particles have no setting \"{word}\"");
        }
    }
}
