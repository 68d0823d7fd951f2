/*
 * Turns the lines of an effects file into one tree of nodes per effect, which EffectImporter
 * serializes as templates. Read makes a reader for the file, and ReadLine picks a method by a
 * line's first word. Lines depend on those before them: one that begins an effect appends a tree
 * to the list and sets the kind, and later lines add children or components to the last tree. Each
 * method takes its words from the line in turn, so the order of its calls is the syntax of the
 * file.
 */
using Engine;
using GameHost;

namespace ContentBuilder;

/// <summary>Reads a file of effects, as "content/effects/README.md" describes it, into the trees of their templates.</summary>
internal sealed partial class EffectReader(IReadOnlyList<SourceFile> library, IReadOnlyList<SourceFile> images) : SourceLineReader(library)
{
    /// <summary>
    /// The key is the word that begins an effect. A kind with Life needs a Player too, because
    /// Begin writes the lifetime into that component's members.
    /// </summary>
    private static readonly Dictionary<string, EffectKind> Kinds = new()
    {
        ["hit"] = new(nameof(MomentAnimator), Life: true, Nearer: 2f),
        ["skill"] = new(nameof(ModeEffect), Nearer: 3.5f),
        ["gesture"] = new(nameof(ActionEventsEffect)),
        ["state"] = new(nameof(StateBuffEffect), Follows: true, Lasts: true, Nearer: 1.5f),
        ["around"] = new(nameof(EnvironmentEffects), Follows: true, Lasts: true),
        ["missile"] = new(nameof(CProjectile), Lasts: true),
        ["flare"] = new(nameof(CProjectile_ex), Lasts: true),
        ["sign"] = new(null, Follows: true, Lasts: true),
    };

    /// <summary>
    /// The last entry is the effect still being built; Current hands it to the lines that follow.
    /// </summary>
    private readonly List<(string Name, EffectNode Tree)> effects = [];
    /// <summary>
    /// Holds finished codes, not names, so a colour must be defined above the line that uses it.
    /// Defining a name again changes only later uses.
    /// </summary>
    private readonly Dictionary<string, string> colors = [];
    private EffectKind kind = Kinds["sign"];

    /// <exception cref="Engine.DataFormatException">A line cannot be understood.</exception>
    public static IEnumerable<(string Name, EffectNode Tree)> Read(SourceFile file, SourceFile[] library, List<SourceFile> images)
    {
        // A reader of its own keeps the colours and the current effect of one file from reaching
        // the next.
        var reader = new EffectReader(library, images);
        reader.ReadFile(file);
        return reader.effects;
    }

    protected override void ReadLine(SourceLine line, string start)
    {
        // An unknown word throws while the method is being chosen, before anything is added to a
        // tree.
        Action<SourceLine> read = start switch
        {
            "use" => Use,
            "color" => ReadColor,
            "emit" => ReadEmitter,
            "model" => ReadModel,
            "trail" => ReadTrail,
            "sound" => ReadSound,
            "with" => ReadComponent,
            "arc" => ReadArc,
            _ => Kinds.TryGetValue(start, out var begun) ? l => Begin(l, begun) : throw line.Error($"no line begins with \"{start}\""),
        };
        read(line);
    }

    private EffectNode Current(SourceLine line) => effects.Count > 0 ? effects[^1].Tree : throw line.Error("no effect has begun yet");

    private void Begin(SourceLine line, EffectKind newKind)
    {
        var root = new EffectNode();
        // The tree is listed while still empty and filled by later lines. "hit spark 1.5" gives an
        // effect "spark" whose MomentAnimator has a delayTime of 1.5.
        effects.Add((line.Word("the effect's name"), root));
        kind = newKind;
        root.Add("ParticleSystem")["PlaysAtOnce"] = false; // playing it plays all that is below it
        var player = kind.Player is null ? null : root.Add(kind.Player);
        if (kind.Life)
            player!["delayTime"] = line.Number("the seconds that it lives");
    }

    /// <summary>
    /// The index is evaluated before the right side, so the name is read first and the colour
    /// second.
    /// </summary>
    private void ReadColor(SourceLine line) => colors[line.Word("the colour's name")] = Color(line);

