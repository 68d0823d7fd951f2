namespace Engine;

/// <summary>All sounds of the running game. They play in real time, whatever the speed of the game.</summary>
public sealed class SoundSystem
{
    private readonly List<AudioSource> activeSources = [];

    /// <summary>Plays the sounds on the sound card. If null, the game is silent.</summary>
    public ISoundPlayer? Output { get; set; }

    public AudioListener? Listener { get; internal set; }

    internal SceneObject? ListenerObject => Listener?.Owner ?? Camera.Main?.Owner;

    internal void Add(AudioSource source)
    {
        if (!activeSources.ContainsReference(source))
            activeSources.Add(source);
    }

    internal void Advance(float realSeconds)
    {
        var ears = ListenerObject;
        for (var i = activeSources.Count - 1; i >= 0; i--)
            if (!activeSources[i].Advance(realSeconds, ears))
                activeSources.RemoveAt(i);
    }
}
