namespace Engine;

/// <summary>Plays voices on the sound card. Without a sound card the game has no output, but clips still take their time and end.</summary>
public interface ISoundPlayer
{
    /// <summary>
    /// Plays a voice from the start of its clip until the clip ends or <see cref="Stop"/> is called. The game changes volume, pitch and
    /// pause while it plays.
    /// </summary>
    void Start(PlayingSound playingSound);

    void Stop(PlayingSound playingSound);
}
