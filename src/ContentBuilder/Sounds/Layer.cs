namespace ContentBuilder;

internal enum Wave { Sine, Triangle, Saw, Pulse, Noise, Pluck, Bell, Metal }

/// <summary>
/// One tone or noise of an instrument. It fades away by itself within <see cref="For"/> seconds, or, when it <see cref="Holds"/>, that long
/// after its note has ended.
/// </summary>
internal sealed record Layer(Wave Wave, float Pitch)
{
    public const int Rate = 32000;

    /// <summary>The pitch it glides to; as <see cref="Pitch"/> a multiple of the note's.</summary>
    public float PitchTo { get; init; } = Pitch;

    public float At { get; init; }

    public float For { get; init; } = 1f;

    public bool Holds { get; init; }

    public float Attack { get; init; } = 0.004f;

    public float Loud { get; init; } = 1f;

    /// <summary>What lies above is muted: the limit in Hz at the start and at the end.</summary>
    public (float From, float To)? Low { get; init; }

    /// <summary>What lies below is muted, in Hz.</summary>
    public float High { get; init; }

    /// <summary>How far the pitch wavers, in half tones, and how often in a second.</summary>
    public (float Depth, float Speed) Waver { get; init; }

    /// <summary>Adds the layer to a note of the given pitch.</summary>
    public void AddTo(float[] note, float pitch, float noteSeconds)
    {
        var start = (int)(At * Rate);
        var seconds = Holds ? noteSeconds + For : For;
        var count = Math.Min((int)(seconds * Rate), note.Length - start);
        var source = new Oscillator(Wave, pitch * Pitch);
        var (low, high) = (new Filter(), new Filter());
        for (var i = 0; i < count; i++)
        {
            var time = i / (float)Rate;
            var share = time / seconds;
            var waver = MathF.Pow(2f, Waver.Depth * MathF.Sin(MathF.Tau * Waver.Speed * time) * Math.Min(1f, time * 3f) / 12f);
            var value = source.Next(pitch * Glide(Pitch, PitchTo, share) * waver, time);
            if (Low is { } limit)
                value = low.Low(value, Glide(limit.From, limit.To, share));
            if (High > 0f)
                value -= high.Low(value, High);
            note[start + i] += value * Loud * Strength(time, noteSeconds);
        }
    }

    public float LengthOf(float noteSeconds) => At + For + (Holds ? noteSeconds : 0f);

    private float Strength(float time, float noteSeconds)
    {
        var rise = Math.Min(1f, time / Attack);
        var falling = Holds ? Math.Max(0f, time - noteSeconds) : time;
        var end = Math.Min(1f, (For - falling) / 0.01f);
        return rise * rise * MathF.Exp(-6f * falling / For) * Math.Max(0f, end);
    }

    private static float Glide(float from, float to, float share) => from == to ? from : from * MathF.Pow(to / from, share);
}
