using System.Numerics;

namespace GameHost;

/// <summary>What the camera over a battlefield shows: it looks north at a point of the ground.</summary>
/// <param name="Tilt">Degrees by which it looks down more steeply than usual from this distance.</param>
internal readonly record struct FieldView(Vector3 Target, float Distance, float Tilt = 0f)
{
    public const float Nearest = 24f;

    /// <summary>From farther away the field would lie in mist.</summary>
    public const float Farthest = 150f;

    // Degrees from the horizon down to the upper edge of the picture: the closer it comes, the more it looks into the soldiers' faces.
    private const float NearDip = 5f;
    private const float FarDip = 23f;

    private static readonly Vector3 Reach = new(55f, 0f, 35f);

    public static FieldView operator +(in FieldView a, in FieldView b) => new(a.Target + b.Target, a.Distance + b.Distance, a.Tilt + b.Tilt);

    public static FieldView operator -(in FieldView a, in FieldView b) => a + b * -1f;

    public static FieldView operator *(in FieldView a, float factor) => new(a.Target * factor, a.Distance * factor, a.Tilt * factor);

    /// <summary>The most similar view that the camera may have.</summary>
    public FieldView Allowed() =>
        this with { Target = Vector3.Clamp(Target, -Reach, Reach), Distance = Math.Clamp(Distance, Nearest, Farthest) };

    /// <summary>Degrees by which the camera looks down.</summary>
    /// <param name="opening">Degrees that its lens sees from the lower to the upper edge.</param>
    public float Pitch(float opening) =>
        opening / 2f + float.Lerp(NearDip, FarDip, (Distance - Nearest) / (Farthest - Nearest)) + Tilt;

    public bool IsNear(in FieldView other) => this - other is var (target, distance, tilt)
        && target.Length() + MathF.Abs(distance) + MathF.Abs(tilt) < 0.02f;

    /// <summary>The most similar view that differs little from a better one.</summary>
    /// <param name="aside">How far beside the better one's target it may look, as a fraction of that one's distance.</param>
    /// <param name="farther">How much farther away it may be, as such a fraction.</param>
    public FieldView Leashed(in FieldView better, float aside, float farther)
    {
        var (beside, max) = (Target - better.Target, aside * better.Distance);
        return better with
        {
            Target = better.Target + beside * MathF.Min(1f, max / MathF.Max(max, beside.Length())),
            Distance = Math.Clamp(Distance, better.Distance, better.Distance * (1f + farther)),
        };
    }

    /// <summary>Where a camera is after some seconds that gathers speed towards a goal and comes to rest there, without a jolt.</summary>
    /// <param name="pace">How quickly it follows, per second.</param>
    public FieldView Follow(in FieldView goal, ref FieldView speed, float pace, float seconds)
    {
        // A critically damped spring
        var (ahead, left) = (this - goal, MathF.Exp(-pace * seconds));
        var glide = speed + ahead * pace;
        speed = (speed - glide * (pace * seconds)) * left;
        return goal + (ahead + glide * seconds) * left;
    }
}
