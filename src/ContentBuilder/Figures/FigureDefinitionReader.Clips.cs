using System.Numerics;
using System.Reflection;
using Engine;
using GameHost;

namespace ContentBuilder;

internal sealed partial class FigureDefinitionReader
{
    /// <summary>The names of all public methods of components. These are the methods that the events of a clip can call.</summary>
    private static readonly Lazy<HashSet<string>> EventMethods = new(() =>
    [
        .. from assembly in new[] { typeof(Component).Assembly, typeof(CUnit).Assembly }
           from type in assembly.GetTypes()
           where type.IsSubclassOf(typeof(Component))
           from method in type.GetMethods(BindingFlags.Public | BindingFlags.Instance)
           select method.Name,
    ]);

    private FigureAnimationClip? clip;

    private void ReadClip(SourceLineParser parser)
    {
        var name = parser.Word("the clip's name");
        clip = figure.Clips.Find(c => c.Name == name);
        if (clip is null)
            figure.Clips.Add(clip = new FigureAnimationClip(name));
        if (parser.TryConsume("like"))
            CopyClip(parser, clip);
        if (parser.HasNumber)
            clip.Length = parser.Number("a length in seconds");
        if (clip.Length <= 0f)
            throw parser.Error($"the clip \"{name}\" needs a length in seconds");
    }

    private void CopyClip(SourceLineParser parser, FigureAnimationClip target)
    {
        var name = parser.Word("the name of a clip");
        var model = figure.Clips.Find(c => c.Name == name) ?? throw parser.Error($"there is no clip \"{name}\"");
        target.Length = model.Length;
        target.Events.AddRange(model.Events);
        foreach (var (key, track) in model.Tracks)
            target.Tracks[key] = track;
    }

    /// <summary>
    /// Reads how a clip moves a node, such as "move ArmR turn 0 -20 0 0 50 30 0 0 opposite": keys of a time, in percent of the clip, and
    /// three numbers. With "opposite", the node on the other side of the body moves the same way half a clip later.
    /// </summary>
    private void ReadTrack(SourceLineParser parser)
    {
        var current = clip ?? throw parser.Error("a \"clip\" line must come before \"move\"");
        var node = FindNode(parser).Name;
        var animatedProperty = parser.TryConsume("turn") ? AnimatedProperty.Turn
            : parser.TryConsume("at") ? AnimatedProperty.At
            : parser.TryConsume("size") ? AnimatedProperty.Size
            : throw parser.Error("the node must be followed by one of: turn, at, size");
        var keys = parser.NumberGroups(4, "a time and three numbers");
        if (keys.Count == 0)
            throw parser.Error("expected a time and three numbers");
        if (keys.Exists(key => key[0] is < 0f or > 100f))
            throw parser.Error("times are given in percent of the clip, from 0 to 100");
        var curve = new AnimationTrackCurve(keys.Select(k => (k[0] / 100f, new Vector3(k[1], k[2], k[3]))));
        current.Tracks[(node, animatedProperty)] = curve;
        var isOpposite = parser.TryConsume("opposite");
        if (isOpposite || parser.TryConsume("both"))
            current.Tracks[(TwinOf(node, parser), animatedProperty)] = (isOpposite ? curve.Delay(0.5f) : curve)
                .Select(v => Mirror(v, animatedProperty));
    }

    private void ReadEvent(SourceLineParser parser)
    {
        var current = clip ?? throw parser.Error("a \"clip\" line must come before \"event\"");
        var (at, function) = (parser.Number("a time in percent"), parser.Word("the name of the method to call"));
        if (!EventMethods.Value.Contains(function))
            throw parser.Error($"no component has a method \"{function}\"");
        string? text = null;
        var (integer, number) = (0, 0f);
        while (!parser.IsAtEnd)
        {
            if (parser.TryConsume("int"))
                integer = (int)parser.Number("a whole number");
            else if (parser.TryConsume("float"))
                number = parser.Number("a number");
            else if (parser.TryConsume("text"))
                text = parser.Word("a text");
            else
                break;
        }
        current.Events.Add(new FigureAnimationEvent(at / 100f, function, text, integer, number));
    }

    /// <summary>Reads names of nodes, and removes the movements of these nodes from all clips that have been defined so far.</summary>
    private void RemoveTracks(SourceLineParser parser)
    {
        while (!parser.IsAtEnd)
        {
            var name = FindNode(parser).Name;
            foreach (var moving in figure.Clips)
                foreach (var animatedProperty in Enum.GetValues<AnimatedProperty>())
                    moving.Tracks.Remove((name, animatedProperty));
        }
    }

    private static Vector3 Mirror(Vector3 value, AnimatedProperty animatedProperty) => animatedProperty switch
    {
        AnimatedProperty.Turn => new Vector3(value.X, -value.Y, -value.Z),
        AnimatedProperty.At => value with { X = -value.X },
        _ => value,
    };
}
