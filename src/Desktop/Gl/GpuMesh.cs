using System.Buffers;
using Engine;
using Raylib_cs;

namespace Desktop;

/// <summary>A mesh on the graphics card, drawn as often at once as there are instances.</summary>
internal sealed unsafe class GpuMesh : IDisposable
{
    private readonly uint layout;
    private readonly uint buffer;
    private readonly int corners;

    /// <summary>
    /// The faces share no corners: flat shading leaves next to none to share, and any number of them can be drawn this way.
    /// </summary>
    public GpuMesh(Mesh mesh)
    {
        corners = mesh.Indices.Length;
        // While the world streams by, some tiles come in each frame.
        var vertices = ArrayPool<MeshVertex>.Shared.Rent(corners);
        for (var i = 0; i < corners; i++)
            vertices[i] = mesh.Vertices[mesh.Indices[i]];
        layout = Rlgl.LoadVertexArray();
        Rlgl.EnableVertexArray(layout);
        fixed (MeshVertex* first = vertices)
            buffer = Rlgl.LoadVertexBuffer(first, corners * sizeof(MeshVertex), false);
        ArrayPool<MeshVertex>.Shared.Return(vertices);
        VertexAttributes.BindFloats(0, 3, sizeof(MeshVertex), 0);
        VertexAttributes.BindFloats(1, 3, sizeof(MeshVertex), 12);
        VertexAttributes.BindFloats(2, 2, sizeof(MeshVertex), 24);
        VertexAttributes.BindColor(3, sizeof(MeshVertex), 32);
        Rlgl.DisableVertexArray();
    }

    /// <summary>Draws the instances from <paramref name="first"/> on in the buffer.</summary>
    public void Draw(StreamBuffer instances, int first, int count)
    {
        Rlgl.EnableVertexArray(layout);
        instances.Bind();
        Instance.Bind(4, first);
        Rlgl.DrawVertexArrayInstanced(0, corners, count);
        Rlgl.DisableVertexArray();
    }

    public void Dispose()
    {
        Rlgl.UnloadVertexArray(layout);
        Rlgl.UnloadVertexBuffer(buffer);
    }
}
