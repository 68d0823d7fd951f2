using System.Collections.Immutable;

namespace Engine;

/// <summary>
/// A movement of a model's nodes, with its events in the order of their times. It holds poses at equal distances in time,
/// so that any moment is found without a search; a node that the clip does not move has one pose.
/// </summary>
public sealed class AnimationClip : Asset
{
    /// <summary>Poses per second.</summary>
    internal const int Rate = 30;

    private readonly Pose[][] tracks;
    private readonly float posesPerSecond;

    internal AnimationClip(string name, float length, Pose[][] tracks, IEnumerable<AnimationEvent> events)
    {
        Name = name;
        Length = Math.Max(length, 1f / Rate);
        this.tracks = tracks;
        posesPerSecond = PoseCount(length) / Length;
        Events = [.. events.OrderBy(e => e.Time)];
    }

    /// <summary>In seconds; never 0.</summary>
    public float Length { get; }

    public ImmutableArray<AnimationEvent> Events { get; }

    /// <summary>Into how many equal parts a clip is cut.</summary>
    internal static int PoseCount(float length) => Math.Max(1, (int)MathF.Round(length * Rate));

    internal Pose At(int track, float time)
    {
        var poses = tracks[track];
        if (poses.Length == 1)
            return poses[0];
        var place = time * posesPerSecond;
        var index = Math.Clamp((int)place, 0, poses.Length - 2);
        return Pose.Lerp(poses[index], poses[index + 1], place - index);
    }
}
