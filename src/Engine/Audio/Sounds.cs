namespace Engine;

/// <summary>All that sounds in the running game. Sound runs in real time whatever the time scale.</summary>
public sealed class Sounds
{
    private readonly List<AudioSource> sounding = [];

    /// <summary>Null keeps the game silent.</summary>
    public ISoundOutput? Output { get; set; }

    public AudioListener? Listener { get; internal set; }

    internal SceneObject? Ears => Listener?.Owner ?? Camera.Main?.Owner;

    internal void Add(AudioSource source)
    {
        if (!sounding.ContainsSame(source))
            sounding.Add(source);
    }

    internal void Advance(float realSeconds)
    {
        var ears = Ears;
        for (var i = sounding.Count - 1; i >= 0; i--)
            if (!sounding[i].Advance(realSeconds, ears))
                sounding.RemoveAt(i);
    }
}
