using System.Numerics;

namespace ContentBuilder;

/// <summary>A figure as its files describe it: coloured shapes on a tree of nodes, and clips that move the nodes.</summary>
internal sealed class FigureSource
{
    private const string TeamColor = "team";

    /// <summary>What each colour name stands for: another name, "#rrggbb", or "team#rrggbb" for a shade of the team colour.</summary>
    public Dictionary<string, string> Colors { get; } = [];

    public List<FigureNode> Nodes { get; } = [];

    public List<FigureClip> Clips { get; } = [];

    /// <summary>Path of the animator controller that the finished model names; empty for none.</summary>
    public string Controller { get; set; } = "";

    public FigureNode? FindNode(string name) => Nodes.Find(n => n.Name == name);

    /// <summary>Follows the names until a colour is reached.</summary>
    /// <exception cref="Engine.DataFormatException">The colour is not known.</exception>
    public (Engine.Color Color, bool IsTeam) ColorOf(FigurePart part)
    {
        var value = part.Color;
        for (var steps = 0; !value.Contains('#'); steps++)
            if (!Colors.TryGetValue(value, out value!) || steps == 10)
                throw part.Source.Error($"there is no colour \"{part.Color}\"");
        var isTeam = value.StartsWith(TeamColor);
        return (Engine.Color.Parse(isTeam ? value[TeamColor.Length..] : value), isTeam);
    }
}

/// <param name="name">Unique in the figure. Where two nodes must be called the same, something before a "/" tells them apart.</param>
/// <param name="parent">The node it stands on.</param>
internal sealed class FigureNode(string name, FigureNode? parent)
{
    public string Name { get; } = name;

    public string ShortName => Name[(Name.LastIndexOf('/') + 1)..];

    public FigureNode? Parent { get; set; } = parent;

    /// <summary>How many nodes stand above this one.</summary>
    public int Depth => Parent is null ? 0 : Parent.Depth + 1;

    public LocalTransform Placement { get; set; } = LocalTransform.None;

    public List<FigurePart> Parts { get; } = [];

    public FigureTrail? Trail { get; set; }
}

/// <summary>
/// The band that the line from a node to <paramref name="Edge"/> draws through the air, when the soldier's kind shows it.
/// </summary>
internal sealed record FigureTrail(Vector3 Edge, string Color);

/// <summary>A shape on a node. Its triangles are seen from where their corners run clockwise.</summary>
/// <param name="IsEven">Not darker towards its lower end.</param>
internal sealed record FigurePart(string Color, Vector3[] Corners, SourceLine Source, bool IsEven = false);

/// <summary>Position, turn in degrees and size of a node or a shape.</summary>
internal sealed record LocalTransform(Vector3 At, Vector3 Turn, Vector3 Size)
{
    public static LocalTransform None { get; } = new(Vector3.Zero, Vector3.Zero, Vector3.One);

    public Quaternion Rotation => Engine.EulerRotation.FromEuler(Turn);

    /// <summary>The same on the other side of the body.</summary>
    public LocalTransform Mirrored => new(At with { X = -At.X }, new Vector3(Turn.X, -Turn.Y, -Turn.Z), Size);

    public Vector3 Apply(Vector3 point) => At + Vector3.Transform(point * Size, Rotation);
}
