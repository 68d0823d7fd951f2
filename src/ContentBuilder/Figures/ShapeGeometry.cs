using System.Numerics;

namespace ContentBuilder;

/// <summary>The shapes that figures are built from, as corners of triangles, three by three.</summary>
internal static class ShapeGeometry
{
    /// <summary>Stands on its lower face, which may differ from the upper one.</summary>
    public static Vector3[] Box(float width, float height, float depth, float topWidth, float topDepth) =>
        ConnectRings([Rectangle(width, depth, 0f), Rectangle(topWidth, topDepth, height)]);

    /// <summary>Turned on a lathe with so many sides: pairs of radius and height, from below. An open one has no lids.</summary>
    public static Vector3[] Lathe(int sides, IEnumerable<(float Radius, float Height)> profile, bool isOpen) =>
        ConnectRings([.. profile.Select(p => Ring(sides, new Vector3(0f, p.Height, 0f), Vector3.UnitX, Vector3.UnitZ, p.Radius))], isOpen);

    public static Vector3[] Ball(int sides, float radius)
    {
        var bands = Math.Max(3, sides / 2);
        return Lathe(sides, Enumerable.Range(0, bands + 1).Select(i => MathF.PI * i / bands)
            .Select(a => (radius * MathF.Sin(a), -radius * MathF.Cos(a))), isOpen: true);
    }

    /// <summary>A bent pipe along points, each with its own thickness.</summary>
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

    /// <summary>An outline in x and y with a thickness: a board.</summary>
    public static Vector3[] Plate(float thickness, IReadOnlyList<Vector2> outline)
    {
        var (back, front) = (Flat(outline, -thickness / 2f), Flat(outline, thickness / 2f));
        return [.. ConnectRings([back, front], isOpen: true), .. TriangleFan(back, Centre(back), isFirst: true),
            .. TriangleFan(front, Centre(front), isFirst: false)];
    }

    /// <summary>An outline in x and y that is thick in the middle and sharp at the edge.</summary>
    public static Vector3[] Blade(float thickness, IReadOnlyList<Vector2> outline)
    {
        var edge = Flat(outline, 0f);
        var middle = new Vector3(0f, 0f, thickness / 2f);
        return [.. TriangleFan(edge, Centre(edge) - middle, isFirst: true), .. TriangleFan(edge, Centre(edge) + middle, isFirst: false)];
    }

    /// <summary>An outline in x and y that is seen only from the front: eyes and emblems.</summary>
    public static Vector3[] FlatFace(IReadOnlyList<Vector2> outline) => [.. CloseRing(Flat(outline, 0f), isFirst: false)];

    private static Vector3[] Rectangle(float width, float depth, float height) =>
    [
        new(width / 2f, height, depth / 2f), new(-width / 2f, height, depth / 2f),
        new(-width / 2f, height, -depth / 2f), new(width / 2f, height, -depth / 2f),
    ];

    private static Vector3[] Ring(int sides, Vector3 centre, Vector3 right, Vector3 forward, float radius) =>
        [.. Enumerable.Range(0, sides).Select(i => MathF.Tau * (i + 0.5f) / sides)
            .Select(a => centre + radius * (right * MathF.Cos(a) + forward * MathF.Sin(a)))];

    /// <summary>The outline in the order that a ring has when its row leads along z.</summary>
    private static Vector3[] Flat(IReadOnlyList<Vector2> outline, float z)
    {
        var area = outline.Select((p, i) => (p, Next: outline[(i + 1) % outline.Count])).Sum(e => e.p.X * e.Next.Y - e.p.Y * e.Next.X);
        return [.. (area > 0f ? outline.Reverse() : outline).Select(p => new Vector3(p, z))];
    }

    /// <summary>A skin over a row of rings, with a lid at both ends unless it is open.</summary>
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
            corners.AddRange([.. CloseRing(rings[0], isFirst: true), .. CloseRing(rings[^1], isFirst: false)]);
        return WithoutDegenerates(corners);
    }

    private static Vector3 Centre(Vector3[] ring) => ring.Aggregate(Vector3.Zero, (sum, p) => sum + p) / ring.Length;

    /// <summary>Closes a ring that bends nowhere inwards; the first ring of a row looks back, the last one on.</summary>
    private static IEnumerable<Vector3> CloseRing(Vector3[] ring, bool isFirst) =>
        Enumerable.Range(1, ring.Length - 2).SelectMany(i => new[] { ring[0], ring[isFirst ? i : i + 1], ring[isFirst ? i + 1 : i] });

    /// <summary>Closes a ring around a point that sees all of it.</summary>
    private static IEnumerable<Vector3> TriangleFan(Vector3[] ring, Vector3 centre, bool isFirst)
    {
        for (var i = 0; i < ring.Length; i++)
        {
            var next = ring[(i + 1) % ring.Length];
            yield return centre;
            yield return isFirst ? ring[i] : next;
            yield return isFirst ? next : ring[i];
        }
    }

    /// <summary>Rings of radius 0 leave triangles without an area.</summary>
    private static Vector3[] WithoutDegenerates(IEnumerable<Vector3> corners) =>
        [.. corners.Chunk(3).Where(t => Vector3.Cross(t[1] - t[0], t[2] - t[0]).Length() > 1e-7f).SelectMany(t => t)];
}
