using System.Numerics;
using Engine;

namespace GameHost;

/// <summary>What the camera over a battlefield shows: it looks north at a point of the ground, from a distance.</summary>
internal readonly record struct FieldView(Vector3 Target, float Distance)
{
    public const float Nearest = 24f;

    /// <summary>From farther away the field would lie in mist.</summary>
    public const float Farthest = 150f;

    // Degrees from the horizon down to the upper edge of the picture: the closer it comes, the more it looks into the soldiers' faces.
    private const float NearDip = 5f;
    private const float FarDip = 23f;

    private static readonly Vector3 Reach = new(55f, 0f, 35f);

    /// <summary>Degrees by which a camera looks down whose lens opens so far from the lower to the upper edge.</summary>
    public float Pitch(float opening) => opening / 2f + float.Lerp(NearDip, FarDip, (Distance - Nearest) / (Farthest - Nearest));

    /// <summary>The nearest view that the camera may have.</summary>
    public static FieldView Within(Vector3 target, float distance) =>
        new(Vector3.Clamp(target, -Reach, Reach), Math.Clamp(distance, Nearest, Farthest));

    public bool IsNear(in FieldView other) =>
        Vector3.Distance(Target, other.Target) + Math.Abs(Distance - other.Distance) < 0.02f;

    /// <summary>The view nearest to this one that differs little from a better one.</summary>
    /// <param name="sideways">How far beside the better one's target it may look, as a fraction of the distance.</param>
    /// <param name="farther">How much farther away it may be, as a fraction of the distance.</param>
    public FieldView Leashed(in FieldView better, float sideways, float farther)
    {
        var (aside, most) = (Target - better.Target, sideways * better.Distance);
        var target = better.Target + aside * MathF.Min(1f, most / MathF.Max(most, aside.Length()));
        return new FieldView(target, Math.Clamp(Distance, better.Distance, better.Distance * (1f + farther)));
    }

    /// <summary>Where a camera is after some seconds that gathers speed towards a goal and comes to rest there, without a jolt.</summary>
    /// <param name="pace">How quickly it follows, per second.</param>
    public FieldView Follow(in FieldView goal, ref FieldView speed, float pace, float seconds)
    {
        var (ahead, distance) = (Target - goal.Target, Distance - goal.Distance);
        var (sideways, closer) = (speed.Target + pace * ahead, speed.Distance + pace * distance);
        var left = MathF.Exp(-pace * seconds);
        speed = new FieldView((speed.Target - pace * seconds * sideways) * left, (speed.Distance - pace * seconds * closer) * left);
        return new FieldView(goal.Target + (ahead + seconds * sideways) * left, goal.Distance + (distance + seconds * closer) * left);
    }
}
