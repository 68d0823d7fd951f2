using System.Numerics;
using Raylib_cs;

namespace Desktop;

internal readonly record struct UnlitVertex(Vector3 Position, Vector2 Uv, uint Rgba);

/// <summary>Unlit triangles that are rewritten every frame: effects, glyphs and images of the interface.</summary>
internal sealed unsafe class DynamicMesh : IDisposable
{
    private readonly uint layout = Rlgl.LoadVertexArray();
    private readonly DynamicVertexBuffer buffer = new();

    /// <summary>Creates a mesh with a single triangle that covers the whole render target, whose coordinates reach from -1 to 1.</summary>
    public static DynamicMesh FullScreenTriangle()
    {
        var triangle = new DynamicMesh();
        triangle.Write([At(-1f, -1f), At(-1f, 3f), At(3f, -1f)]);
        return triangle;

        static UnlitVertex At(float x, float y) => new(new Vector3(x, y, 0f), Vector2.Zero, uint.MaxValue);
    }

    public void Write(ReadOnlySpan<UnlitVertex> vertices)
    {
        Rlgl.EnableVertexArray(layout);
        buffer.Write(vertices);
        buffer.Bind();
        VertexAttributeBinder.BindFloats(0, 3, sizeof(UnlitVertex), 0);
        VertexAttributeBinder.BindFloats(1, 2, sizeof(UnlitVertex), 12);
        VertexAttributeBinder.BindColor(2, sizeof(UnlitVertex), 20);
        Rlgl.DisableVertexArray();
    }

    public void Draw(int first, int count)
    {
        Rlgl.EnableVertexArray(layout);
        Rlgl.DrawVertexArray(first, count);
        Rlgl.DisableVertexArray();
    }

    public void Dispose()
    {
        Rlgl.UnloadVertexArray(layout);
        buffer.Dispose();
    }
}
