using System.Numerics;

namespace Engine;

/// <summary>A ray from a point. The direction is a unit vector.</summary>
public readonly record struct Ray(Vector3 Origin, Vector3 Direction)
{
    public Vector3 At(float distance) => Origin + Direction * distance;

    /// <summary>
    /// Whether a ray o + t × d enters a sphere or circle of radius r around the coordinate origin, and at which t. False if it misses,
    /// points away or starts inside. The arguments are the products d·d and o·d, and o·o − r².
    /// </summary>
    internal static bool EntersSphere(float directionSquared, float originDotDirection, float originBeyondRadius, out float t)
    {
        t = 0f;
        if (originDotDirection >= 0f || originBeyondRadius <= 0f)
            return false;
        var root = originDotDirection * originDotDirection - directionSquared * originBeyondRadius;
        if (root < 0f)
            return false;
        t = (-originDotDirection - MathF.Sqrt(root)) / directionSquared;
        return true;
    }

    /// <summary>
    /// Whether the ray passes through an axis-aligned box, and the distances at which it enters and leaves the box. <paramref name="near"/>
    /// is negative if the ray starts inside.
    /// </summary>
    internal bool CrossesBox(Vector3 low, Vector3 high, out float near, out float far)
    {
        (near, far) = (float.NegativeInfinity, float.PositiveInfinity);
        for (var axis = 0; axis < 3; axis++)
        {
            if (Direction[axis] == 0f)
            {
                if (Origin[axis] < low[axis] || Origin[axis] > high[axis])
                    return false;
                continue;
            }
            var a = (low[axis] - Origin[axis]) / Direction[axis];
            var b = (high[axis] - Origin[axis]) / Direction[axis];
            near = MathF.Max(near, MathF.Min(a, b));
            far = MathF.Min(far, MathF.Max(a, b));
        }
        return near <= far && far >= 0f;
    }
}
