using Raylib_cs;

namespace Desktop;

/// <summary>Describes the layout of the bound vertex buffer to the graphics library.</summary>
internal static class VertexAttributeBinder
{
    /// <summary>Makes a shader input read floats from the bound vertex buffer.</summary>
    /// <param name="slot">The shader's input location.</param>
    /// <param name="stride">Bytes from one vertex, or one instance, to the next.</param>
    public static void BindFloats(uint slot, int count, int stride, int offset, bool perInstance = false) =>
        Bind(slot, count, Rlgl.FLOAT, false, stride, offset, perInstance);

    /// <summary>Makes a shader input read colours from the bound vertex buffer: four bytes, converted to floats from 0 to 1.</summary>
    public static void BindColor(uint slot, int stride, int offset, bool perInstance = false) =>
        Bind(slot, 4, Rlgl.UNSIGNED_BYTE, true, stride, offset, perInstance);

    private static void Bind(uint slot, int count, int type, bool isFraction, int stride, int offset, bool perInstance)
    {
        Rlgl.SetVertexAttribute(slot, count, type, isFraction, stride, offset);
        Rlgl.EnableVertexAttribute(slot);
        if (perInstance)
            Rlgl.SetVertexAttributeDivisor(slot, 1);
    }
}
