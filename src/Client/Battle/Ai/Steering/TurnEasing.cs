using System.Numerics;
using Engine;

namespace GameHost;

/// <summary>How a soldier turns: slowly at first and ever faster, and the last few degrees at once.</summary>
public static class TurnEasing
{
    private const float SnapAngle = 5f;
    private const float LargeRadius = 2f;
    private const float LargeUnitRate = 45f, SmallUnitRate = 90f;

    /// <summary>The rate of a soldier of this radius.</summary>
    public static float RateFor(float radius) => radius > LargeRadius ? LargeUnitRate : SmallUnitRate;

    /// <summary>The upright rotation with which somebody at one point looks at another.</summary>
    public static Quaternion LookRotation(Vector3 from, Vector3 to) => EulerRotation.LookRotation((to - from) with { Y = 0f });

    /// <summary>One step of a turn. False when the body is within <paramref name="rest"/> degrees and has been left alone.</summary>
    /// <param name="progress">Kept by the caller from step to step; 0 again when the turn is complete.</param>
    public static bool Step(SceneObject body, Quaternion desired, ref float progress, float rate, float rest = -1f)
    {
        var rotation = body.Rotation;
        var angle = EulerRotation.AngleBetween(rotation, desired);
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
