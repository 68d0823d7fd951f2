/*
 * Collects coloured triangles and turns them into a mesh. Quad, Turned and Box all end in
 * Triangle, which gives each face its own three vertices and one normal, so edges stay hard. Build
 * copies what has been gathered and does not clear it, so use a new builder for each separate
 * mesh.
 */
using System.Numerics;
using Engine;

namespace Bench;

/// <summary>Puts flat-shaded meshes together, face by face.</summary>
internal sealed class MeshBuilder
{
    private readonly List<MeshVertex> vertices = [];

    /// <summary>Corners clockwise, as seen from outside.</summary>
    public void Triangle(Vector3 a, Vector3 b, Vector3 c, Color color)
    {
        // The order of the corners decides which way the normal points; swapping two turns the
        // face round.
        var normal = Vector3.Cross(b - a, c - a).Normalized();
        var rgba = color.ToRgba();
        vertices.Add(new MeshVertex(a, normal, Vector2.Zero, rgba));
        vertices.Add(new MeshVertex(b, normal, Vector2.Zero, rgba));
        vertices.Add(new MeshVertex(c, normal, Vector2.Zero, rgba));
    }

    public void Quad(Vector3 a, Vector3 b, Vector3 c, Vector3 d, Color color)
    {
        // Split along a to c, so the four corners should lie in one plane to look like one face.
        Triangle(a, b, c, color);
        Triangle(a, c, d, color);
    }

    /// <summary>A column of rings: each with its height, radius and the colour of the band below it. A radius of 0 closes it to a tip.</summary>
    public void Turned(Vector3 foot, int sides, float turn, params (float Height, float Radius, Color Color)[] rings)
    {
        for (var r = 1; r < rings.Length; r++)
            for (var s = 0; s < sides; s++)
            {
                var (low, high) = (rings[r - 1], rings[r]);
                Vector3 Corner((float Height, float Radius, Color) ring, int side)
                {
                    var angle = (side * MathF.Tau / sides) + turn;
                    return foot + new Vector3(MathF.Cos(angle) * ring.Radius, ring.Height, MathF.Sin(angle) * ring.Radius);
                }
                // A ring of radius 0 has all its corners in one point, so the triangle with two
                // corners on it would have no area and is left out. Fewer than two rings add
                // nothing.
                if (high.Radius > 0f)
                    Triangle(Corner(low, s), Corner(high, s), Corner(high, s + 1), high.Color);
                if (low.Radius > 0f)
                    Triangle(Corner(low, s), Corner(high, s + 1), Corner(low, s + 1), high.Color);
            }
    }

    public void Box(Vector3 centre, Vector3 size, Color color)
    {
        var h = size / 2f;
        // Takes -1 or 1 for each axis: with a size of (2, 4, 2), At(1, 1, -1) lies (1, 2, -1) from
        // the centre.
        Vector3 At(int x, int y, int z) => centre + new Vector3(x * h.X, y * h.Y, z * h.Z);
        Quad(At(-1, -1, -1), At(-1, 1, -1), At(1, 1, -1), At(1, -1, -1), color);
        Quad(At(1, -1, 1), At(1, 1, 1), At(-1, 1, 1), At(-1, -1, 1), color);
        Quad(At(-1, -1, 1), At(-1, 1, 1), At(-1, 1, -1), At(-1, -1, -1), color);
        Quad(At(1, -1, -1), At(1, 1, -1), At(1, 1, 1), At(1, -1, 1), color);
        Quad(At(-1, 1, -1), At(-1, 1, 1), At(1, 1, 1), At(1, 1, -1), color);
        Quad(At(-1, -1, 1), At(-1, -1, -1), At(1, -1, -1), At(1, -1, 1), color);
    }

    /// <summary>
    /// No vertex is shared, so the indices simply count up.
    /// </summary>
    public Mesh Build(string name) => new([.. vertices], [.. Enumerable.Range(0, vertices.Count)]) { Name = name };
}
