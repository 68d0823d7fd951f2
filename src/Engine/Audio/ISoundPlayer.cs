namespace Engine;

/// <summary>Plays the game's sounds. A game without a window has no player, but its clips still take their time and end.</summary>
public interface ISoundPlayer
{
    /// <summary>
    /// Plays a sound from the start of its clip until the clip ends or <see cref="Stop"/> is called. The game changes volume, pitch and
    /// pause while it plays.
    /// </summary>
    void Start(PlayingSound playingSound);

    void Stop(PlayingSound playingSound);
}
