/*
 * Splits each walkable rectangle into two triangles with four vertices of its own, so adjacent
 * rectangles repeat the points where they meet.
 */
using System.Numerics;

namespace Engine;

/// <summary>The walkable ground as triangles, with three indices and one area number for each.</summary>
public sealed record NavMeshTriangulation(Vector3[] Vertices, int[] Indices, int[] Areas)
{
    internal static NavMeshTriangulation Create(IEnumerable<NavRect> rects)
    {
        var vertices = new List<Vector3>();
        var indices = new List<int>();
        var areas = new List<int>();
        foreach (var rect in rects)
        {
            // The count is taken before the corners are added, so it is the index of the first.
            var (bounds, first) = (rect.Bounds, vertices.Count);
            vertices.Add(rect.Plane.ToWorld(new Vector2(bounds.Left, bounds.Near)));
            vertices.Add(rect.Plane.ToWorld(new Vector2(bounds.Left, bounds.Far)));
            vertices.Add(rect.Plane.ToWorld(new Vector2(bounds.Right, bounds.Far)));
            vertices.Add(rect.Plane.ToWorld(new Vector2(bounds.Right, bounds.Near)));
            // For the second rectangle: 4, 5, 6 and 4, 6, 7, both wound the same way.
            indices.AddRange([first, first + 1, first + 2, first, first + 2, first + 3]);
            // Added twice, once per triangle, so that Areas[i] matches the indices from 3 * i.
            areas.AddRange([rect.Area, rect.Area]);
        }
        return new NavMeshTriangulation([.. vertices], [.. indices], [.. areas]);
    }
}
