using System.Numerics;
using Engine;

namespace Desktop;

/// <summary>What the shader must be set up with. All that is alike in it is drawn together, whatever its colours.</summary>
internal readonly record struct Surface(
    Texture? Texture, Vector4 TextureFrame, Blending Blending, bool IsUnlit, bool CastsShadow, int Order, Sheen Sheen = default)
{
    /// <summary>A coat counts as seen through, which draws it after the surface that it lies on.</summary>
    public static Surface Of(Material? material, in SurfaceLook look, bool castsShadow, bool isCoat)
    {
        if (material is null)
            return new Surface(null, default, Blending.Opaque, false, castsShadow, 0);
        var blending = material.Blending == Blending.Opaque && (look.IsSeenThrough || isCoat) ? Blending.Transparent : material.Blending;
        castsShadow &= blending != Blending.Additive && !isCoat;
        return new Surface(material.MainTexture, material.TextureFrame, blending,
            material.IsUnlit, castsShadow, material.Order, Sheen.Of(material, isCoat));
    }
}
