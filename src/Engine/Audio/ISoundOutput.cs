namespace Engine;

/// <summary>Where sound becomes audible. Without a sound card a game has none, and its clips end in time all the same.</summary>
public interface ISoundOutput
{
    /// <summary>
    /// Makes a voice heard from the start of its clip, to the clip's end or until it is stopped. The game changes the voice's
    /// loudness, pitch and pause while it sounds.
    /// </summary>
    void Start(Voice voice);

    void Stop(Voice voice);
}
