using System.Numerics;
using Engine;

namespace Desktop;

/// <summary>The scene's light as the shaders take it.</summary>
internal readonly struct SceneLightUniforms
{
    /// <summary>Minimum height of the sun for shadows, from 0 (horizon) to 1 (zenith), which limits the length of shadows.</summary>
    private const float MinSunHeight = 0.25f;

    private SceneLightUniforms(Vector3 toSun, Vector3 colour, Vector3 ambient, float bounce)
    {
        ToSun = toSun;
        LightColor = colour;
        Ambient = ambient;
        Bounce = ambient * 0.7f + colour * new Vector3(0.16f, 0.15f, 0.08f) * bounce;
    }

    /// <summary>The light for models in the interface, which always comes from the upper left.</summary>
    public static SceneLightUniforms ForInterface { get; } =
        new(Vector3.Normalize(new Vector3(-0.4f, 0.7f, -0.6f)), new Vector3(0.75f), new Vector3(0.55f), 0f);

    public Vector3 ToSun { get; }

    public Vector3 LightColor { get; }

    /// <summary>Colour of the light from the sky, which also reaches surfaces in shadow.</summary>
    public Vector3 Ambient { get; }

    /// <summary>Colour of the light that the ground reflects.</summary>
    public Vector3 Bounce { get; }

    /// <summary>Offset along the ground from a shadow to the point that casts it, per unit of that point's height.</summary>
    public Vector2 ShadowSlope => ToSun.ToGround() / MathF.Max(ToSun.Y, MinSunHeight);

    /// <summary>The fraction of its red, green and blue light that level ground loses in shadow.</summary>
    public Vector3 ShadowColor
    {
        get
        {
            var direct = LightColor * MathF.Max(ToSun.Y, 0f);
            return direct / (direct + Ambient + new Vector3(0.001f));
        }
    }

    public static SceneLightUniforms FromScene(SceneRendererRegistry registry)
    {
        var ambient = registry.Environment.Ambient.Rgb;
        return registry.Sun is { } sun
            ? new SceneLightUniforms(-sun.Owner.Forward, sun.Color.Rgb * sun.Intensity, ambient, sun.Bounce)
            : new SceneLightUniforms(Vector3.UnitY, Vector3.Zero, ambient, 0f);
    }

    public void Apply(ShaderProgram shader)
    {
        shader.Set("toSun", ToSun);
        shader.Set("sun", LightColor);
        shader.Set("ambient", Ambient);
        shader.Set("bounce", Bounce);
    }
}
