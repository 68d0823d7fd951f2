using System.Numerics;

namespace Desktop;

/// <summary>
/// How a material changes the colours of its mesh: they are multiplied by the tint, whose W is the opacity, and then the glow is added. The
/// team colour multiplies only vertex colours without opacity of their own.
/// </summary>
internal readonly record struct MaterialColors(Vector4 Tint, Vector3 Glow, uint Team)
{
    public static MaterialColors Plain { get; } = new(Vector4.One, Vector3.Zero, uint.MaxValue);

    public bool IsTransparent => Tint.W < 0.999f;

    public static MaterialColors FromMaterial(Material? material)
    {
        if (material is null)
            return Plain;
        var tint = new Vector4(material.Color.Rgb, material.Color.A);
        tint.W *= FractionOf("_TransVal") * FractionOf("_Cutoff");
        var glow = Vector3.Zero;
        Blend("_Color2", material.GetFloat("_Change_Value2"));
        Blend("_Color3", material.GetFloat("_Change_Value1"));
        if (material.Has("_Color1"))
            glow += material.GetColor("_Color1").Rgb;
        return new MaterialColors(tint, glow, material.GetColor("_TeamColor").ToRgba());

        // Figures fade by "_TransVal", other objects by "_Cutoff"; without the property they are opaque.
        float FractionOf(string property) => material.Has(property) ? material.GetFloat(property) : 1f;

        void Blend(string property, float fraction)
        {
            if (fraction <= 0f)
                return;
            tint = new Vector4(tint.AsVector3() * (1f - fraction), tint.W);
            glow = glow * (1f - fraction) + material.GetColor(property).Rgb * fraction;
        }
    }
}
