using System.Numerics;

namespace ContentBuilder;

/// <summary>Generates the shapes of figures as triangles, with three corners each.</summary>
internal static class FigureShapeGenerator
{
    /// <summary>Returns the triangles of a box. Its lower face is at height 0; its upper face can have a different size.</summary>
    public static Vector3[] Box(float width, float height, float depth, float topWidth, float topDepth) =>
        ConnectRings([Rectangle(width, depth, 0f), Rectangle(topWidth, topDepth, height)]);

    /// <summary>
    /// Returns the triangles of a solid of revolution with <paramref name="sides"/> flat sides. The profile runs from bottom to top. An
    /// open shape has no end caps.
    /// </summary>
    public static Vector3[] Lathe(int sides, IEnumerable<(float Radius, float Height)> profile, bool isOpen) =>
        ConnectRings([.. profile.Select(p => Ring(sides, new Vector3(0f, p.Height, 0f), Vector3.UnitX, Vector3.UnitZ, p.Radius))], isOpen);

    public static Vector3[] Ball(int sides, float radius)
    {
        var bands = Math.Max(3, sides / 2);
        var profile = Enumerable.Range(0, bands + 1)
            .Select(i => MathF.PI * i / bands)
            .Select(a => (radius * MathF.Sin(a), -radius * MathF.Cos(a)));
        return Lathe(sides, profile, isOpen: true);
    }

    /// <summary>Returns the triangles of a tube along a path of points, each with its own radius. An open tube has no end caps.</summary>
    public static Vector3[] Tube(int sides, IReadOnlyList<(Vector3 Point, float Radius)> path, bool isOpen)
    {
        var rings = new List<Vector3[]>();
        var side = Vector3.Zero;
        for (var i = 0; i < path.Count; i++)
        {
            var along = Vector3.Normalize(path[Math.Min(i + 1, path.Count - 1)].Point - path[Math.Max(i - 1, 0)].Point);
            if (i == 0)
                side = MathF.Abs(along.X) < 0.9f ? Vector3.UnitX : Vector3.UnitZ;
            side = Vector3.Normalize(side - along * Vector3.Dot(side, along));
            rings.Add(Ring(sides, path[i].Point, side, Vector3.Cross(side, along), path[i].Radius));
        }
        return ConnectRings(rings, isOpen);
    }

    /// <summary>Returns the triangles of a plate: an outline in x and y, extruded along z.</summary>
    public static Vector3[] Plate(float thickness, IReadOnlyList<Vector2> outline)
    {
        var (back, front) = (ToRing(outline, -thickness / 2f), ToRing(outline, thickness / 2f));
        return
        [
            .. ConnectRings([back, front], isOpen: true),
            .. TriangleFan(back, Centre(back), isFirstRing: true),
            .. TriangleFan(front, Centre(front), isFirstRing: false),
        ];
    }

    /// <summary>Returns the triangles of a blade: an outline in x and y that is thick in the middle and sharp at the edge.</summary>
    public static Vector3[] Blade(float thickness, IReadOnlyList<Vector2> outline)
    {
        var edge = ToRing(outline, 0f);
        var middle = new Vector3(0f, 0f, thickness / 2f);
        return
        [
            .. TriangleFan(edge, Centre(edge) - middle, isFirstRing: true),
            .. TriangleFan(edge, Centre(edge) + middle, isFirstRing: false),
        ];
    }

    /// <summary>Returns the triangles of a flat shape in x and y, visible only from the front. Used for eyes and emblems.</summary>
    public static Vector3[] FlatFace(IReadOnlyList<Vector2> outline) => [.. CapRing(ToRing(outline, 0f), isFirstRing: false)];

    private static Vector3[] Rectangle(float width, float depth, float height) =>
    [
        new(width / 2f, height, depth / 2f), new(-width / 2f, height, depth / 2f),
        new(-width / 2f, height, -depth / 2f), new(width / 2f, height, -depth / 2f),
    ];

    private static Vector3[] Ring(int sides, Vector3 centre, Vector3 right, Vector3 forward, float radius) =>
        [.. Enumerable.Range(0, sides).Select(i => MathF.Tau * (i + 0.5f) / sides)
            .Select(a => centre + radius * (right * MathF.Cos(a) + forward * MathF.Sin(a)))];

    /// <summary>Returns the outline as a ring of points at depth z, in the winding order that <see cref="ConnectRings"/> needs.</summary>
    private static Vector3[] ToRing(IReadOnlyList<Vector2> outline, float z)
    {
        var area = outline.Select((p, i) => (p, Next: outline[(i + 1) % outline.Count])).Sum(e => e.p.X * e.Next.Y - e.p.Y * e.Next.X);
        return [.. (area > 0f ? outline.Reverse() : outline).Select(p => new Vector3(p, z))];
    }

    /// <summary>
    /// Returns the triangles between each ring of points and the next, with caps on both end rings unless the shape is open.
    /// </summary>
    private static Vector3[] ConnectRings(IReadOnlyList<Vector3[]> rings, bool isOpen = false)
    {
        var corners = new List<Vector3>();
        for (var r = 0; r + 1 < rings.Count; r++)
        {
            var (low, high) = (rings[r], rings[r + 1]);
            for (var i = 0; i < low.Length; i++)
            {
                var next = (i + 1) % low.Length;
                corners.AddRange([low[i], high[i], low[next], high[i], high[next], low[next]]);
            }
        }
        if (!isOpen)
            corners.AddRange([.. CapRing(rings[0], isFirstRing: true), .. CapRing(rings[^1], isFirstRing: false)]);
        return WithoutDegenerates(corners);
    }

    private static Vector3 Centre(Vector3[] ring) => ring.Aggregate(Vector3.Zero, (sum, p) => sum + p) / ring.Length;

    /// <summary>
    /// Returns the triangles that close a convex ring at the end of a shape. The cap of the first ring faces backwards, that of the last
    /// one forwards.
    /// </summary>
    private static IEnumerable<Vector3> CapRing(Vector3[] ring, bool isFirstRing) =>
        Enumerable.Range(1, ring.Length - 2)
            .SelectMany(i => new[] { ring[0], ring[isFirstRing ? i : i + 1], ring[isFirstRing ? i + 1 : i] });

    /// <summary>
    /// Returns the triangles between a centre and each side of a ring. They close a ring at the end of a shape, even if it is not convex,
    /// as long as all its corners are visible from the centre.
    /// </summary>
    private static IEnumerable<Vector3> TriangleFan(Vector3[] ring, Vector3 centre, bool isFirstRing)
    {
        for (var i = 0; i < ring.Length; i++)
        {
            var next = ring[(i + 1) % ring.Length];
            yield return centre;
            yield return isFirstRing ? ring[i] : next;
            yield return isFirstRing ? next : ring[i];
        }
    }

    /// <summary>Returns the triangles without those that have no area, which result from rings of radius 0.</summary>
    private static Vector3[] WithoutDegenerates(IEnumerable<Vector3> corners) =>
        [.. corners.Chunk(3).Where(t => Vector3.Cross(t[1] - t[0], t[2] - t[0]).Length() > 1e-7f).SelectMany(t => t)];
}
