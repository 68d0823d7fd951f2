namespace Engine;

/// <summary>
/// One playing clip. The game's thread writes it and the output's thread reads it, without a lock: no value depends on another.
/// </summary>
public sealed class PlayingSound
{
    internal PlayingSound(AudioClip clip, float volume, bool loops)
    {
        Clip = clip;
        Volume = volume;
        Loops = loops;
        var (semitones, volumeDrop) = clip.Variation;
        if (semitones == 0f && volumeDrop == 0f)
            return;
        Detune = MathF.Pow(2f, RandomSource.Cosmetic.Range(-semitones, semitones) / 12f);
        Volume *= 1f - volumeDrop * RandomSource.Cosmetic.NextFraction();
    }

    public AudioClip Clip { get; }

    public bool Loops { get; }

    public bool IsPaused { get; internal set; }

    /// <summary>Playback speed as a factor: 1 plays the clip as recorded, 2 twice as fast and an octave higher.</summary>
    public float Pitch { get; internal set; } = 1f;

    /// <summary>Volume of the left channel, 0 to 1.</summary>
    public float Left { get; internal set; }

    public float Right { get; internal set; }

    /// <summary>
    /// Random factor for the pitch of this sound, within the clip's <see cref="AudioClip.Variation"/>.
    /// It is multiplied by the source's pitch.
    /// </summary>
    internal float Detune { get; } = 1f;

    /// <summary>Volume of this sound alone, including its random variation. It is multiplied by the source's volume.</summary>
    internal float Volume { get; }

    /// <summary>
    /// Playback position in seconds of the clip; it keeps increasing while the clip
    /// loops. The game advances it itself, so clips also end without a sound card.
    /// </summary>
    public float Position { get; internal set; }

    public bool HasEnded => !Loops && Position >= Clip.Length;
}
