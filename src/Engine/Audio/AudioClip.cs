namespace Engine;

/// <summary>A sound in memory: 16-bit samples, one or two channels woven together.</summary>
public sealed class AudioClip(short[] samples, int channels, int rate) : Asset
{
    public short[] Samples { get; } = samples;

    public int Channels { get; } = channels;

    /// <summary>Samples per second and channel.</summary>
    public int Rate { get; } = rate;

    /// <summary>
    /// Each play is at most this many half tones higher or lower, and at most this fraction softer, so that a sound that is heard all the
    /// time does not always sound the same.
    /// </summary>
    public (float HalfTones, float Softer) Variation { get; init; }

    /// <summary>In seconds.</summary>
    public float Length => Samples.Length / (float)(Channels * Rate);
}
