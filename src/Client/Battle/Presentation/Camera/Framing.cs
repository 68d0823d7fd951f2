using System.Numerics;
using System.Runtime.InteropServices;
using Engine;

namespace GameHost;

/// <summary>
/// Finds the closest view of a crowd that shows it whole in a part of the window. Each soldier sets a limit for each side of the picture:
/// how far the camera may be to his right, say, if he is to be left of the right edge. The closest view that keeps all limits follows from
/// the four strictest.
/// </summary>
internal sealed class Framing
{
    /// <summary>The fraction of a crowd that may be outside on each side of the picture, so that it does not follow a single soldier.</summary>
    private const float Strays = 0.004f;

    private readonly List<(Vector3 Foot, float Height)> crowd = new(512);
    private readonly List<float> rights = [], lefts = [], tops = [], bottoms = [];

    public bool IsEmpty => crowd.Count == 0;

    public void Clear() => crowd.Clear();

    public void Add(Vector3 foot, float height) => crowd.Add((foot, height));

    /// <param name="pitch">Degrees by which the camera looks down.</param>
    /// <param name="lens">What it sees in the part of the window, as tangents from its axis.</param>
    /// <param name="nearest">It stays this far away.</param>
    public FieldView Closest(float pitch, Lens lens, float nearest)
    {
        var (sin, cos) = MathF.SinCos(pitch * Angles.ToRadians);
        SetLimits(lens, sin, cos);
        var (right, left, top, bottom) = (Strictest(rights, -1), Strictest(lefts, 1), Strictest(tops, -1), Strictest(bottoms, 1));

        // In the middle between opposite limits the camera is so far to the right and up, and goes aside as it goes forward.
        var (x, xPerStep) = ((left + right) / 2f, (lens.Left + lens.Right) / 2f);
        var (y, yPerStep) = ((bottom + top) / 2f, (lens.Bottom + lens.Top) / 2f);
        var forward = MathF.Min((left - right) / (lens.Right - lens.Left), (bottom - top) / (lens.Top - lens.Bottom));

        // Its line of sight meets the ground at a distance that falls with each step forward.
        var distance = Math.Clamp((y + yPerStep * forward) * cos / sin - forward, nearest, FieldView.Farthest);
        forward = (y * cos / sin - distance) / (1f - yPerStep * cos / sin);
        return FieldView.Within(new Vector3(x + xPerStep * forward, 0f, (y + yPerStep * forward) / sin), distance);
    }

    private static float Strictest(List<float> limits, int direction)
    {
        var sorted = CollectionsMarshal.AsSpan(limits);
        sorted.Sort();
        var strays = (int)(sorted.Length * Strays);
        return direction > 0 ? sorted[strays] : sorted[^(strays + 1)];
    }

    private void SetLimits(Lens lens, float sin, float cos)
    {
        foreach (var limits in (ReadOnlySpan<List<float>>)[rights, lefts, tops, bottoms])
            limits.Clear();
        foreach (var (foot, height) in crowd)
        {
            // Measured along the camera's own axes. A head is higher than the feet, and nearer.
            var (up, forward) = (foot.Y * cos + foot.Z * sin, foot.Z * cos - foot.Y * sin);
            bottoms.Add(up - lens.Bottom * forward);
            (up, forward) = (up + height * cos, forward - height * sin);
            tops.Add(up - lens.Top * forward);
            rights.Add(foot.X - lens.Right * forward);
            lefts.Add(foot.X - lens.Left * forward);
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
