using System.Buffers;
using Engine;
using Raylib_cs;

namespace Desktop;

/// <summary>A mesh in the graphics card's memory, drawn with instancing.</summary>
internal sealed unsafe class GpuMesh : IDisposable
{
    private readonly uint layout;
    private readonly uint buffer;
    private readonly int vertexCount;

    /// <summary>
    /// Uploads the mesh to the graphics card. Vertices are not shared between faces: with flat shading hardly any could be, and this way a
    /// mesh has no limit of 65,536 vertices.
    /// </summary>
    public GpuMesh(Mesh mesh)
    {
        vertexCount = mesh.Indices.Length;
        // Pooled, since a streamed world uploads some tiles every frame.
        var vertices = ArrayPool<MeshVertex>.Shared.Rent(vertexCount);
        for (var i = 0; i < vertexCount; i++)
            vertices[i] = mesh.Vertices[mesh.Indices[i]];
        layout = Rlgl.LoadVertexArray();
        Rlgl.EnableVertexArray(layout);
        fixed (MeshVertex* first = vertices)
            buffer = Rlgl.LoadVertexBuffer(first, vertexCount * sizeof(MeshVertex), false);
        ArrayPool<MeshVertex>.Shared.Return(vertices);
        VertexAttributeBinder.BindFloats(0, 3, sizeof(MeshVertex), 0);
        VertexAttributeBinder.BindFloats(1, 3, sizeof(MeshVertex), 12);
        VertexAttributeBinder.BindFloats(2, 2, sizeof(MeshVertex), 24);
        VertexAttributeBinder.BindColor(3, sizeof(MeshVertex), 32);
        Rlgl.DisableVertexArray();
    }

    /// <summary>Draws the mesh once for each of the instances in the buffer from the index first to first + count - 1.</summary>
    public void Draw(DynamicVertexBuffer instances, int first, int count)
    {
        Rlgl.EnableVertexArray(layout);
        instances.Bind();
        Instance.Bind(4, first);
        Rlgl.DrawVertexArrayInstanced(0, vertexCount, count);
        Rlgl.DisableVertexArray();
    }

    public void Dispose()
    {
        Rlgl.UnloadVertexArray(layout);
        Rlgl.UnloadVertexBuffer(buffer);
    }
}
