using System.Numerics;
using Engine;

namespace GameHost;

/// <summary>Turns units with an accelerating rotation that snaps to the goal over the last few degrees.</summary>
public static class UnitTurnEasing
{
    private const float SnapAngle = 5f;
    private const float LargeRadius = 2f;
    private const float LargeUnitRate = 45f, SmallUnitRate = 90f;

    /// <summary>Returns the turn rate, in degrees per second, of a unit with this radius. Large units turn more slowly.</summary>
    public static float RateFor(float radius) => radius > LargeRadius ? LargeUnitRate : SmallUnitRate;

    /// <summary>Returns the rotation about the vertical axis with which an object at the first point faces the second.</summary>
    public static Quaternion LookRotation(Vector3 from, Vector3 to) => RotationMath.LookRotation((to - from) with { Y = 0f });

    /// <summary>
    /// Advances a turn by one step. Returns false, without turning, if the body is within <paramref name="rest"/> degrees of the goal.
    /// </summary>
    /// <param name="progress">State of the turn, kept by the caller between steps. Reset to 0 when the turn is complete.</param>
    public static bool Step(SceneObject body, Quaternion desired, ref float progress, float rate, float rest = -1f)
    {
        var rotation = body.Rotation;
        var angle = RotationMath.AngleBetween(rotation, desired);
        if (angle <= rest)
            return false;
        progress = angle <= SnapAngle ? 1f : progress + rate / angle * Time.Delta;
        if (progress >= 1f)
            (body.Rotation, progress) = (desired, 0f);
        else
            body.Rotation = Quaternion.Slerp(rotation, desired, progress);
        return true;
    }
}
