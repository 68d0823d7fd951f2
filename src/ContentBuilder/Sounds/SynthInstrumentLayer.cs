namespace ContentBuilder;

internal enum SynthWaveform { Sine, Triangle, Saw, Pulse, Noise, Pluck, Bell, Metal }

/// <summary>
/// A tone or noise of an instrument. It fades out within <see cref="Seconds"/> seconds, or, if it <see cref="Holds"/>, within that time
/// after its note has ended.
/// </summary>
internal sealed record SynthInstrumentLayer(SynthWaveform Waveform, float Pitch)
{
    public const int Rate = 32000;

    /// <summary>The pitch to which the tone glides until it ends. Like <see cref="Pitch"/>, it is a multiple of the note's pitch.</summary>
    public float PitchTo { get; init; } = Pitch;

    public float At { get; init; }

    public float Seconds { get; init; } = 1f;

    public bool Holds { get; init; }

    public float Attack { get; init; } = 0.004f;

    public float Volume { get; init; } = 1f;

    /// <summary>The cutoff frequencies of the low-pass filter in Hz at the start and at the end of the tone; null for no filter.</summary>
    public (float From, float To)? LowPass { get; init; }

    /// <summary>The cutoff frequency of the high-pass filter in Hz; 0 for no filter.</summary>
    public float HighPass { get; init; }

    /// <summary>The depth of the vibrato in half tones, and its frequency in Hz.</summary>
    public (float Depth, float Speed) Vibrato { get; init; }

    /// <summary>
    /// Adds the samples of this layer to those of a note, which has the given pitch in Hz and is held for <paramref name="noteSeconds"/>.
    /// </summary>
    public void AddTo(float[] note, float pitch, float noteSeconds)
    {
        var start = (int)(At * Rate);
        var seconds = Holds ? noteSeconds + Seconds : Seconds;
        var count = Math.Min((int)(seconds * Rate), note.Length - start);
        var oscillator = new SynthOscillator(Waveform, pitch * Pitch);
        var (low, high) = (new SynthLowPassFilter(), new SynthLowPassFilter());
        for (var i = 0; i < count; i++)
        {
            var time = i / (float)Rate;
            var fraction = time / seconds;
            var waver = MathF.Pow(2f, Vibrato.Depth * MathF.Sin(MathF.Tau * Vibrato.Speed * time) * Math.Min(1f, time * 3f) / 12f);
            var value = oscillator.Next(pitch * Interpolate(Pitch, PitchTo, fraction) * waver, time);
            if (LowPass is { } limit)
                value = low.Filter(value, Interpolate(limit.From, limit.To, fraction));
            if (HighPass > 0f)
                value -= high.Filter(value, HighPass);
            note[start + i] += value * Volume * EnvelopeAt(time, noteSeconds);
        }
    }

    public float LengthOf(float noteSeconds) => At + Seconds + (Holds ? noteSeconds : 0f);

    private float EnvelopeAt(float time, float noteSeconds)
    {
        var rise = Math.Min(1f, time / Attack);
        var falling = Holds ? Math.Max(0f, time - noteSeconds) : time;
        var end = Math.Min(1f, (Seconds - falling) / 0.01f);
        return rise * rise * MathF.Exp(-6f * falling / Seconds) * Math.Max(0f, end);
    }

    private static float Interpolate(float from, float to, float fraction) => from == to ? from : from * MathF.Pow(to / from, fraction);
}
