using System.Collections.Immutable;

namespace Engine;

/// <summary>
/// An animation of a model's nodes, with its events in order of time. Poses are stored at equal intervals, so that a lookup needs no
/// search; a node that the clip does not animate has a single transform.
/// </summary>
public sealed class AnimationClip : Asset
{
    /// <summary>Number of poses per second that a clip stores.</summary>
    internal const int Rate = 30;

    private readonly NodeTransform[][] tracks;
    private readonly float posesPerSecond;

    internal AnimationClip(string name, float length, NodeTransform[][] tracks, IEnumerable<AnimationEvent> events)
    {
        Name = name;
        Length = Math.Max(length, 1f / Rate);
        this.tracks = tracks;
        posesPerSecond = IntervalCount(length) / Length;
        Events = [.. events.OrderBy(e => e.Time)];
    }

    /// <summary>Length in seconds; never 0.</summary>
    public float Length { get; }

    public ImmutableArray<AnimationEvent> Events { get; }

    /// <summary>
    /// Returns the number of intervals between the stored poses of a clip with this duration in seconds.
    /// It is one less than the number of poses.
    /// </summary>
    internal static int IntervalCount(float length) => Math.Max(1, (int)MathF.Round(length * Rate));

    /// <summary>Transform of a node at a time in seconds, interpolated between the two nearest stored ones.</summary>
    internal NodeTransform At(int track, float time)
    {
        var nodeTransforms = tracks[track];
        if (nodeTransforms.Length == 1)
            return nodeTransforms[0];
        var position = time * posesPerSecond;
        var index = Math.Clamp((int)position, 0, nodeTransforms.Length - 2);
        return NodeTransform.Lerp(nodeTransforms[index], nodeTransforms[index + 1], position - index);
    }
}
