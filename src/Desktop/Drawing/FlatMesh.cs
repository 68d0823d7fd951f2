using System.Numerics;
using Raylib_cs;

namespace Desktop;

internal readonly record struct FlatVertex(Vector3 Position, Vector2 Uv, uint Rgba);

/// <summary>Unlit triangles that are laid out anew in every frame: effects, letters, pictures of the interface.</summary>
internal sealed unsafe class FlatMesh : IDisposable
{
    private readonly uint layout = Rlgl.LoadVertexArray();
    private readonly StreamBuffer buffer = new();

    /// <summary>One triangle that covers the whole picture, whose corners are -1 and 1.</summary>
    public static FlatMesh WholePicture()
    {
        var triangle = new FlatMesh();
        triangle.Write([At(-1f, -1f), At(-1f, 3f), At(3f, -1f)]);
        return triangle;

        static FlatVertex At(float x, float y) => new(new Vector3(x, y, 0f), Vector2.Zero, uint.MaxValue);
    }

    public void Write(ReadOnlySpan<FlatVertex> vertices)
    {
        Rlgl.EnableVertexArray(layout);
        buffer.Write(vertices);
        buffer.Bind();
        Attributes.Floats(0, 3, sizeof(FlatVertex), 0);
        Attributes.Floats(1, 2, sizeof(FlatVertex), 12);
        Attributes.Colour(2, sizeof(FlatVertex), 20);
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
