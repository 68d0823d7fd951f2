namespace ContentBuilder;

/// <summary>Reads the text files that describe figures; content/figures/README.md tells their words.</summary>
internal sealed partial class FigureReader(IReadOnlyList<SourceFile> library) : LineReader(library)
{
    private readonly FigureSource figure = new();

    /// <param name="file">The figure's own file.</param>
    /// <param name="library">The files that figures may use.</param>
    /// <exception cref="Engine.DataException">A line cannot be understood.</exception>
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
                Still(line);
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
        var name = line.Word("the node's name");
        var parent = line.Takes("in") ? NodeOf(line) : null;
        var (placement, both) = ReadPlacement(line);
        Place(name, parent, placement);
        if (both)
            Place(TwinOf(name, line), parent is null ? null : figure.FindNode(TwinName(parent.Name)) ?? parent, placement.Mirrored);

        void Place(string node, FigureNode? within, Placement where)
        {
            var known = figure.FindNode(node);
            if (known is null)
                figure.Nodes.Add(known = new FigureNode(node, within));
            known.Parent = within ?? known.Parent;
            known.Placement = where;
        }
    }

    private void ReadPart(SourceLine line)
    {
        var node = NodeOf(line);
        var color = line.Word("a colour");
        var corners = ShapeReader.Read(line);
        var (placement, both) = ReadPlacement(line);
        corners = [.. corners.Select(placement.Apply)];
        node.Parts.Add(new FigurePart(color, corners, line));
        if (!both)
            return;
        var twin = figure.FindNode(TwinName(node.Name)) ?? node;
        twin.Parts.Add(new FigurePart(color,
            [.. corners.Chunk(3).SelectMany(t => new[] { t[0], t[2], t[1] }).Select(c => c with { X = -c.X })], line));
    }

    private static (Placement Placement, bool Both) ReadPlacement(SourceLine line)
    {
        var placement = Placement.None;
        while (true)
        {
            if (line.Takes("at"))
                placement = placement with { At = line.Vector("a position") };
            else if (line.Takes("turn"))
                placement = placement with { Turn = line.Vector("an angle") };
            else if (line.Takes("size"))
                placement = placement with { Size = line.Vector("a size") };
            else
                return (placement, line.Takes("both"));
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
