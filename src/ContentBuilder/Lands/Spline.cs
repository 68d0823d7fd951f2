using System.Numerics;

namespace ContentBuilder;

/// <summary>The smooth curve of a path or a river through its points.</summary>
internal sealed class Spline
{
    private const int StepsPerBend = 6;

    public Spline(LandscapePolyline polyline) =>
        (Width, Vertices) = (polyline.Width, Smooth(polyline.Points));

    private Spline(float width, Vector2[] line) => (Width, Vertices) = (width, line);

    public float Width { get; }

    /// <summary>The points whose straight connections approximate the curve.</summary>
    public Vector2[] Vertices { get; }

    /// <summary>Returns the distance of a point from the curve, which is the centre line of the path or river.</summary>
    public float DistanceTo(Vector2 point)
    {
        var nearest = float.MaxValue;
        for (var i = 0; i < Vertices.Length; i++)
            nearest = MathF.Min(nearest, DistanceToSegment(i, point));
        return nearest;
    }

    /// <summary>
    /// Returns only the section of the curve whose edge is within <paramref name="distance"/> of a point, or a spline without vertices if
    /// there is none. Distances from a short section are much faster to compute.
    /// </summary>
    public Spline Clip(Vector2 point, float distance)
    {
        int[] near = [.. Enumerable.Range(0, Vertices.Length).Where(i => DistanceToSegment(i, point) < distance + Width / 2f)];
        return new Spline(Width, near.Length == 0 ? [] : Vertices[Math.Max(0, near[0] - 1)..(near[^1] + 1)]);
    }

    private static Vector2[] Smooth(Vector2[] points)
    {
        if (points.Length < 3)
            return points;
        return [.. Enumerable.Range(0, (points.Length - 1) * StepsPerBend + 1)
            .Select(i => Between(i / StepsPerBend, i % StepsPerBend / (float)StepsPerBend))];

        Vector2 Between(int i, float t)
        {
            var a = At(i - 1);
            var b = At(i);
            var c = At(i + 1);
            var d = At(i + 2);
            return b + 0.5f * t * (c - a + t * (2f * a - 5f * b + 4f * c - d + t * (3f * (b - c) + d - a)));
        }

        Vector2 At(int i) => points[Math.Clamp(i, 0, points.Length - 1)];
    }

    private float DistanceToSegment(int end, Vector2 point)
    {
        var from = Vertices[Math.Max(0, end - 1)];
        var direction = Vertices[end] - from;
        var part = direction == Vector2.Zero ? 0f : Math.Clamp(Vector2.Dot(point - from, direction) / direction.LengthSquared(), 0f, 1f);
        return Vector2.Distance(point, from + direction * part);
    }
}
