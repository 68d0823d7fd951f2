using System.Numerics;
using Engine;

namespace Desktop;

/// <summary>What the shader must be set up with. All that is alike in it is drawn together, whatever its colours.</summary>
internal readonly record struct Surface(Texture? Texture, Vector4 TextureFrame, Blending Blending, bool IsUnlit, bool CastsShadow, int Order)
{
    public static Surface Of(Material? material, in SurfaceLook look, bool castsShadow)
    {
        if (material is null)
            return new Surface(null, default, Blending.Opaque, false, castsShadow, 0);
        var blending = material.Blending == Blending.Opaque && look.IsSeenThrough ? Blending.Transparent : material.Blending;
        return new Surface(
            material.MainTexture, material.TextureFrame, blending, material.IsUnlit, castsShadow && blending != Blending.Additive, material.Order);
    }
}
