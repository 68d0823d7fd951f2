/*
 * Reads the lines that define a figure's clips, with their movements and events. ReadClip selects
 * the current clip, and ReadTrack and ReadEvent add to it, so they fail until a clip has begun.
 * RemoveTracks ignores the current clip and works on all clips read so far.
 */
using System.Numerics;

namespace ContentBuilder;

internal sealed partial class FigureReader
{
    private FigureClip? clip;

    private void ReadClip(SourceLine line)
    {
        var name = line.Word("the clip's name");
        // A known name reopens its clip, which keeps its length, tracks and events and can be
        // extended.
        clip = figure.Clips.Find(c => c.Name == name);
        if (clip is null)
            figure.Clips.Add(clip = new FigureClip(name));
        if (line.TryConsume("like"))
            CopyClip(line, clip);
        // Read after "like", so that a number here overrides the copied length. Without one, a
        // copied or reopened clip keeps the length it has.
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
        // Events are appended to those the target has, while a copied track replaces the target's
        // track for the same node and property.
        target.Events.AddRange(model.Events);
        foreach (var (key, track) in model.Tracks)
            target.Tracks[key] = track;
    }

    /// <summary>"move ArmR turn 0 -20 0 0  50 30 0 0 opposite": times in percent of the clip, each with three numbers.</summary>
    private void ReadTrack(SourceLine line)
    {
        var current = clip ?? throw line.Error("a clip must begin before something can move");
        var node = NodeOf(line).Name;
        var animatedProperty = line.TryConsume("turn") ? AnimatedProperty.Turn
            : line.TryConsume("at") ? AnimatedProperty.At
            : line.TryConsume("size") ? AnimatedProperty.Size : throw line.Error("a node can move by: turn, at, size");
        var keys = line.Groups(4, "a time and three numbers");
        if (keys.Count == 0)
            throw line.Error("a time and three numbers are expected");
        // "50 30 0 0" becomes the value (30, 0, 0) at 0.5 of the clip.
        var curve = new AnimationCurve(keys.Select(k => (k[0] / 100f, new Vector3(k[1], k[2], k[3]))));
        // A second line for the same node and property replaces the whole earlier curve, and
        // leaves clips that copied it unchanged.
        current.Tracks[(node, animatedProperty)] = curve;
        var isOpposite = line.TryConsume("opposite");
        if (isOpposite || line.TryConsume("both"))
            current.Tracks[(TwinOf(node, line), animatedProperty)] = (isOpposite ? curve.Shift(0.5f) : curve)
                .Select(v => Mirror(v, animatedProperty));
    }

    private void ReadEvent(SourceLine line)
    {
        var current = clip ?? throw line.Error("a clip must begin before it can have events");
        var (at, function) = (line.Number("a time in percent"), line.Word("the name of the method to call"));
        string? text = null;
        var (whole, broken) = (0, 0f);
        // The options can come in any order, and the last of a repeated one counts. Another word
        // ends the loop without being consumed.
        while (!line.IsAtEnd)
        {
            // The cast drops decimals, so 2.7 becomes 2.
            if (line.TryConsume("int"))
                whole = (int)line.Number("a whole number");
            else if (line.TryConsume("float"))
                broken = line.Number("a number");
            else if (line.TryConsume("text"))
                text = line.Word("a text");
            else
                break;
        }
        current.Events.Add(new FigureEvent(at / 100f, function, text, whole, broken));
    }

    /// <summary>Takes nodes out of all clips so far.</summary>
    private void RemoveTracks(SourceLine line)
    {
        while (!line.IsAtEnd)
        {
            var name = NodeOf(line).Name;
            // Clips that begin later are not affected, but one made with "like" copies only the
            // tracks that are left.
            foreach (var moving in figure.Clips)
                foreach (var animatedProperty in Enum.GetValues<AnimatedProperty>())
                    moving.Tracks.Remove((name, animatedProperty));
        }
    }

    /// <summary>
    /// Mirroring in x keeps turns about x and reverses those about y and z: (30, 10, 5) becomes
    /// (30, -10, -5). Sizes stay the same.
    /// </summary>
    private static Vector3 Mirror(Vector3 value, AnimatedProperty animatedProperty) => animatedProperty switch
    {
        AnimatedProperty.Turn => new Vector3(value.X, -value.Y, -value.Z),
        AnimatedProperty.At => value with { X = -value.X },
        _ => value,
    };
}
