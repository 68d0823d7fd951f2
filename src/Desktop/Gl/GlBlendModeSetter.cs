using Engine;
using Raylib_cs;

namespace Desktop;

/// <summary>
/// Sets how the next draw calls blend with the image. Call it before choosing a shader: the window library unbinds the shader when the
/// blend mode changes.
/// </summary>
internal static class GlBlendModeSetter
{
    public static void Set(MaterialBlendMode mode)
    {
        if (mode == MaterialBlendMode.Opaque)
        {
            Rlgl.DisableColorBlend();
            return;
        }
        Rlgl.EnableColorBlend();
        Rlgl.SetBlendMode(mode == MaterialBlendMode.Additive ? BlendMode.Additive : BlendMode.Alpha);
    }

    /// <summary>Makes each pixel keep the highest value that is drawn there.</summary>
    public static void SetToMaximum()
    {
        Rlgl.EnableColorBlend();
        Rlgl.SetBlendFactors(Rlgl.ONE, Rlgl.ONE, Rlgl.MAX);
        Rlgl.SetBlendMode(BlendMode.Custom);
    }
}
