namespace Engine;

/// <summary>All sounds of the running game. They play in real time, whatever the speed of the game.</summary>
public sealed class SoundSystem
{
    private readonly List<AudioSource> activeSources = [];

    /// <summary>Plays the sounds. If null, the game is silent.</summary>
    public ISoundPlayer? Output { get; set; }

    /// <summary>Of the active listeners, the one that was enabled last. Null if there is none.</summary>
    public AudioListener? Listener => Listeners.LastOrDefault();

    /// <summary>The active listeners, in the order in which they were enabled.</summary>
    internal List<AudioListener> Listeners { get; } = [];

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
