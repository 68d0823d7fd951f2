using Engine;
using GameHost;

namespace ContentBuilder;

/// <summary>Reads a file of effects into the object trees of their templates; content/effects/README.md documents the format.</summary>
internal sealed partial class VisualEffectDefinitionReader(IReadOnlyList<SourceFile> library, IReadOnlyList<SourceFile> images)
    : LineBasedSourceReader(library)
{
    private static readonly Dictionary<string, VisualEffectKindOptions> Kinds = new()
    {
        ["hit"] = new(nameof(MomentAnimator), HasLifetime: true, DepthBias: 2f),
        ["skill"] = new(nameof(ModeEffect), DepthBias: 3.5f),
        ["gesture"] = new(nameof(ActionEventsEffect)),
        ["state"] = new(nameof(StateBuffEffect), MovesParticles: true, Loops: true, DepthBias: 1.5f),
        ["around"] = new(nameof(EnvironmentEffects), MovesParticles: true, Loops: true),
        ["missile"] = new(nameof(CProjectile), Loops: true),
        ["flare"] = new(nameof(CProjectile_ex), Loops: true),
        ["sign"] = new(null, MovesParticles: true, Loops: true),
    };

    private readonly List<(string Name, VisualEffectTemplateNode Tree, SourceLineTokenizer FirstLine)> effects = [];
    private readonly Dictionary<string, string> colors = [];
    private VisualEffectKindOptions options = Kinds["sign"];

    /// <summary>Reads a file of effects. Returns each effect's name, the object tree of its template, and its first line.</summary>
    /// <exception cref="Engine.DataFileFormatException">A line is invalid.</exception>
    public static IEnumerable<(string Name, VisualEffectTemplateNode Tree, SourceLineTokenizer FirstLine)> Read(
        SourceFile file, SourceFile[] library, List<SourceFile> images)
    {
        var reader = new VisualEffectDefinitionReader(library, images);
        reader.ReadFile(file);
        return reader.effects;
    }

    protected override void ReadLine(SourceLineTokenizer tokenizer, string firstWord)
    {
        Action<SourceLineTokenizer> read = firstWord switch
        {
            "use" => IncludeFile,
            "color" => ReadColor,
            "emit" => ReadEmitter,
            "model" => ReadModel,
            "trail" => ReadTrail,
            "sound" => ReadSound,
            "with" => ReadComponent,
            "arc" => ReadArc,
            _ => Kinds.TryGetValue(firstWord, out var begun) ? l => BeginEffect(l, begun)
                : throw tokenizer.Error($"no line can begin with \"{firstWord}\"; content/effects/README.md lists the possible words"),
        };
        read(tokenizer);
    }

    private VisualEffectTemplateNode Current(SourceLineTokenizer tokenizer) => effects.Count > 0
        ? effects[^1].Tree
        : throw tokenizer.Error("this line must follow one that begins an effect");

    private void BeginEffect(SourceLineTokenizer tokenizer, VisualEffectKindOptions newKind)
    {
        var root = new VisualEffectTemplateNode();
        effects.Add((tokenizer.Word("the effect's name"), root, tokenizer));
        options = newKind;
        root.Add("ParticleSystem")["PlaysAtOnce"] = false; // playing it also plays its children
        var player = options.PlayerComponent is null ? null : root.Add(options.PlayerComponent);
        if (options.HasLifetime)
            player!["delayTime"] = tokenizer.Number("the lifetime in seconds");
    }

    private void ReadColor(SourceLineTokenizer tokenizer) => colors[tokenizer.Word("the colour's name")] = Color(tokenizer);

    /// <summary>
    /// Reads a colour, "#rrggbb" or a name that a "color" line defines, and returns its hexadecimal code. The suffix "/40" makes it 40
    /// percent opaque.
    /// </summary>
    private string Color(SourceLineTokenizer tokenizer)
    {
        var parts = tokenizer.Color("a colour").Split('/');
        var color = parts[0].StartsWith('#') ? parts[0] : colors.GetValueOrDefault(parts[0]);
        if (color is null || (parts.Length > 1 && !byte.TryParse(parts[1], out _)))
        {
            throw tokenizer.Error($"\"{string.Join('/', parts)}\" is not a colour; "
                + "write \"#rrggbb\" or a name that a \"color\" line defines");
        }
        return parts.Length > 1 ? $"{color[..7]}{Math.Min(byte.Parse(parts[1]), (byte)100) * 255 / 100:x2}" : color;
    }

    private string Material(SourceLineTokenizer tokenizer)
    {
        var name = tokenizer.Word("the name of an image");
        return images.Any(p => p.Name == name)
            ? $"/{VisualEffectImporter.Folder}/materials/{name}.material"
            : throw tokenizer.Error($"there is no image \"{name}.svg\"");
    }

    private void ReadModel(SourceLineTokenizer tokenizer)
    {
        var model = Current(tokenizer).AddChild("model").Members;
        var figure = tokenizer.Word("a figure");
        model["template"] = $"/resources/Model/{(figure.Contains('/') ? "" : "Missile/")}{figure}.glb";
        model["scale"] = tokenizer.HasNumber ? tokenizer.Number("the size") : 1f;
    }

    private void ReadTrail(SourceLineTokenizer tokenizer)
    {
        var node = Current(tokenizer).AddChild("trail");
        var trail = node.Add("TrailRenderer");
        trail["SharedMaterial"] = Material(tokenizer);
        trail["Width"] = tokenizer.Number("the width");
        trail["Seconds"] = tokenizer.Number("the duration in seconds");
        trail["Color"] = Color(tokenizer);
        if (tokenizer.TryConsume("above"))
            node.Members["position"] = new[] { 0f, tokenizer.Number("the height"), 0f };
    }

    private void ReadComponent(SourceLineTokenizer tokenizer)
    {
        var name = tokenizer.Word("the class of a component");
        if (SubclassByNameFinder<Component>.Find(name) is null)
            throw tokenizer.Error($"there is no component class \"{name}\"");
        Current(tokenizer).Add(name);
    }

    private void ReadArc(SourceLineTokenizer tokenizer) =>
        Current(tokenizer).Add(nameof(ProjectileArcVisual))["Height"] = tokenizer.Number("the height");

    private void ReadSound(SourceLineTokenizer tokenizer)
    {
        Current(tokenizer).Add("AudioSource");
        var sound = Current(tokenizer).Add(nameof(EffectSoundManager));
        sound["m_soundStr"] = tokenizer.Word("a sound");
        sound["mResType"] = "BattleCommon";
        sound["m_priority"] = 0;
        sound["m_soundDelayTime"] = tokenizer.TryConsume("after") ? tokenizer.Number("a time in seconds") : 0f;
        sound["n_is3DSound"] = !tokenizer.TryConsume("everywhere");
    }

    /// <param name="PlayerComponent">The component that plays the effect. An effect without one starts when it is created.</param>
    /// <param name="HasLifetime">Whether its first line contains its lifetime.</param>
    /// <param name="MovesParticles">Whether emitted particles move with the effect.</param>
    /// <param name="Loops">Whether emission at a rate continues until the effect is stopped.</param>
    /// <param name="DepthBias">Depth bias of its particles towards the camera, so that the crowd does not hide them.</param>
    private sealed record VisualEffectKindOptions(
        string? PlayerComponent, bool HasLifetime = false, bool MovesParticles = false, bool Loops = false, float DepthBias = 0f);
}
