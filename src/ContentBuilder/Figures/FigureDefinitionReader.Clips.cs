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

    private void ReadClip(SourceLineTokenizer tokenizer)
    {
        var name = tokenizer.Word("the clip's name");
        clip = figure.Clips.Find(c => c.Name == name);
        if (clip is null)
            figure.Clips.Add(clip = new FigureAnimationClip(name));
        if (tokenizer.TryConsume("like"))
            CopyClip(tokenizer, clip);
        if (tokenizer.HasNumber)
            clip.Length = tokenizer.Number("a length in seconds");
        if (clip.Length <= 0f)
            throw tokenizer.Error($"the clip \"{name}\" needs a length in seconds");
    }

    private void CopyClip(SourceLineTokenizer tokenizer, FigureAnimationClip target)
    {
        var name = tokenizer.Word("the name of a clip");
        var model = figure.Clips.Find(c => c.Name == name) ?? throw tokenizer.Error($"there is no clip \"{name}\"");
        target.Length = model.Length;
        target.Events.AddRange(model.Events);
        foreach (var (key, track) in model.Tracks)
            target.Tracks[key] = track;
    }

    /// <summary>
    /// Reads how a clip turns, moves or scales a node, such as "move ArmR turn 0 -20 0 0 50 30 0 0 opposite": keys of a time, in percent of
    /// the clip, and three numbers. With "both", the node on the other side of the body mirrors this at the same time, and with "opposite"
    /// half a clip later.
    /// </summary>
    private void ReadTrack(SourceLineTokenizer tokenizer)
    {
        var current = clip ?? throw tokenizer.Error("a \"clip\" line must come before \"move\"");
        var node = FindNode(tokenizer).Name;
        var animatedProperty = tokenizer.TryConsume("turn") ? AnimatedProperty.Turn
            : tokenizer.TryConsume("at") ? AnimatedProperty.At
            : tokenizer.TryConsume("size") ? AnimatedProperty.Size
            : throw tokenizer.Error("the node must be followed by one of: turn, at, size");
        var keys = tokenizer.NumberGroups(4, "a time and three numbers");
        if (keys.Count == 0)
            throw tokenizer.Error("expected a time and three numbers");
        if (keys.Exists(key => key[0] is < 0f or > 100f))
            throw tokenizer.Error("times are given in percent of the clip, from 0 to 100");
        var curve = new AnimationTrackCurve(keys.Select(k => (k[0] / 100f, new Vector3(k[1], k[2], k[3]))));
        current.Tracks[(node, animatedProperty)] = curve;
        var isOpposite = tokenizer.TryConsume("opposite");
        if (isOpposite || tokenizer.TryConsume("both"))
            current.Tracks[(TwinOf(node, tokenizer), animatedProperty)] = (isOpposite ? curve.Delay(0.5f) : curve)
                .Select(v => Mirror(v, animatedProperty));
    }

    private void ReadEvent(SourceLineTokenizer tokenizer)
    {
        var current = clip ?? throw tokenizer.Error("a \"clip\" line must come before \"event\"");
        var (at, function) = (tokenizer.Number("a time in percent"), tokenizer.Word("the name of the method to call"));
        if (!EventMethods.Value.Contains(function))
            throw tokenizer.Error($"no component has a method \"{function}\"");
        string? text = null;
        var (integer, number) = (0, 0f);
        while (!tokenizer.IsAtEnd)
        {
            if (tokenizer.TryConsume("int"))
                integer = (int)tokenizer.Number("a whole number");
            else if (tokenizer.TryConsume("float"))
                number = tokenizer.Number("a number");
            else if (tokenizer.TryConsume("text"))
                text = tokenizer.Word("a text");
            else
                break;
        }
        current.Events.Add(new FigureAnimationEvent(at / 100f, function, text, integer, number));
    }

    /// <summary>Reads names of nodes, and removes the movements of these nodes from all clips that have been defined so far.</summary>
    private void RemoveTracks(SourceLineTokenizer tokenizer)
    {
        while (!tokenizer.IsAtEnd)
        {
            var name = FindNode(tokenizer).Name;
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
