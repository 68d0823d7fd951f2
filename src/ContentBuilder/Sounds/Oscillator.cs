namespace ContentBuilder;

/// <summary>Makes the samples of a wave, one after the other.</summary>
internal sealed class Oscillator
{
    /// <summary>Overtones of a struck bell and of struck steel, as multiples of the pitch.</summary>
    private static readonly float[] BellTones = [1f, 2f, 3.01f, 4.17f, 5.43f];
    private static readonly float[] MetalTones = [1f, 1.58f, 2.24f, 2.92f, 3.63f, 4.71f, 5.9f];

    private readonly Wave wave;
    private readonly Random noise = new(7);
    private readonly float[] phases;
    private readonly float[] cord;
    private int position;
    private float before;
    private float now;
    private float turn;

    public Oscillator(Wave wave, float pitch)
    {
        this.wave = wave;
        phases = new float[wave switch { Wave.Bell => BellTones.Length, Wave.Metal => MetalTones.Length, _ => 1 }];
        cord = wave == Wave.Pluck ? PullCord((int)(Layer.Rate / pitch) + 1) : [];
    }

    public float Next(float pitch, float time) => wave switch
    {
        Wave.Sine => MathF.Sin(MathF.Tau * Turn(0, pitch)),
        Wave.Triangle => 1f - 4f * MathF.Abs(Turn(0, pitch) - 0.5f),
        Wave.Saw => Saw(pitch),
        Wave.Pulse => Saw(pitch) - Step((phases[0] + 0.5f) % 1f, pitch),
        Wave.Noise => Noise(),
        Wave.Pluck => Pluck(pitch),
        Wave.Bell => Ring(BellTones, pitch, time),
        _ => Ring(MetalTones, pitch, time),
    };

    /// <summary>As much noise above the middle as below it, or the cord would never come to rest.</summary>
    private float[] PullCord(int length)
    {
        var pulled = Enumerable.Range(0, length).Select(_ => Noise()).ToArray();
        var middle = pulled.Average();
        return [.. pulled.Select(v => v - middle)];
    }

    private float Noise() => noise.NextSingle() * 2f - 1f;

    private float Turn(int tone, float pitch) => phases[tone] = (phases[tone] + pitch / Layer.Rate) % 1f;

    private float Saw(float pitch) => Step(Turn(0, pitch), pitch);

    /// <summary>A falling edge rounded over two samples, so that high tones do not scratch.</summary>
    private static float Step(float phase, float pitch)
    {
        var width = pitch / Layer.Rate;
        var value = phase * 2f - 1f;
        if (phase < width)
            return value + (phase / width - 1f) * (phase / width - 1f);
        if (phase > 1f - width)
            return value - ((phase - 1f) / width + 1f) * ((phase - 1f) / width + 1f);
        return value;
    }

    /// <summary>A cord: a burst of noise that goes round and grows softer at every turn.</summary>
    private float Pluck(float pitch)
    {
        for (turn += (cord.Length + 0.5f) * pitch / Layer.Rate; turn >= 1f; turn--)
        {
            before = now;
            now = cord[position];
            cord[position] = (now + before) * 0.498f;
            position = (position + 1) % cord.Length;
        }
        return before + (now - before) * turn;
    }

    /// <summary>Higher overtones die first.</summary>
    private float Ring(float[] tones, float pitch, float time)
    {
        var sum = 0f;
        for (var i = 0; i < tones.Length; i++)
            if (pitch * tones[i] < Layer.Rate / 2.2f)
                sum += MathF.Sin(MathF.Tau * Turn(i, pitch * tones[i])) * MathF.Exp(-time * i * 2.5f) / (i + 1f);
        return sum / 1.6f;
    }
}
