using System.Numerics;
using Engine;

namespace Desktop;

/// <summary>Shader settings of a surface. Meshes with equal settings are drawn together, whatever their colours.</summary>
internal readonly record struct SurfaceBatchKey(
    Texture? Texture, Vector4 TextureTransform, MaterialBlendMode Blending, bool IsUnlit, bool CastsShadow, int Order,
    Sheen Sheen = default)
{
    /// <summary>
    /// Creates the key of the batch in which a surface with this material is drawn. Overlays count as transparent, so that they are drawn
    /// after the surface below them. Like additive surfaces, they never cast shadows.
    /// </summary>
    public static SurfaceBatchKey FromMaterial(Material? material, in MaterialColors colors, bool castsShadow, bool isOverlay)
    {
        if (material is null)
            return new SurfaceBatchKey(null, default, MaterialBlendMode.Opaque, false, castsShadow, 0);
        var mode = material.Blending == MaterialBlendMode.Opaque && (colors.IsTransparent || isOverlay)
            ? MaterialBlendMode.Transparent
            : material.Blending;
        castsShadow &= mode != MaterialBlendMode.Additive && !isOverlay;
        return new SurfaceBatchKey(
            material.MainTexture, material.TextureTransform, mode, material.IsUnlit, castsShadow, material.Order,
            Sheen.FromMaterial(material, isOverlay));
    }
}
