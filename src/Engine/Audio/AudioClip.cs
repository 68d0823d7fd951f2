namespace Engine;

/// <summary>A sound in memory: 16-bit samples, one or two channels woven together.</summary>
public sealed class AudioClip(short[] samples, int channels, int rate) : Asset
{
    public short[] Samples { get; } = samples;

    public int Channels { get; } = channels;

    /// <summary>Samples per second and channel.</summary>
    public int Rate { get; } = rate;

    /// <summary>In seconds.</summary>
    public float Length => Samples.Length / (float)(Channels * Rate);
}
