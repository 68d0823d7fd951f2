using System.Numerics;

namespace Desktop;

/// <summary>Two rare material effects: a bright rim at grazing angles, and visibility only within a radius around a point.</summary>
internal readonly record struct Sheen(float Rim, Vector3 Point, float Radius)
{
    /// <summary>
    /// Reads from a material how bright its rim is, and in which radius it is visible. Only overlay materials are limited to a radius: the
    /// material below has the same property, but stays visible everywhere.
    /// </summary>
    public static Sheen FromMaterial(Material material, bool isOverlay)
    {
        var reach = isOverlay ? material.GetFloat("_DistanceOffsetScale") : 0f;
        return new Sheen(material.GetFloat("_FresnelScale"), reach > 0f ? material.GetVector("_EnchantPoint").AsVector3() : default, reach);
    }

    public void Apply(ShaderProgram shader)
    {
        shader.Set("rim", Rim);
        shader.Set("enchantPoint", new Vector4(Point, Radius > 0f ? 1f / Radius : 0f));
    }
}
