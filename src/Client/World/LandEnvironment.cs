using Engine;

namespace GameHost;

/// <summary>Gives the scene the light and the air of the land that it sits on, for scenes whose land is put in later.</summary>
public sealed class LandEnvironment : Component
{
    public SceneEnvironment Look { get; set; } = new();

    protected override void OnEnabled() => Game.Current.RenderList.Environment = Look;
}
