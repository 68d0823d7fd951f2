using System.Runtime.InteropServices;
using Engine;

namespace ContentBuilder;

/// <summary>A stereo sound that grows note by note. One that loops takes up at its start what still rings at its end.</summary>
internal sealed class Recording(float seconds, bool loops)
{
    private readonly float[] left = new float[(int)(seconds * Layer.Rate)];
    private readonly float[] right = new float[(int)(seconds * Layer.Rate)];

    /// <param name="note">The samples.</param>
    /// <param name="at">Seconds from the start.</param>
    /// <param name="loud">1 leaves the samples as they are.</param>
    /// <param name="pan">−1 is left, 1 is right.</param>
    public void Add(float[] note, float at, float loud, float pan)
    {
        var start = (int)(at * Layer.Rate);
        var (toLeft, toRight) = (loud * MathF.Sqrt((1f - pan) / 2f), loud * MathF.Sqrt((1f + pan) / 2f));
        for (var i = 0; i < note.Length; i++)
        {
            var place = start + i;
            if (place >= left.Length && !loops)
                return;
            left[place % left.Length] += note[i] * toLeft;
            right[place % left.Length] += note[i] * toRight;
        }
    }

    /// <summary>Lets it sound in a room; <paramref name="share"/> is how much of it comes back from the walls.</summary>
    public void PlaceInRoom(float share)
    {
        Echo(left, new Room(0), share);
        Echo(right, new Room(23), share);
    }

    /// <summary>Leads the last moments down to silence.</summary>
    public void FadeOut()
    {
        var count = Math.Min(left.Length, Layer.Rate / 20);
        for (var i = 0; i < count; i++)
        {
            left[^(i + 1)] *= i / (float)count;
            right[^(i + 1)] *= i / (float)count;
        }
    }

    /// <summary>
    /// A WAV file whose loudest moment has the given strength, 0 to 1; in mono for sounds that stand somewhere in the scene.
    /// </summary>
    /// <param name="variation">As <see cref="AudioClip.Variation"/>.</param>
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
        writer.Write(Layer.Rate);
        writer.Write(Layer.Rate * channels * 2);
        writer.Write((short)(channels * 2));
        writer.Write((short)16);
        writer.Write(SoundFile.VariationChunk);
        writer.Write(2 * sizeof(float));
        writer.Write(variation.HalfTones);
        writer.Write(variation.Softer);
        writer.Write("data"u8);
        writer.Write(data.Length);
        writer.Write(data);
        return file.ToArray();
    }

    private void Echo(float[] side, Room room, float share)
    {
        // A loop begins in a room that is full of its own end.
        if (loops)
            foreach (var sample in side)
                room.Next(sample);
        for (var i = 0; i < side.Length; i++)
            side[i] += room.Next(side[i]) * share;
    }
}
