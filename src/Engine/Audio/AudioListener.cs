namespace Engine;

/// <summary>The point from which the scene is heard. Without a listener it is the main camera.</summary>
public sealed class AudioListener : Component
{
    protected internal override void OnEnabled() => Game.Current.Sound.Listeners.Add(this);

    protected internal override void OnDisabled() => Game.Current.Sound.Listeners.Remove(this);
}
