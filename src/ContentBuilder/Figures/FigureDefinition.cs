using System.Numerics;

namespace ContentBuilder;

/// <summary>The definition of a figure: coloured shapes on a tree of nodes, and clips that move the nodes.</summary>
internal sealed class FigureDefinition
{
    private const string TeamColor = "team";

    /// <summary>The value of each named colour: another name, "#rrggbb", or "team#rrggbb" for a shade of the team colour.</summary>
    public Dictionary<string, string> Colors { get; } = [];

    public List<FigureNode> Nodes { get; } = [];

    public List<FigureAnimationClip> Clips { get; } = [];

    /// <summary>Path of the model's animator controller; empty for none.</summary>
    public string Controller { get; set; } = "";

    public FigureNode? FindNode(string name) => Nodes.Find(n => n.Name == name);

    /// <summary>Returns the colour of a part, with its name resolved, and whether it is a shade of the team colour.</summary>
    /// <exception cref="Engine.DataFileFormatException">The colour's name is not defined.</exception>
    public (Engine.Color Color, bool IsTeam) ColorOf(FigureMeshPart part)
    {
        var value = part.Color;
        for (var steps = 0; !value.Contains('#'); steps++)
            if (!Colors.TryGetValue(value, out value!) || steps == 10)
                throw part.Source.Error($"there is no colour \"{part.Color}\"");
        var isTeam = value.StartsWith(TeamColor);
        return (Engine.Color.Parse(isTeam ? value[TeamColor.Length..] : value), isTeam);
    }
}

/// <param name="name">
/// Unique in the figure. The model uses only the part after the last "/", so that two of its nodes can have the same name.
/// </param>
/// <param name="parent">The parent node, or null for a root.</param>
internal sealed class FigureNode(string name, FigureNode? parent)
{
    public string Name { get; } = name;

    public string ShortName => Name[(Name.LastIndexOf('/') + 1)..];

    public FigureNode? Parent { get; set; } = parent;

    /// <summary>The number of the node's ancestors; 0 for a root.</summary>
    public int Depth => Parent is null ? 0 : Parent.Depth + 1;

    public FigurePartTransform Placement { get; set; } = FigurePartTransform.None;

    public List<FigureMeshPart> Parts { get; } = [];

    public FigureWeaponTrailDefinition? Trail { get; set; }
}

/// <summary>
/// The trail of a weapon: the area through which the line from a node to <paramref name="Edge"/> moves. It is visible when the soldier's
/// class enables it.
/// </summary>
internal sealed record FigureWeaponTrailDefinition(Vector3 Edge, string Color);

/// <summary>A shape on a node, made of triangles. They are visible from the side on which their corners run clockwise.</summary>
/// <param name="HasUniformBrightness">
/// Whether the shape has the same brightness everywhere. Others are darker towards their lower end.
/// </param>
internal sealed record FigureMeshPart(string Color, Vector3[] Corners, SourceLineTokenizer Source, bool HasUniformBrightness = false);

/// <summary>Position, rotation in degrees and size of a node or a shape.</summary>
internal sealed record FigurePartTransform(Vector3 At, Vector3 Turn, Vector3 Size)
{
    public static FigurePartTransform None { get; } = new(Vector3.Zero, Vector3.Zero, Vector3.One);

    public Quaternion Rotation => Engine.RotationMath.FromEuler(Turn);

    /// <summary>This transform, mirrored in x to the other side of the body.</summary>
    public FigurePartTransform Mirrored => new(At with { X = -At.X }, new Vector3(Turn.X, -Turn.Y, -Turn.Z), Size);

    public Vector3 Apply(Vector3 point) => At + Vector3.Transform(point * Size, Rotation);
}
