using System.Numerics;

namespace GameHost;

/// <summary>A view of the battlefield camera: it faces north and looks at a point on the ground from a distance.</summary>
/// <param name="Tilt">Degrees by which the camera looks down more steeply than it normally does at this distance.</param>
internal readonly record struct FieldView(Vector3 Target, float Distance, float Tilt = 0f)
{
    public const float Nearest = 24f;

    /// <summary>From farther away, fog would hide the field.</summary>
    public const float Farthest = 150f;

    // Degrees from the horizon down to the upper edge of the image. A closer camera looks less steeply, and
    // shows more of the soldiers' faces.
    private const float NearDip = 5f;
    private const float FarDip = 23f;

    private static readonly Vector3 Reach = new(55f, 0f, 35f);

    public static FieldView operator +(in FieldView a, in FieldView b) => new(a.Target + b.Target, a.Distance + b.Distance, a.Tilt + b.Tilt);

    public static FieldView operator -(in FieldView a, in FieldView b) => a + b * -1f;

    public static FieldView operator *(in FieldView a, float factor) => new(a.Target * factor, a.Distance * factor, a.Tilt * factor);

    /// <summary>Moves the view into the range that the camera may use.</summary>
    public FieldView Allowed() =>
        this with { Target = Vector3.Clamp(Target, -Reach, Reach), Distance = Math.Clamp(Distance, Nearest, Farthest) };

    /// <summary>Degrees by which the camera looks down.</summary>
    /// <param name="opening">Vertical field of view, in degrees.</param>
    public float Pitch(float opening) =>
        opening / 2f + float.Lerp(NearDip, FarDip, (Distance - Nearest) / (Farthest - Nearest)) + Tilt;

    public bool IsNear(in FieldView other) => this - other is var (target, distance, tilt)
        && target.Length() + MathF.Abs(distance) + MathF.Abs(tilt) < 0.02f;

    /// <summary>Moves the view towards a better view, until they differ by no more than a tolerance.</summary>
    /// <param name="aside">Maximum sideways distance from the better view's target, as a fraction of that view's distance.</param>
    /// <param name="farther">Maximum additional distance, as a fraction of the better view's distance.</param>
    public FieldView Leashed(in FieldView better, float aside, float farther)
    {
        var (beside, max) = (Target - better.Target, aside * better.Distance);
        return better with
        {
            Target = better.Target + beside * MathF.Min(1f, max / MathF.Max(max, beside.Length())),
            Distance = Math.Clamp(Distance, better.Distance, better.Distance * (1f + farther)),
        };
    }

    /// <summary>Returns the view after a time of smooth movement towards a goal, which starts and stops gradually.</summary>
    /// <param name="pace">Rate of approach, per second.</param>
    public FieldView Follow(in FieldView goal, ref FieldView speed, float pace, float seconds)
    {
        // A critically damped spring
        var (ahead, left) = (this - goal, MathF.Exp(-pace * seconds));
        var glide = speed + ahead * pace;
        speed = (speed - glide * (pace * seconds)) * left;
        return goal + (ahead + glide * seconds) * left;
    }
}
