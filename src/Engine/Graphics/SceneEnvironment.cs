namespace Engine;

/// <summary>Ambient light, sky and fog of a scene. Each scene has its own settings, which game code may change.</summary>
public sealed record SceneEnvironment
{
    /// <summary>Light that reaches every surface from all sides.</summary>
    public Color Ambient { get; set; } = new(0.45f, 0.48f, 0.55f);

    public Color Sky { get; set; } = new(0.55f, 0.72f, 0.9f);

    public Color Fog { get; set; } = new(0.7f, 0.8f, 0.9f);

    /// <summary>Distance from the camera at which the fog begins.</summary>
    public float FogStart { get; set; } = 60f;

    /// <summary>
    /// Distance from the camera beyond which only fog is visible. There is no fog if this is not greater than <see cref="FogStart"/>.
    /// </summary>
    public float FogEnd { get; set; } = 300f;
}
