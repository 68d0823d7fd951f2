namespace ContentBuilder;

/// <summary>Reads the text files that define figures; content/figures/README.md documents the format.</summary>
internal sealed partial class FigureDefinitionReader(IReadOnlyList<SourceFile> library) : SourceLineReader(library)
{
    private readonly FigureDefinition figure = new();

    /// <summary>Reads the definition of a figure from its file.</summary>
    /// <param name="file">The file of the figure.</param>
    /// <param name="library">The files that figures can include.</param>
    /// <exception cref="Engine.DataFormatException">A line is invalid.</exception>
    public static FigureDefinition Read(SourceFile file, IReadOnlyList<SourceFile> library)
    {
        var reader = new FigureDefinitionReader(library);
        reader.ReadFile(file);
        return reader.figure.Nodes.Count > 0
            ? reader.figure
            : throw new Engine.DataFormatException(file.DisplayPath, 1, "a figure needs a \"part\"");
    }

    protected override void ReadLine(SourceLine line, string firstWord)
    {
        switch (firstWord)
        {
            case "use":
                IncludeFile(line);
                break;
            case "controller":
                figure.Controller = line.Word("the controller's path");
                break;
            case "color":
                figure.Colors[line.Word("the colour's name")] = line.Color("the colour");
                break;
            case "node":
                ReadNode(line);
                break;
            case "part":
                ReadPart(line);
                break;
            case "trail":
                FindNode(line).Trail = new FigureWeaponTrailDefinition(line.Vector("the position of the edge"), line.Color("the colour"));
                break;
            case "clear":
                FindNode(line).Parts.Clear();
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
                throw line.Error(
                    "a line must begin with one of: use, controller, color, node, part, trail, clear, still, clip, move, event");
        }
    }

    /// <summary>Reads a line that adds a node to the figure, or changes the position of an existing one.</summary>
    private void ReadNode(SourceLine line)
    {
        var name = line.Word("the node's name");
        var parent = line.TryConsume("in") ? FindNode(line) : null;
        var (localTransform, both) = ReadPlacement(line);
        Place(name, parent, localTransform);
        if (both)
            Place(TwinOf(name, line), parent is null ? null : figure.FindNode(TwinName(parent.Name)) ?? parent, localTransform.Mirrored);

        void Place(string node, FigureNode? within, LocalTransform where)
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
        var node = FindNode(line);
        var color = line.Color("a colour");
        var corners = FigureShapeReader.Read(line);
        var (localTransform, both) = ReadPlacement(line);
        corners = [.. corners.Select(localTransform.Apply)];
        node.Parts.Add(new FigureMeshPart(color, corners, line));
        if (!both)
            return;
        var twin = figure.FindNode(TwinName(node.Name)) ?? node;
        twin.Parts.Add(new FigureMeshPart(color,
            [.. corners.Chunk(3).SelectMany(t => new[] { t[0], t[2], t[1] }).Select(c => c with { X = -c.X })], line));
    }

    private static (LocalTransform Placement, bool Both) ReadPlacement(SourceLine line)
    {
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

    private FigureNode FindNode(SourceLine line)
    {
        var name = line.Word("the name of a node");
        return figure.FindNode(name) ?? throw line.Error($"there is no node \"{name}\"");
    }

    /// <summary>
    /// Returns the name of the same node on the other side of the body, such as "ArmL" for "ArmR". A name that does not end with "R" is
    /// returned unchanged.
    /// </summary>
    private static string TwinName(string name) => name.EndsWith('R') ? name[..^1] + "L" : name;

    private static string TwinOf(string name, SourceLine line) =>
        name.EndsWith('R')
            ? TwinName(name)
            : throw line.Error($"the node \"{name}\" has none on the other side: its name would have to end with \"R\"");
}
