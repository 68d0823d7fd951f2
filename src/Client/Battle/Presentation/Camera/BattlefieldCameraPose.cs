using System.Numerics;

namespace GameHost;

/// <summary>A pose of the battlefield camera, which faces north and looks at a point on the ground from a distance.</summary>
/// <param name="Tilt">Degrees by which the camera looks down more steeply than it normally does at this distance.</param>
internal readonly record struct BattlefieldCameraPose(Vector3 Target, float Distance, float Tilt = 0f)
{
    public const float MinDistance = 24f;

    /// <summary>Maximum distance of the camera from the point that it looks at. From farther away, fog would hide the field.</summary>
    public const float MaxDistance = 150f;

    /// <summary>
    /// Degrees from the horizon down to the upper edge of the image when the camera is closest. It looks less steeply then, and shows more
    /// of the soldiers' faces.
    /// </summary>
    private const float NearTopAngle = 5f;

    /// <summary>Degrees from the horizon down to the upper edge of the image when the camera is farthest away.</summary>
    private const float FarTopAngle = 23f;

    private static readonly Vector3 MaxTargetOffset = new(55f, 0f, 35f);

    public static BattlefieldCameraPose operator +(in BattlefieldCameraPose a, in BattlefieldCameraPose b) =>
        new(a.Target + b.Target, a.Distance + b.Distance, a.Tilt + b.Tilt);

    public static BattlefieldCameraPose operator -(in BattlefieldCameraPose a, in BattlefieldCameraPose b) => a + b * -1f;

    public static BattlefieldCameraPose operator *(in BattlefieldCameraPose a, float factor) =>
        new(a.Target * factor, a.Distance * factor, a.Tilt * factor);

    /// <summary>Returns this pose with its target and distance limited to the range that the camera may use.</summary>
    public BattlefieldCameraPose Clamped() => this with
    {
        Target = Vector3.Clamp(Target, -MaxTargetOffset, MaxTargetOffset),
        Distance = Math.Clamp(Distance, MinDistance, MaxDistance),
    };

    /// <summary>
    /// Returns how far the camera looks down in this pose, in degrees below the horizontal. The upper edge of the image has the same angle
    /// for every field of view.
    /// </summary>
    /// <param name="fieldOfView">Vertical field of view, in degrees.</param>
    public float Pitch(float fieldOfView) =>
        fieldOfView / 2f + float.Lerp(NearTopAngle, FarTopAngle, (Distance - MinDistance) / (MaxDistance - MinDistance)) + Tilt;

    public bool IsNear(in BattlefieldCameraPose other) => this - other is var (target, distance, tilt)
        && target.Length() + MathF.Abs(distance) + MathF.Abs(tilt) < 0.02f;

    /// <summary>
    /// Returns the better pose, changed towards this pose as far as the tolerances allow. Small movements of the soldiers therefore do not
    /// move the camera.
    /// </summary>
    /// <param name="maxSideways">Maximum sideways distance from the better pose's target, as a fraction of that pose's distance.</param>
    /// <param name="maxFarther">Maximum additional distance, as a fraction of the better pose's distance.</param>
    public BattlefieldCameraPose ClampedTo(in BattlefieldCameraPose better, float maxSideways, float maxFarther)
    {
        var (beside, max) = (Target - better.Target, maxSideways * better.Distance);
        return better with
        {
            Target = better.Target + beside * MathF.Min(1f, max / MathF.Max(max, beside.Length())),
            Distance = Math.Clamp(Distance, better.Distance, better.Distance * (1f + maxFarther)),
        };
    }

    /// <summary>
    /// Returns the next pose of a camera that moves smoothly from this pose towards a goal, after the given seconds.
    /// <paramref name="speed"/> keeps the camera's speed between two calls, so that the movement starts and stops gradually.
    /// </summary>
    /// <param name="rate">Exponential rate at which the camera approaches the goal, per second.</param>
    public BattlefieldCameraPose SmoothDamp(in BattlefieldCameraPose goal, ref BattlefieldCameraPose speed, float rate, float seconds)
    {
        // A critically damped spring
        var (ahead, left) = (this - goal, MathF.Exp(-rate * seconds));
        var glide = speed + ahead * rate;
        speed = (speed - glide * (rate * seconds)) * left;
        return goal + (ahead + glide * seconds) * left;
    }
}
