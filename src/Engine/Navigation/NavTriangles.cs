/*
 * Turns each rectangular patch of ground into two triangles, its corners lifted onto the patch's
 * plane.
 */
using System.Numerics;

namespace Engine;

/// <summary>The walkable ground as triangles: three indices and one area for each.</summary>
public sealed record NavTriangles(Vector3[] Vertices, int[] Indices, int[] Areas)
{
    internal static NavTriangles Of(IEnumerable<NavPatch> patches)
    {
        var (vertices, indices, areas) = (new List<Vector3>(), new List<int>(), new List<int>());
        foreach (var patch in patches)
        {
            // Read before the corners go in, so it is the index of this patch's first one; patches
            // share no vertices.
            var (bounds, first) = (patch.Bounds, vertices.Count);
            vertices.Add(patch.Plane.Lift(new Vector2(bounds.Left, bounds.Near)));
            vertices.Add(patch.Plane.Lift(new Vector2(bounds.Left, bounds.Far)));
            vertices.Add(patch.Plane.Lift(new Vector2(bounds.Right, bounds.Far)));
            vertices.Add(patch.Plane.Lift(new Vector2(bounds.Right, bounds.Near)));
            // Both triangles share the left-near to right-far diagonal; a second patch gives 4, 5,
            // 6 and 4, 6, 7.
            indices.AddRange([first, first + 1, first + 2, first, first + 2, first + 3]);
            areas.AddRange([patch.Area, patch.Area]);
        }
        return new NavTriangles([.. vertices], [.. indices], [.. areas]);
    }
}
