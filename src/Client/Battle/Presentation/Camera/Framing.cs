using System.Numerics;
using Engine;

namespace GameHost;

/// <summary>
/// Finds the closest view that shows a crowd in a part of the window. Each of the crowd sets a limit for each side of the picture: how far
/// the camera may be to his right, say, if he is to be left of the right edge. The closest view that keeps all limits follows from the four
/// strictest.
/// </summary>
internal sealed class Framing
{
    private readonly List<(Vector3 Foot, float Height, float Radius, bool IsNeeded)> crowd = new(512);
    private readonly Limits left = new(), right = new(), bottom = new(), top = new();

    public bool IsEmpty => crowd.Count == 0;

    public void Clear() => crowd.Clear();

    /// <param name="isNeeded">He is in view even if he is far away from all others.</param>
    public void Add(Vector3 foot, float height, float radius, bool isNeeded) => crowd.Add((foot, height, radius, isNeeded));

    /// <param name="pitch">Degrees by which the camera looks down.</param>
    /// <param name="lens">What it sees in the part of the window.</param>
    /// <param name="nearest">It stays this far away.</param>
    public (Vector3 Target, float Distance) Closest(float pitch, Lens lens, float nearest)
    {
        var (sin, cos) = MathF.SinCos(pitch * EulerRotation.ToRadians);
        SetLimits(lens, sin, cos);
        var (west, east, south, north) = (-right.Strictest, left.Strictest, -top.Strictest, bottom.Strictest);

        // In the middle between opposite limits the camera is so far to the right and up, and goes aside as it goes forward.
        var (x, xPerStep) = ((west + east) / 2f, (lens.Left + lens.Right) / 2f);
        var (y, yPerStep) = ((south + north) / 2f, (lens.Bottom + lens.Top) / 2f);
        var forward = MathF.Min((east - west) / (lens.Right - lens.Left), (north - south) / (lens.Top - lens.Bottom));

        // Its line of sight meets the ground at a distance that falls with each step forward.
        var distance = Math.Clamp((y + yPerStep * forward) * cos / sin - forward, nearest, FieldView.Farthest);
        forward = (y * cos / sin - distance) / (1f - yPerStep * cos / sin);
        return (new Vector3(x + xPerStep * forward, 0f, (y + yPerStep * forward) / sin), distance);
    }

    private void SetLimits(Lens lens, float sin, float cos)
    {
        foreach (var side in (ReadOnlySpan<Limits>)[left, right, bottom, top])
            side.Clear(crowd.Count);
        foreach (var (foot, height, radius, isNeeded) in crowd)
        {
            // Measured along the camera's own axes. A head is higher than the feet, and nearer.
            var (up, ahead) = (foot.Y * cos + foot.Z * sin, foot.Z * cos - foot.Y * sin);
            bottom.Add(up - lens.Bottom * ahead, isNeeded);
            (up, ahead) = (up + height * cos, ahead - height * sin);
            top.Add(lens.Top * ahead - up, isNeeded);
            left.Add(foot.X - radius - lens.Left * ahead, isNeeded);
            right.Add(lens.Right * ahead - foot.X - radius, isNeeded);
        }
    }

    /// <summary>The limits that a crowd sets for one side; the lowest is the strictest.</summary>
    private sealed class Limits
    {
        /// <summary>The fraction of a crowd that may be outside, so that the camera does not follow a single soldier.</summary>
        private const float Strays = 0.006f;

        private readonly List<float> lowest = [];
        private int strays;
        private float needed;

        public float Strictest => MathF.Min(needed, lowest[^1]);

        public void Clear(int crowd)
        {
            lowest.Clear();
            (strays, needed) = ((int)(crowd * Strays), float.MaxValue);
        }

        public void Add(float limit, bool isNeeded)
        {
            if (isNeeded)
                needed = MathF.Min(needed, limit);
            if (lowest.Count > strays && limit >= lowest[^1])
                return;
            if (lowest.Count > strays)
                lowest.RemoveAt(strays);
            var slot = lowest.BinarySearch(limit);
            lowest.Insert(slot < 0 ? ~slot : slot, limit);
        }
    }
}

/// <summary>The edges of a picture, or of a part of it, as tangents of the angles from the camera's axis.</summary>
internal readonly record struct Lens(float Left, float Right, float Bottom, float Top)
{
    /// <summary>What a camera sees in a part of the window, without a margin of this fraction on each side.</summary>
    public static Lens Of(Camera camera, ScreenArea area, float margin)
    {
        var (whole, border) = (ScreenArea.Whole.Size, area.Size * margin);
        var projection = camera.Projection(whole.X / whole.Y);
        var low = Tangents(area.Low + border);
        var high = Tangents(area.High - border);
        return new Lens(low.X, high.X, high.Y, low.Y);

        Vector2 Tangents(Vector2 pixel) =>
            new((2f * pixel.X / whole.X - 1f) / projection.M11, (1f - 2f * pixel.Y / whole.Y) / projection.M22);
    }
}
