using System.Numerics;
using Engine;

namespace GameHost;

/// <summary>
/// Finds the closest view that shows a crowd in a part of the window. For each edge of the image, every soldier limits the positions from
/// which the camera still shows it. The closest view that respects all limits follows from the strictest limit of each edge.
/// </summary>
internal sealed class CrowdCameraFitter
{
    private readonly List<(Vector3 Foot, float Height, float Radius, bool IsNeeded)> crowd = new(512);
    private readonly CameraLimitsForScreenEdge left = new(), right = new(), bottom = new(), top = new();

    public bool IsEmpty => crowd.Count == 0;

    public void Clear() => crowd.Clear();

    /// <param name="isNeeded">The soldier must be visible even if it is far from all others.</param>
    public void Add(Vector3 foot, float height, float radius, bool isNeeded) => crowd.Add((foot, height, radius, isNeeded));

    /// <summary>Returns the closest view that shows the crowd that was added, except for a few soldiers far from the others.</summary>
    /// <param name="pitch">Degrees by which the camera looks down.</param>
    /// <param name="frustumTangents">Edges of the part of the window in which the crowd must be visible.</param>
    /// <param name="minDistance">Minimum distance of the camera.</param>
    public (Vector3 Target, float Distance) FindClosestView(float pitch, FrustumTangents frustumTangents, float minDistance)
    {
        var (sin, cos) = MathF.SinCos(pitch * RotationMath.ToRadians);
        SetLimits(frustumTangents, sin, cos);
        var west = -right.Strictest;
        var east = left.Strictest;
        var south = -top.Strictest;
        var north = bottom.Strictest;

        // Camera position in the middle between opposite limits. With an asymmetrical lens it moves sideways as it moves forward.
        var (x, xPerStep) = ((west + east) / 2f, (frustumTangents.Left + frustumTangents.Right) / 2f);
        var (y, yPerStep) = ((south + north) / 2f, (frustumTangents.Bottom + frustumTangents.Top) / 2f);
        var forward = MathF.Min((east - west) / (frustumTangents.Right - frustumTangents.Left),
            (north - south) / (frustumTangents.Top - frustumTangents.Bottom));

        // The line of sight meets the ground at a distance that decreases with each step forward.
        var distance = Math.Clamp((y + yPerStep * forward) * cos / sin - forward, minDistance, BattlefieldCameraPose.MaxDistance);
        forward = (y * cos / sin - distance) / (1f - yPerStep * cos / sin);
        return (new Vector3(x + xPerStep * forward, 0f, (y + yPerStep * forward) / sin), distance);
    }

    private void SetLimits(FrustumTangents frustumTangents, float sin, float cos)
    {
        foreach (var limits in (ReadOnlySpan<CameraLimitsForScreenEdge>)[left, right, bottom, top])
            limits.Clear(crowd.Count);
        foreach (var (foot, height, radius, isNeeded) in crowd)
        {
            // In camera axes. The head is higher than the feet, and closer to the camera.
            var (up, ahead) = (foot.Y * cos + foot.Z * sin, foot.Z * cos - foot.Y * sin);
            bottom.Add(up - frustumTangents.Bottom * ahead, isNeeded);
            (up, ahead) = (up + height * cos, ahead - height * sin);
            top.Add(frustumTangents.Top * ahead - up, isNeeded);
            left.Add(foot.X - radius - frustumTangents.Left * ahead, isNeeded);
            right.Add(frustumTangents.Right * ahead - foot.X - radius, isNeeded);
        }
    }

    /// <summary>The limits that a crowd sets for an edge of the image. The lowest is the strictest.</summary>
    private sealed class CameraLimitsForScreenEdge
    {
        /// <summary>Fraction of the soldiers that may be outside the image, so that the camera does not follow a single soldier.</summary>
        private const float MaxFractionOutside = 0.006f;

        private readonly List<float> lowest = [];
        private int maxOutside;
        private float needed;

        public float Strictest => MathF.Min(needed, lowest[^1]);

        public void Clear(int crowd)
        {
            lowest.Clear();
            (maxOutside, needed) = ((int)(crowd * MaxFractionOutside), float.MaxValue);
        }

        public void Add(float limit, bool isNeeded)
        {
            if (isNeeded)
                needed = MathF.Min(needed, limit);
            if (lowest.Count > maxOutside && limit >= lowest[^1])
                return;
            if (lowest.Count > maxOutside)
                lowest.RemoveAt(maxOutside);
            var slot = lowest.BinarySearch(limit);
            lowest.Insert(slot < 0 ? ~slot : slot, limit);
        }
    }
}

/// <summary>Edges of the image, or of a part of it, as tangents of the angles from the camera's axis.</summary>
internal readonly record struct FrustumTangents(float Left, float Right, float Bottom, float Top)
{
    /// <summary>
    /// Returns the edges of a part of the window, as seen by a camera. <paramref name="margin"/> is excluded on each side, as a fraction of
    /// that part.
    /// </summary>
    public static FrustumTangents Of(Camera camera, ScreenRect rect, float margin)
    {
        var (whole, border) = (ScreenRect.Whole.Size, rect.Size * margin);
        var projection = camera.Projection(whole.X / whole.Y);
        var low = Tangents(rect.Low + border);
        var high = Tangents(rect.High - border);
        return new FrustumTangents(low.X, high.X, high.Y, low.Y);

        Vector2 Tangents(Vector2 pixel) =>
            new((2f * pixel.X / whole.X - 1f) / projection.M11, (1f - 2f * pixel.Y / whole.Y) / projection.M22);
    }
}
