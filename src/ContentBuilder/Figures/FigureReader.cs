/*
 * Builds one FigureSource line by line, choosing what to do from the first word of each line.
 * Lines take effect in the order they are read: a node must exist before a part, a trail or a
 * child node can name it, and a later line can replace a colour, move a known node or empty its
 * parts. Each call that reads a word consumes it, so the order of the calls is the syntax of the
 * line.
 */
namespace ContentBuilder;

/// <summary>Reads the text files that describe figures; content/figures/README.md tells their words.</summary>
internal sealed partial class FigureReader(IReadOnlyList<SourceFile> library) : SourceLineReader(library)
{
    private readonly FigureSource figure = new();

    /// <param name="file">The figure's own file.</param>
    /// <param name="library">The files that figures may use.</param>
    /// <exception cref="Engine.DataFormatException">A line cannot be understood.</exception>
    public static FigureSource Read(SourceFile file, IReadOnlyList<SourceFile> library)
    {
        var reader = new FigureReader(library);
        reader.ReadFile(file);
        return reader.figure;
    }

    protected override void ReadLine(SourceLine line, string start)
    {
        switch (start)
        {
            case "use":
                Use(line);
                break;
            case "controller":
                figure.Controller = line.Word("the controller's path");
                break;
            case "color":
                // The index is evaluated before the right-hand side, so the name is read first and
                // then the colour. A repeated name replaces the earlier colour.
                figure.Colors[line.Word("the colour's name")] = line.Word("the colour");
                break;
            case "node":
                ReadNode(line);
                break;
            case "part":
                ReadPart(line);
                break;
            case "trail":
                NodeOf(line).Trail = new FigureTrail(line.Vector("its edge"), line.Word("its colour"));
                break;
            case "clear":
                NodeOf(line).Parts.Clear();
                break;
            case "still":
                RemoveTracks(line);
                break;
            case "clip":
                ReadClip(line);
                break;
            case "move":
                ReadTrack(line);
                break;
            case "event":
                ReadEvent(line);
                break;
            default:
                throw line.Error("a line begins with one of: use, controller, color, node, part, trail, clear, still, clip, move, event");
        }
    }

    /// <summary>A new node, or a change to how a known one stands.</summary>
    private void ReadNode(SourceLine line)
    {
        // With "both", a line for HandR in ArmR at x = 2 also places HandL at x = -2, in ArmL if
        // that node exists and otherwise in ArmR.
        var name = line.Word("the node's name");
        var parent = line.TryConsume("in") ? NodeOf(line) : null;
        var (localTransform, both) = ReadPlacement(line);
        Place(name, parent, localTransform);
        if (both)
            Place(TwinOf(name, line), parent is null ? null : figure.FindNode(TwinName(parent.Name)) ?? parent, localTransform.Mirrored);

        void Place(string node, FigureNode? within, LocalTransform where)
        {
            var known = figure.FindNode(node);
            if (known is null)
                figure.Nodes.Add(known = new FigureNode(node, within));
            // A known node keeps its parent when the line names none, but its placement is
            // replaced whole: a turn or size that the line leaves out goes back to none.
            known.Parent = within ?? known.Parent;
            known.Placement = where;
        }
    }

    private void ReadPart(SourceLine line)
    {
        var node = NodeOf(line);
        var color = line.Word("a colour");
        var corners = ShapeReader.Read(line);
        var (localTransform, both) = ReadPlacement(line);
        // The placement is worked into the corners here, so a part keeps only corners in the space
        // of its node.
        corners = [.. corners.Select(localTransform.Apply)];
        node.Parts.Add(new FigurePart(color, corners, line));
        if (!both)
            return;
        // A node without a twin, such as one in the middle of the body, gets the mirrored copy
        // itself.
        var twin = figure.FindNode(TwinName(node.Name)) ?? node;
        // Negating x turns each triangle inside out, so its last two corners are swapped to keep
        // it clockwise from outside.
        twin.Parts.Add(new FigurePart(color,
            [.. corners.Chunk(3).SelectMany(t => new[] { t[0], t[2], t[1] }).Select(c => c with { X = -c.X })], line));
    }

    private static (LocalTransform Placement, bool Both) ReadPlacement(SourceLine line)
    {
        // The words may come in any order, and a repeated one overrides the earlier; "both" is
        // tried only when none of them matches, so it must come last.
        var localTransform = LocalTransform.None;
        while (true)
        {
            if (line.TryConsume("at"))
                localTransform = localTransform with { At = line.Vector("a position") };
            else if (line.TryConsume("turn"))
                localTransform = localTransform with { Turn = line.Vector("an angle") };
            else if (line.TryConsume("size"))
                localTransform = localTransform with { Size = line.Vector("a size") };
            else
                return (localTransform, line.TryConsume("both"));
        }
    }

    private FigureNode NodeOf(SourceLine line)
    {
        var name = line.Word("a node");
        return figure.FindNode(name) ?? throw line.Error($"there is no node \"{name}\"");
    }

    /// <summary>Nodes of the right side end with "R" and have a twin that ends with "L".</summary>
    private static string TwinName(string name) => name.EndsWith('R') ? name[..^1] + "L" : name;

    private static string TwinOf(string name, SourceLine line) =>
        name.EndsWith('R')
            ? TwinName(name)
            : throw line.Error($"only a node whose name ends with \"R\" has one on the other side, not \"{name}\"");
}
