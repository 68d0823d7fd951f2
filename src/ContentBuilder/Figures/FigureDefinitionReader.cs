namespace ContentBuilder;

/// <summary>Reads the text files that define figures; content/figures/README.md documents the format.</summary>
internal sealed partial class FigureDefinitionReader(IReadOnlyList<SourceFile> library) : LineBasedSourceReader(library)
{
    private readonly FigureDefinition figure = new();

    /// <summary>Reads the definition of a figure from its file.</summary>
    /// <param name="file">The file of the figure.</param>
    /// <param name="library">The files that figures can include.</param>
    /// <exception cref="Engine.DataFileFormatException">A line is invalid.</exception>
    public static FigureDefinition Read(SourceFile file, IReadOnlyList<SourceFile> library)
    {
        var reader = new FigureDefinitionReader(library);
        reader.ReadFile(file);
        return reader.figure.Nodes.Count > 0
            ? reader.figure
            : throw new Engine.DataFileFormatException(file.DisplayPath, 1, "a figure needs a \"part\"");
    }

    protected override void ReadLine(SourceLineParser parser, string firstWord)
    {
        switch (firstWord)
        {
            case "use":
                IncludeFile(parser);
                break;
            case "controller":
                figure.Controller = parser.Word("the controller's path");
                break;
            case "color":
                figure.Colors[parser.Word("the colour's name")] = parser.Color("the colour");
                break;
            case "node":
                ReadNode(parser);
                break;
            case "part":
                ReadPart(parser);
                break;
            case "trail":
                FindNode(parser).Trail =
                    new FigureWeaponTrailDefinition(parser.Vector("the position of the edge"), parser.Color("the colour"));
                break;
            case "clear":
                FindNode(parser).Parts.Clear();
                break;
            case "still":
                RemoveTracks(parser);
                break;
            case "clip":
                ReadClip(parser);
                break;
            case "move":
                ReadTrack(parser);
                break;
            case "event":
                ReadEvent(parser);
                break;
            default:
                throw parser.Error(
                    "a line must begin with one of: use, controller, color, node, part, trail, clear, still, clip, move, event");
        }
    }

    /// <summary>Reads a line that adds a node to the figure, or changes the position of an existing one.</summary>
    private void ReadNode(SourceLineParser parser)
    {
        var name = parser.Word("the node's name");
        var parent = parser.TryConsume("in") ? FindNode(parser) : null;
        var (localTransform, both) = ReadPlacement(parser);
        Place(name, parent, localTransform);
        if (both)
            Place(TwinOf(name, parser), parent is null ? null : figure.FindNode(TwinName(parent.Name)) ?? parent, localTransform.Mirrored);

        void Place(string node, FigureNode? within, ShapeTransform where)
        {
            var known = figure.FindNode(node);
            if (known is null)
                figure.Nodes.Add(known = new FigureNode(node, within));
            known.Parent = within ?? known.Parent;
            known.Placement = where;
        }
    }

    private void ReadPart(SourceLineParser parser)
    {
        var node = FindNode(parser);
        var color = parser.Color("a colour");
        var corners = FigureShapeParser.Read(parser);
        var (localTransform, both) = ReadPlacement(parser);
        corners = [.. corners.Select(localTransform.Apply)];
        node.Parts.Add(new FigureMeshPart(color, corners, parser));
        if (!both)
            return;
        var twin = figure.FindNode(TwinName(node.Name)) ?? node;
        twin.Parts.Add(new FigureMeshPart(color,
            [.. corners.Chunk(3).SelectMany(t => new[] { t[0], t[2], t[1] }).Select(c => c with { X = -c.X })], parser));
    }

    private static (ShapeTransform Placement, bool Both) ReadPlacement(SourceLineParser parser)
    {
        var localTransform = ShapeTransform.None;
        while (true)
        {
            if (parser.TryConsume("at"))
                localTransform = localTransform with { At = parser.Vector("a position") };
            else if (parser.TryConsume("turn"))
                localTransform = localTransform with { Turn = parser.Vector("an angle") };
            else if (parser.TryConsume("size"))
                localTransform = localTransform with { Size = parser.Vector("a size") };
            else
                return (localTransform, parser.TryConsume("both"));
        }
    }

    private FigureNode FindNode(SourceLineParser parser)
    {
        var name = parser.Word("the name of a node");
        return figure.FindNode(name) ?? throw parser.Error($"there is no node \"{name}\"");
    }

    /// <summary>
    /// Returns the name of the same node on the other side of the body, such as "ArmL" for "ArmR". A name that does not end with "R" is
    /// returned unchanged.
    /// </summary>
    private static string TwinName(string name) => name.EndsWith('R') ? name[..^1] + "L" : name;

    private static string TwinOf(string name, SourceLineParser parser) =>
        name.EndsWith('R')
            ? TwinName(name)
            : throw parser.Error($"the node \"{name}\" has none on the other side: its name would have to end with \"R\"");
}
