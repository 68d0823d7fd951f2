using Raylib_cs;

namespace Desktop;

/// <summary>Vertices or instances that are written anew in every frame. It grows with what it is given.</summary>
internal sealed unsafe class StreamBuffer : IDisposable
{
    private uint id;
    private int size;

    public void Write<T>(ReadOnlySpan<T> items) where T : unmanaged
    {
        if (items.IsEmpty)
            return;
        var bytes = items.Length * sizeof(T);
        if (bytes > size)
        {
            Dispose();
            size = bytes + bytes / 2;
            id = Rlgl.LoadVertexBuffer(null, size, true);
        }
        fixed (T* first = items)
            Rlgl.UpdateVertexBuffer(id, first, bytes, 0);
    }

    public void Bind() => Rlgl.EnableVertexBuffer(id);

    public void Dispose()
    {
        if (id != 0)
            Rlgl.UnloadVertexBuffer(id);
        (id, size) = (0, 0);
    }
}
