using System.Numerics;
using System.Runtime.InteropServices;

namespace Desktop;

/// <summary>One drawn copy of a mesh, as the shaders read it: where it stands and how its material differs from the others'.</summary>
[StructLayout(LayoutKind.Sequential)]
internal readonly struct Instance(in Matrix4x4 place, in SurfaceColors colors)
{
    private readonly Vector4 toX = new(place.M11, place.M21, place.M31, place.M41);
    private readonly Vector4 toY = new(place.M12, place.M22, place.M32, place.M42);
    private readonly Vector4 toZ = new(place.M13, place.M23, place.M33, place.M43);
    private readonly Vector4 tint = colors.Tint;
    private readonly Vector3 glow = colors.Glow;
    private readonly uint team = colors.Team;

    /// <summary>Lays the instances of the bound buffer to the shader's inputs from <paramref name="slot"/> on.</summary>
    public static void Bind(uint slot, int first)
    {
        const int Rows = 4, RowBytes = 4 * sizeof(float), GlowAt = Rows * RowBytes, TeamAt = GlowAt + 3 * sizeof(float);
        var size = Marshal.SizeOf<Instance>();
        var start = first * size;
        for (var row = 0; row < Rows; row++)
            VertexAttributes.BindFloats(slot + (uint)row, 4, size, start + row * RowBytes, perInstance: true);
        VertexAttributes.BindFloats(slot + Rows, 3, size, start + GlowAt, perInstance: true);
        VertexAttributes.BindColor(slot + Rows + 1, size, start + TeamAt, perInstance: true);
    }
}
