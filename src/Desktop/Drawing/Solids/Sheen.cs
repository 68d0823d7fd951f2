using System.Numerics;

namespace Desktop;

/// <summary>What few materials have: a bright rim where the surface turns from the eye, and being seen only near a point.</summary>
internal readonly record struct Sheen(float Rim, Vector3 Point, float Reach)
{
    /// <summary>Only a coat fades away from its point: what it lies on is told the point too, and stays whole.</summary>
    public static Sheen FromMaterial(Material material, bool isOverlay)
    {
        var reach = isOverlay ? material.GetFloat("_DistanceOffsetScale") : 0f;
        return new Sheen(material.GetFloat("_FresnelScale"), reach > 0f ? material.GetVector("_EnchantPoint").AsVector3() : default, reach);
    }

    public void Apply(ShaderProgram shader)
    {
        shader.Set("rim", Rim);
        shader.Set("enchantPoint", new Vector4(Point, Reach > 0f ? 1f / Reach : 0f));
    }
}
