using System.Numerics;
using System.Runtime.InteropServices;

namespace Desktop;

/// <summary>One instance of a mesh in the layout that the shaders read: its transform and the colours of its material.</summary>
[StructLayout(LayoutKind.Sequential)]
internal readonly struct Instance(in Matrix4x4 worldMatrix, in MaterialColors colors)
{
    private readonly Vector4 toX = new(worldMatrix.M11, worldMatrix.M21, worldMatrix.M31, worldMatrix.M41);
    private readonly Vector4 toY = new(worldMatrix.M12, worldMatrix.M22, worldMatrix.M32, worldMatrix.M42);
    private readonly Vector4 toZ = new(worldMatrix.M13, worldMatrix.M23, worldMatrix.M33, worldMatrix.M43);
    private readonly Vector4 tint = colors.Tint;
    private readonly Vector3 glow = colors.Glow;
    private readonly uint team = colors.Team;

    /// <summary>
    /// Binds the instances in the current buffer, starting at <paramref name="first"/>, to the shader inputs from <paramref name="slot"/>.
    /// </summary>
    public static void Bind(uint slot, int first)
    {
        const int Rows = 4, RowBytes = 4 * sizeof(float), GlowAt = Rows * RowBytes, TeamAt = GlowAt + 3 * sizeof(float);
        var size = Marshal.SizeOf<Instance>();
        var start = first * size;
        for (var row = 0; row < Rows; row++)
            VertexAttributeBinder.BindFloats(slot + (uint)row, 4, size, start + row * RowBytes, perInstance: true);
        VertexAttributeBinder.BindFloats(slot + Rows, 3, size, start + GlowAt, perInstance: true);
        VertexAttributeBinder.BindColor(slot + Rows + 1, size, start + TeamAt, perInstance: true);
    }
}
