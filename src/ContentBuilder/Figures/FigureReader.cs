using System.Numerics;
using System.Text;

namespace ContentBuilder;

/// <summary>Reads the text files that describe figures; content/figures/README.md tells their words.</summary>
internal sealed class FigureReader
{
    private readonly IReadOnlyList<SourceFile> library;
    private readonly FigureSource figure = new();
    private FigureClip? clip;

    private FigureReader(IReadOnlyList<SourceFile> library) => this.library = library;

    /// <param name="file">The figure's own file.</param>
    /// <param name="library">The files that figures may use.</param>
    /// <exception cref="Engine.DataException">A line cannot be understood.</exception>
    public static FigureSource Read(SourceFile file, IReadOnlyList<SourceFile> library)
    {
        var reader = new FigureReader(library);
        reader.ReadFile(file);
        return reader.figure;
    }

    private void ReadFile(SourceFile file)
    {
        foreach (var line in SourceLine.ReadAll(file.Place, Encoding.UTF8.GetString(file.Read())))
        {
            ReadLine(line);
            line.End();
        }
    }

    private void ReadLine(SourceLine line)
    {
        switch (line.Word("a word"))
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
                throw line.Error("a line begins with one of: use, controller, color, node, part, clear, still, clip, move, event");
        }
    }

    private void Use(SourceLine line)
    {
        var name = line.Word("the name of a file");
        var used = library.FirstOrDefault(f => f.Name == name) ?? throw line.Error($"there is no part file \"{name}\"");
        ReadFile(used);
    }

    /// <summary>Takes nodes out of all clips so far.</summary>
    private void Still(SourceLine line)
    {
        while (!line.IsAtEnd)
        {
            var name = NodeOf(line).Name;
            foreach (var moving in figure.Clips)
                foreach (var movement in Enum.GetValues<Movement>())
                    moving.Tracks.Remove((name, movement));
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
        var corners = ReadShape(line);
        var (placement, both) = ReadPlacement(line);
        corners = [.. corners.Select(placement.Apply)];
        node.Parts.Add(new FigurePart(color, corners, line));
        if (!both)
            return;
        var twin = figure.FindNode(TwinName(node.Name)) ?? node;
        twin.Parts.Add(new FigurePart(color, [.. corners.Chunk(3).SelectMany(t => new[] { t[0], t[2], t[1] }).Select(c => c with { X = -c.X })], line));
    }

    private static Vector3[] ReadShape(SourceLine line)
    {
        switch (line.Word("a shape"))
        {
            case "box":
                var size = line.Vector("a size");
                return line.HasNumber ? Shapes.Box(size.X, size.Y, size.Z, line.Number("the upper width"), line.Number("the upper depth"))
                    : Shapes.Box(size.X, size.Y, size.Z, size.X, size.Z);
            case "ball":
                return Shapes.Ball((int)line.Number("the number of sides"), line.Number("the radius"));
            case "lathe":
                var isOpen = line.Takes("open");
                return Shapes.Lathe((int)line.Number("the number of sides"), Rows(2, "radius and height").Select(p => (p[0], p[1])), isOpen);
            case "tube":
                isOpen = line.Takes("open");
                var sides = (int)line.Number("the number of sides");
                return Shapes.Tube(sides, [.. Rows(4, "a point and a radius").Select(p => (new Vector3(p[0], p[1], p[2]), p[3]))], isOpen);
            case "plate":
                return Shapes.Plate(line.Number("the thickness"), [.. Rows(2, "x and y").Select(p => new Vector2(p[0], p[1]))]);
            case "blade":
                return Shapes.Blade(line.Number("the thickness"), [.. Rows(2, "x and y").Select(p => new Vector2(p[0], p[1]))]);
            case "sheet":
                return Shapes.Sheet([.. Rows(2, "x and y").Select(p => new Vector2(p[0], p[1]))]);
            default:
                throw line.Error("a shape is one of: box, ball, lathe, tube, plate, blade, sheet");
        }

        List<float[]> Rows(int count, string meaning)
        {
            var rows = line.Groups(count, meaning);
            return rows.Count >= 2 ? rows : throw line.Error($"at least two times {meaning} are expected");
        }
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

    private void ReadClip(SourceLine line)
    {
        var name = line.Word("the clip's name");
        clip = figure.Clips.Find(c => c.Name == name);
        if (clip is null)
            figure.Clips.Add(clip = new FigureClip(name));
        if (line.Takes("like"))
            CopyClip(line, clip);
        if (line.HasNumber)
            clip.Length = line.Number("a length in seconds");
        if (clip.Length <= 0f)
            throw line.Error($"the clip \"{name}\" needs a length in seconds");
    }

    private void CopyClip(SourceLine line, FigureClip target)
    {
        var name = line.Word("the name of a clip");
        var model = figure.Clips.Find(c => c.Name == name) ?? throw line.Error($"there is no clip \"{name}\"");
        target.Length = model.Length;
        target.Events.AddRange(model.Events);
        foreach (var (key, track) in model.Tracks)
            target.Tracks[key] = track;
    }

    /// <summary>"move ArmR turn 0 -20 0 0  50 30 0 0 opposite": times in percent of the clip, each with three numbers.</summary>
    private void ReadTrack(SourceLine line)
    {
        var current = clip ?? throw line.Error("a clip must begin before something can move");
        var node = NodeOf(line).Name;
        var movement = line.Takes("turn") ? Movement.Turn
            : line.Takes("at") ? Movement.At
            : line.Takes("size") ? Movement.Size : throw line.Error("a node can move by: turn, at, size");
        var keys = line.Groups(4, "a time and three numbers");
        if (keys.Count == 0)
            throw line.Error("a time and three numbers are expected");
        var curve = new Curve(keys.Select(k => (k[0] / 100f, new Vector3(k[1], k[2], k[3]))));
        current.Tracks[(node, movement)] = curve;
        var isOpposite = line.Takes("opposite");
        if (isOpposite || line.Takes("both"))
            current.Tracks[(TwinOf(node, line), movement)] = (isOpposite ? curve.Shifted(0.5f) : curve).Select(v => Mirror(v, movement));
    }

    private void ReadEvent(SourceLine line)
    {
        var current = clip ?? throw line.Error("a clip must begin before it can have events");
        var (at, function) = (line.Number("a time in percent"), line.Word("the name of the method to call"));
        string? text = null;
        var (whole, broken) = (0, 0f);
        while (!line.IsAtEnd)
        {
            if (line.Takes("int"))
                whole = (int)line.Number("a whole number");
            else if (line.Takes("float"))
                broken = line.Number("a number");
            else if (line.Takes("text"))
                text = line.Word("a text");
            else
                break;
        }
        current.Events.Add(new FigureEvent(at / 100f, function, text, whole, broken));
    }

    private FigureNode NodeOf(SourceLine line)
    {
        var name = line.Word("a node");
        return figure.FindNode(name) ?? throw line.Error($"there is no node \"{name}\"");
    }

    private static Vector3 Mirror(Vector3 value, Movement movement) => movement switch
    {
        Movement.Turn => new Vector3(value.X, -value.Y, -value.Z),
        Movement.At => value with { X = -value.X },
        _ => value,
    };

    /// <summary>Nodes of the right side end with "R" and have a twin that ends with "L".</summary>
    private static string TwinName(string name) => name.EndsWith('R') ? name[..^1] + "L" : name;

    private static string TwinOf(string name, SourceLine line) =>
        name.EndsWith('R') ? TwinName(name) : throw line.Error($"only a node whose name ends with \"R\" has one on the other side, not \"{name}\"");
}
