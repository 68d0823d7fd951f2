/*
 * Holds one vertex buffer whose contents each Write replaces from the start, reallocating it only
 * when the items need more bytes than it has.
 */
using Raylib_cs;

namespace Desktop;

/// <summary>A vertex buffer that is rewritten every frame and grows as needed.</summary>
internal sealed unsafe class DynamicVertexBuffer : IDisposable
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
            // Half as much again is reserved, so slow growth seldom reallocates: 1,000 bytes
            // reserve 1,500. The buffer's id changes here, so Bind must follow Write.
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
