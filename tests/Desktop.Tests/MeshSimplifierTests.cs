/*
 * Reduces a two-coloured sphere to fewer and fewer triangles and checks that its size and the
 * border between its colours survive. MakeBall builds the sphere as loose triangles, and one
 * simplifier then serves all the wanted counts in falling order.
 */
using System.Numerics;
using Desktop;
using Engine;
using Xunit;

public sealed class MeshSimplifierTests
{
    private const uint Red = 0xff0000ff;
    private const uint Blue = 0xffff0000;

    [Fact]
    public void Simplified_spheres_keep_size_and_color_borders()
    {
        var ball = MakeBall(rings: 10, sides: 12);
        var simplifier = new MeshSimplifier(ball);
        foreach (var wanted in new[] { 120, 40, 16 })
        {
            var coarse = simplifier.Reduce(wanted);
            // The sphere starts with 10 × 12 × 2 = 240 triangles. For a wanted count of 40,
            // between 20 and 40 may remain.
            Assert.InRange(coarse.Indices.Length / 3, wanted / 2, wanted);
            Assert.InRange(coarse.Bounds.Radius, 0.8f, 1.1f);
            // The border lies at height 0 and the next ring at 0.31, so a colour may stray by
            // about one ring.
            Assert.All(coarse.Vertices, v => Assert.True(v.Rgba == Red ? v.Position.Y > -0.35f : v.Position.Y < 0.35f));
            Assert.Equal(2, coarse.Vertices.Select(v => v.Rgba).Distinct().Count());
        }
    }

    /// <summary>A sphere whose upper half is red and whose lower half is blue.</summary>
    private static Mesh MakeBall(int rings, int sides)
    {
        var vertices = new List<MeshVertex>();
        for (var ring = 0; ring < rings; ring++)
            for (var side = 0; side < sides; side++)
            {
                var a = At(ring, side);
                var b = At(ring, side + 1);
                var c = At(ring + 1, side + 1);
                var d = At(ring + 1, side);
                // No two triangles share a vertex index here; neighbours have only equal positions
                // in common.
                foreach (var corner in new[] { a, b, c, a, c, d })
                    vertices.Add(new MeshVertex(corner, corner, Vector2.Zero, ring < rings / 2 ? Red : Blue));
            }
        return new Mesh([.. vertices], [.. Enumerable.Range(0, vertices.Count)]);

        Vector3 At(int ring, int side)
        {
            var (sin, cos) = MathF.SinCos(MathF.PI * ring / rings);
            var (across, along) = MathF.SinCos(MathF.Tau * (side % sides) / sides);
            // The poles are written out because the sine of a rounded pi is not quite zero, which
            // would give each side a slightly different pole.
            return ring == 0 ? Vector3.UnitY : ring == rings ? -Vector3.UnitY : new Vector3(sin * along, cos, sin * across);
        }
    }
}
