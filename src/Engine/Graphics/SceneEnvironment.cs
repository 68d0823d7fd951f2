namespace Engine;

/// <summary>The light and the air of a scene; each scene brings its own, and game code may change it.</summary>
public sealed record SceneEnvironment
{
    /// <summary>The light that reaches every surface from all sides.</summary>
    public Color Ambient { get; set; } = new(0.45f, 0.48f, 0.55f);

    public Color Sky { get; set; } = new(0.55f, 0.72f, 0.9f);

    public Color Fog { get; set; } = new(0.7f, 0.8f, 0.9f);

    /// <summary>Distance from the camera at which the fog begins.</summary>
    public float FogStart { get; set; } = 60f;

    /// <summary>Distance at which nothing else is seen; no fog when it is not above <see cref="FogStart"/>.</summary>
    public float FogEnd { get; set; } = 300f;
}
