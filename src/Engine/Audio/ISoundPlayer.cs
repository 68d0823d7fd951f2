namespace Engine;

/// <summary>Plays the game's sounds on the sound card. Without one there is no player, but clips still take their time and end.</summary>
public interface ISoundPlayer
{
    /// <summary>
    /// Plays a sound from the start of its clip until the clip ends or <see cref="Stop"/> is called. The game changes volume, pitch and
    /// pause while it plays.
    /// </summary>
    void Start(PlayingSound playingSound);

    void Stop(PlayingSound playingSound);
}
