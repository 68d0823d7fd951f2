using Engine;
using Raylib_cs;

namespace Desktop;

/// <summary>
/// How what is drawn next mixes with what is there. Choose it before the shader: the window library puts the shader aside when the
/// way of mixing changes.
/// </summary>
internal static class BlendState
{
    public static void Use(Blending blending)
    {
        if (blending == Blending.Opaque)
        {
            Rlgl.DisableColorBlend();
            return;
        }
        Rlgl.EnableColorBlend();
        Rlgl.SetBlendMode(blending == Blending.Additive ? BlendMode.Additive : BlendMode.Alpha);
    }
}
