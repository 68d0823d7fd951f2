using Engine;

namespace GameHost;

/// <summary>
/// Applies the light and atmosphere of a landscape to the scene, for scenes that load their landscape later. Belongs to the landscape's
/// object.
/// </summary>
public sealed class LandscapeEnvironmentSetter : Component
{
    public SceneEnvironment Atmosphere { get; set; } = new();

    protected override void OnEnabled() => Game.Current.Rendering.Environment = Atmosphere;
}
