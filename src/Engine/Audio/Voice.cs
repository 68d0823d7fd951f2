namespace Engine;

/// <summary>One sounding clip. The game's thread sets it, the output's thread reads it; each value stands for itself.</summary>
public sealed class Voice
{
    internal Voice(AudioClip clip, float volume, bool loops)
    {
        (Clip, Volume, Loops) = (clip, volume, loops);
        var (halfTones, softer) = clip.Variation;
        if (halfTones == 0f && softer == 0f)
            return;
        Detune = MathF.Pow(2f, RandomSource.Cosmetic.Range(-halfTones, halfTones) / 12f);
        Volume *= 1f - softer * RandomSource.Cosmetic.NextFraction();
    }

    public AudioClip Clip { get; }

    public bool Loops { get; }

    public bool IsPaused { get; internal set; }

    /// <summary>How fast the clip runs, 1 as recorded.</summary>
    public float Pitch { get; internal set; } = 1f;

    /// <summary>Loudness in the left ear, 0 to 1.</summary>
    public float Left { get; internal set; }

    public float Right { get; internal set; }

    /// <summary>Factor on the source's pitch.</summary>
    internal float Detune { get; } = 1f;

    /// <summary>Its own part of the source's volume.</summary>
    internal float Volume { get; }

    /// <summary>How far the clip has run by the game's own clock, in seconds of the clip.</summary>
    internal float Position { get; set; }

    internal bool HasEnded => !Loops && Position >= Clip.Length;
}
