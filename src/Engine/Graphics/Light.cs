namespace Engine;

/// <summary>The sun of a scene: directional light along the object's forward axis.</summary>
public sealed class Light : Component
{
    public Color Color { get; set; } = new(1f, 0.95f, 0.85f);

    public float Intensity { get; set; } = 1f;

    /// <summary>Strength of the light that the ground reflects onto objects from below.</summary>
    public float Bounce { get; set; } = 1f;

    protected internal override void OnEnabled() => Game.Current.Rendering.Lights.Add(this);

    protected internal override void OnDisabled() => Game.Current.Rendering.Lights.Remove(this);
}
