using System.Numerics;

namespace Engine;

public enum MaterialBlendMode { Opaque, Transparent, Additive }

/// <summary>
/// Appearance of a surface. Game code sets properties by name. The renderer uses "_Color", "_MainTex" and the properties that its shaders
/// know, and ignores others.
/// </summary>
public sealed class Material : Asset
{
    private Dictionary<string, Color> colors = [];
    private Dictionary<string, float> floats = [];
    private Dictionary<string, Vector4> vectors = [];
    private Dictionary<string, Texture?> textures = [];

    public Color Color { get; set; } = Color.White;

    public Texture? MainTexture { get; set; }

    public MaterialBlendMode Blending { get; set; }

    /// <summary>Whether lights have no effect on the surface: for effects, flags and signs.</summary>
    public bool IsUnlit { get; set; }

    /// <summary>Scale (x, y) and offset (z, w) of the main texture.</summary>
    public Vector4 TextureTransform { get; set; } = new(1f, 1f, 0f, 0f);

    /// <summary>
    /// Drawing order; lower values are drawn first. It applies among all
    /// particles, trails and sprites, and among meshes with the same blending.
    /// </summary>
    public int Order { get; set; }

    public Color GetColor(string property) =>
        property == "_Color" ? Color : colors.GetValueOrDefault(property, Color.White);

    public void SetColor(string property, Color value)
    {
        if (property == "_Color")
            Color = value;
        else
            colors[property] = value;
    }

    public float GetFloat(string property) => floats.GetValueOrDefault(property);

    public void SetFloat(string property, float value) => floats[property] = value;

    public Vector4 GetVector(string property) => vectors.GetValueOrDefault(property);

    public void SetVector(string property, Vector4 value) => vectors[property] = value;

    public Texture? GetTexture(string property) => property == "_MainTex" ? MainTexture : textures.GetValueOrDefault(property);

    public void SetTexture(string property, Texture? value)
    {
        if (property == "_MainTex")
            MainTexture = value;
        else
            textures[property] = value;
    }

    public bool Has(string property) => property is "_Color" or "_MainTex"
        || colors.ContainsKey(property) || floats.ContainsKey(property) || vectors.ContainsKey(property) || textures.ContainsKey(property);

    public Material Copy() => new()
    {
        Name = Name,
        Color = Color,
        MainTexture = MainTexture,
        Blending = Blending,
        IsUnlit = IsUnlit,
        TextureTransform = TextureTransform,
        Order = Order,
        colors = new Dictionary<string, Color>(colors),
        floats = new Dictionary<string, float>(floats),
        vectors = new Dictionary<string, Vector4>(vectors),
        textures = new Dictionary<string, Texture?>(textures),
    };
}
