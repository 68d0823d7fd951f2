namespace Engine;

/// <summary>The ears of the scene; the main camera hears where there is none.</summary>
public sealed class AudioListener : Component
{
    protected internal override void OnEnabled() => Game.Current.Sound.Listener = this;

    protected internal override void OnDisabled()
    {
        if (Game.Current.Sound.Listener == this)
            Game.Current.Sound.Listener = null;
    }
}
