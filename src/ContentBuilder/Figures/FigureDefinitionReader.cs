using Engine;

namespace ContentBuilder;

/// <summary>Reads the text files that define figures; content/figures/README.md documents the format.</summary>
internal sealed partial class FigureDefinitionReader(IReadOnlyList<SourceFile> library) : LineBasedSourceReader(library)
{
    private readonly FigureDefinition figure = new();

    /// <summary>Reads the definition of a figure from its file.</summary>
    /// <param name="file">The file of the figure.</param>
    /// <param name="library">The files that figures can include.</param>
    /// <exception cref="DataFileFormatException">A line is invalid, or the figure has no part.</exception>
    public static FigureDefinition Read(SourceFile file, IReadOnlyList<SourceFile> library)
    {
        var reader = new FigureDefinitionReader(library);
        reader.ReadFile(file);
        return reader.figure.Nodes.Count > 0
            ? reader.figure
            : throw new DataFileFormatException(file.DisplayPath, 1, "a figure needs a \"part\"");
    }

    protected override void ReadLine(SourceLineTokenizer tokenizer, string firstWord)
    {
        switch (firstWord)
        {
            case "use":
                IncludeFile(tokenizer);
                break;
            case "controller":
                figure.Controller = tokenizer.Word("the controller's path");
                break;
            case "color":
                figure.Colors[tokenizer.Word("the colour's name")] = tokenizer.Color("the colour");
                break;
            case "node":
                ReadNode(tokenizer);
                break;
            case "part":
                ReadPart(tokenizer);
                break;
            case "trail":
                FindNode(tokenizer).Trail =
                    new FigureWeaponTrailDefinition(tokenizer.Vector("the position of the edge"), tokenizer.Color("the colour"));
                break;
            case "clear":
                FindNode(tokenizer).Parts.Clear();
                break;
            case "still":
                RemoveTracks(tokenizer);
                break;
            case "clip":
                ReadClip(tokenizer);
                break;
            case "move":
                ReadTrack(tokenizer);
                break;
            case "event":
                ReadEvent(tokenizer);
                break;
            default:
                throw tokenizer.Error(
                    "a line must begin with one of: use, controller, color, node, part, trail, clear, still, clip, move, event");
        }
    }

    /// <summary>
    /// Reads a line that adds a node to the figure, or changes the position, rotation and size of an existing one. With "both" at its end,
    /// the node on the other side of the body gets the same, mirrored.
    /// </summary>
    private void ReadNode(SourceLineTokenizer tokenizer)
    {
        var name = tokenizer.Word("the node's name");
        var parent = tokenizer.TryConsume("in") ? FindNode(tokenizer) : null;
        var (placement, both) = ReadPlacement(tokenizer);
        Place(name, parent, placement);
        if (both)
        {
            var twinParent = parent is null ? null : figure.FindNode(TwinName(parent.Name)) ?? parent;
            Place(TwinOf(name, tokenizer), twinParent, placement.Mirrored);
        }

        void Place(string node, FigureNode? within, FigurePartTransform transform)
        {
            var known = figure.FindNode(node);
            if (known is null)
                figure.Nodes.Add(known = new FigureNode(node, within));
            known.Parent = within ?? known.Parent;
            known.Placement = transform;
        }
    }

    private void ReadPart(SourceLineTokenizer tokenizer)
    {
        var node = FindNode(tokenizer);
        var color = tokenizer.Color("a colour");
        var corners = FigureShapeParser.Parse(tokenizer);
        var (placement, both) = ReadPlacement(tokenizer);
        corners = [.. corners.Select(placement.Apply)];
        node.Parts.Add(new FigureMeshPart(color, corners, tokenizer));
        if (!both)
            return;
        var twin = figure.FindNode(TwinName(node.Name)) ?? node;
        twin.Parts.Add(new FigureMeshPart(color,
            [.. corners.Chunk(3).SelectMany(t => new[] { t[0], t[2], t[1] }).Select(c => c with { X = -c.X })], tokenizer));
    }

    private static (FigurePartTransform Placement, bool Both) ReadPlacement(SourceLineTokenizer tokenizer)
    {
        var placement = FigurePartTransform.None;
        while (true)
        {
            if (tokenizer.TryConsume("at"))
                placement = placement with { At = tokenizer.Vector("a position") };
            else if (tokenizer.TryConsume("turn"))
                placement = placement with { Turn = tokenizer.Vector("an angle") };
            else if (tokenizer.TryConsume("size"))
                placement = placement with { Size = tokenizer.Vector("a size") };
            else
                return (placement, tokenizer.TryConsume("both"));
        }
    }

    private FigureNode FindNode(SourceLineTokenizer tokenizer)
    {
        var name = tokenizer.Word("the name of a node");
        return figure.FindNode(name) ?? throw tokenizer.Error($"there is no node \"{name}\"");
    }

    /// <summary>
    /// Returns the name of the same node on the other side of the body, such as "ArmL" for "ArmR". A name that does not end with "R" is
    /// returned unchanged.
    /// </summary>
    private static string TwinName(string name) => name.EndsWith('R') ? name[..^1] + "L" : name;

    private static string TwinOf(string name, SourceLineTokenizer tokenizer) =>
        name.EndsWith('R')
            ? TwinName(name)
            : throw tokenizer.Error($"the node \"{name}\" has none on the other side: its name would have to end with \"R\"");
}
