using System.Runtime.InteropServices;
using Engine;

namespace ContentBuilder;

/// <summary>A stereo sound to which notes are added one by one. If it loops, what still sounds at its end continues at its start.</summary>
internal sealed class StereoMixBuffer(float seconds, bool loops)
{
    private readonly float[] left = new float[(int)(seconds * SynthInstrumentLayer.Rate)];
    private readonly float[] right = new float[(int)(seconds * SynthInstrumentLayer.Rate)];

    /// <param name="note">The samples.</param>
    /// <param name="at">Seconds from the start.</param>
    /// <param name="volume">Volume; 1 leaves the samples unchanged.</param>
    /// <param name="pan">−1 is left, 1 is right.</param>
    public void Add(float[] note, float at, float volume, float pan)
    {
        var start = (int)(at * SynthInstrumentLayer.Rate);
        var (toLeft, toRight) = (volume * MathF.Sqrt((1f - pan) / 2f), volume * MathF.Sqrt((1f + pan) / 2f));
        for (var i = 0; i < note.Length; i++)
        {
            var slot = start + i;
            if (slot >= left.Length && !loops)
                return;
            left[slot % left.Length] += note[i] * toLeft;
            right[slot % left.Length] += note[i] * toRight;
        }
    }

    /// <summary>Adds reverberation to the sound. <paramref name="wetFraction"/> is its volume; 0 adds none.</summary>
    public void AddReverb(float wetFraction)
    {
        AddEcho(left, new Reverb(0), wetFraction);
        AddEcho(right, new Reverb(23), wetFraction);
    }

    /// <summary>Fades out the last 0.05 seconds of the sound.</summary>
    public void FadeOut()
    {
        var count = Math.Min(left.Length, SynthInstrumentLayer.Rate / 20);
        for (var i = 0; i < count; i++)
        {
            left[^(i + 1)] *= i / (float)count;
            right[^(i + 1)] *= i / (float)count;
        }
    }

    /// <summary>
    /// Returns the sound as a WAV file, in which the loudest sample has the strength <paramref name="peak"/>, from 0 to 1. Sounds that have
    /// a position in the scene must be mono.
    /// </summary>
    /// <param name="variation">Maximum random change of pitch and volume each time the game plays the sound.</param>
    public byte[] ToWav(float peak, bool isMono, (float HalfTones, float Softer) variation = default)
    {
        var loudest = left.Concat(right).Max(MathF.Abs);
        var scale = peak * short.MaxValue / Math.Max(loudest, 1e-6f);
        var samples = isMono
            ? left.Zip(right, (l, r) => (l + r) / 2f)
            : left.Zip(right).SelectMany(s => new[] { s.First, s.Second });
        var data = MemoryMarshal.AsBytes<short>(samples.Select(s => (short)(s * scale)).ToArray());
        var channels = (short)(isMono ? 1 : 2);
        using var file = new MemoryStream();
        using var writer = new BinaryWriter(file);
        writer.Write("RIFF"u8);
        writer.Write(52 + data.Length);
        writer.Write("WAVEfmt "u8);
        writer.Write(16);
        writer.Write((short)1);
        writer.Write(channels);
        writer.Write(SynthInstrumentLayer.Rate);
        writer.Write(SynthInstrumentLayer.Rate * channels * 2);
        writer.Write((short)(channels * 2));
        writer.Write((short)16);
        writer.Write(WavReader.VariationChunk);
        writer.Write(2 * sizeof(float));
        writer.Write(variation.HalfTones);
        writer.Write(variation.Softer);
        writer.Write("data"u8);
        writer.Write(data.Length);
        writer.Write(data);
        return file.ToArray();
    }

    private void AddEcho(float[] side, Reverb reverb, float wetFraction)
    {
        // The reverberation of a loop's end continues at its start, so all samples are processed once in advance.
        if (loops)
            foreach (var sample in side)
                reverb.Next(sample);
        for (var i = 0; i < side.Length; i++)
            side[i] += reverb.Next(side[i]) * wetFraction;
    }
}
