namespace Engine;

/// <summary>A sound in memory: 16-bit samples, mono or interleaved stereo.</summary>
public sealed class AudioClip(short[] samples, int channels, int rate) : Asset
{
    public short[] Samples { get; } = samples;

    public int Channels { get; } = channels;

    /// <summary>Samples per second of each channel.</summary>
    public int Rate { get; } = rate;

    /// <summary>
    /// Limits of the random variation that is applied each time the clip plays, so that a frequent sound does not always sound the same: by
    /// how many semitones the pitch may be higher or lower, and by what fraction the volume may be lower.
    /// </summary>
    public (float Semitones, float VolumeDrop) Variation { get; init; }

    /// <summary>Length in seconds.</summary>
    public float Length => Samples.Length / (float)(Channels * Rate);
}
