using Engine;
using Raylib_cs;

namespace Desktop;

/// <summary>
/// How what is drawn next mixes with what is there. Choose it before the shader: the window library puts the shader aside when the
/// way of mixing changes.
/// </summary>
internal static class BlendState
{
    public static void Use(MaterialBlendMode mode)
    {
        if (mode == MaterialBlendMode.Opaque)
        {
            Rlgl.DisableColorBlend();
            return;
        }
        Rlgl.EnableColorBlend();
        Rlgl.SetBlendMode(mode == MaterialBlendMode.Additive ? BlendMode.Additive : BlendMode.Alpha);
    }
}
