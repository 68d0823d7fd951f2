using System.Numerics;
using Engine;

namespace Desktop;

/// <summary>What the shader must be set up with. All that is alike in it is drawn together, whatever its colours.</summary>
internal readonly record struct SurfaceState(
    Texture? Texture, Vector4 TextureFrame, MaterialBlendMode Blending, bool IsUnlit, bool CastsShadow, int Order, Sheen Sheen = default)
{
    /// <summary>A coat counts as seen through, which draws it after the surface that it lies on.</summary>
    public static SurfaceState FromMaterial(Material? material, in SurfaceColors colors, bool castsShadow, bool isOverlay)
    {
        if (material is null)
            return new SurfaceState(null, default, MaterialBlendMode.Opaque, false, castsShadow, 0);
        var mode = material.Blending == MaterialBlendMode.Opaque && (colors.IsTransparent || isOverlay) ? MaterialBlendMode.Transparent
            : material.Blending;
        castsShadow &= mode != MaterialBlendMode.Additive && !isOverlay;
        return new SurfaceState(material.MainTexture, material.TextureFrame, mode,
            material.IsUnlit, castsShadow, material.Order, Sheen.FromMaterial(material, isOverlay));
    }
}