    /// <summary>"#rrggbb" or a name; "/40" behind it makes it 40 percent opaque.</summary>
    private string Color(SourceLine line)
    {
        var parts = line.Word("a colour").Split('/');
        var color = parts[0].StartsWith('#') ? parts[0] : colors.GetValueOrDefault(parts[0]);
        if (color is null || (parts.Length > 1 && !byte.TryParse(parts[1], out _)))
            throw line.Error($"\"{string.Join('/', parts)}\" is no colour");
        // The opacity becomes two hex digits: "#ff0000/40" gives 40 * 255 / 100 = 102, so
        // "#ff000066". Values from 101 to 255 count as 100. Cutting to seven characters drops an
        // opacity that a named colour already has, so the new one replaces it.
        return parts.Length > 1 ? $"{color[..7]}{Math.Min(byte.Parse(parts[1]), (byte)100) * 255 / 100:x2}" : color;
    }

    private string Material(SourceLine line)
    {
        // The path returned must match the one under which EffectImporter writes the picture's
        // material, less its leading "Assets".
        var name = line.Word("a picture");
        return images.Any(p => p.Name == name)
            ? $"/{EffectImporter.Folder}/materials/{name}.material"
            : throw line.Error($"there is no picture \"{name}\"");
    }

    private void ReadModel(SourceLine line)
    {
        var model = Current(line).AddChild("model").Members;
        var figure = line.Word("a figure");
        // A bare name is sought in "Missile": "arrow" gives "/resources/Model/Missile/arrow.glb",
        // while "a/b" gives "/resources/Model/a/b.glb".
        model["template"] = $"/resources/Model/{(figure.Contains('/') ? "" : "Missile/")}{figure}.glb";
        model["scale"] = line.HasNumber ? line.Number("its size") : 1f;
    }

    private void ReadTrail(SourceLine line)
    {
        var node = Current(line).AddChild("trail");
        var trail = node.Add("Trail");
        // The picture comes first, then width, seconds and colour, as the tuple below evaluates
        // from left to right.
        trail["SharedMaterial"] = Material(line);
        (trail["Width"], trail["Seconds"], trail["Color"]) = (line.Number("its width"), line.Number("its seconds"), Color(line));
        if (line.TryConsume("above"))
            node.Members["position"] = new[] { 0f, line.Number("its height"), 0f };
    }

    private void ReadComponent(SourceLine line)
    {
        var name = line.Word("the class of a component");
        // Checking the name here reports a misspelt class at its line, before the component enters
        // the tree.
        if (TypeRegistry<Component>.Find(name) is null)
            throw line.Error($"there is no component class \"{name}\"");
        Current(line).Add(name);
    }

    private void ReadArc(SourceLine line) => Current(line).Add(nameof(ProjectileArcVisual))["Height"] = line.Number("its height");

    /// <summary>
    /// The sound's name is not looked up here; EffectImporter.FindMissingSounds does that against
    /// the library.
    /// </summary>
    private void ReadSound(SourceLine line)
    {
        Current(line).Add("AudioSource");
        var sound = Current(line).Add(nameof(EffectSoundManager));
        (sound["m_soundStr"], sound["mResType"], sound["m_priority"]) = (line.Word("a sound"), "BattleCommon", 0);
        // Both options may be left out, but "after" is tried first and so must stand before
        // "everywhere".
        sound["m_soundDelayTime"] = line.TryConsume("after") ? line.Number("seconds") : 0f;
        sound["n_is3DSound"] = !line.TryConsume("everywhere");
    }

    /// <param name="Player">The component that plays it; an effect without one begins when it appears.</param>
    /// <param name="Life">Its first line says how long it lives.</param>
    /// <param name="Follows">Its particles move with it.</param>
    /// <param name="Lasts">What it emits at a rate goes on until it is stopped.</param>
    /// <param name="Nearer">How far its particles are drawn in front of their place, so that the crowd does not swallow them.</param>
    private sealed record EffectKind(string? Player, bool Life = false, bool Follows = false, bool Lasts = false, float Nearer = 0f);
}
