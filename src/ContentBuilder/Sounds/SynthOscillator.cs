namespace ContentBuilder;

/// <summary>Generates the samples of a waveform one after the other.</summary>
internal sealed class SynthOscillator
{
    /// <summary>Frequencies of the overtones of a struck bell, as multiples of its pitch.</summary>
    private static readonly float[] BellOvertones = [1f, 2f, 3.01f, 4.17f, 5.43f];

    /// <summary>Frequencies of the overtones of struck steel, as multiples of its pitch.</summary>
    private static readonly float[] MetalOvertones = [1f, 1.58f, 2.24f, 2.92f, 3.63f, 4.71f, 5.9f];

    private readonly SynthWaveform waveform;
    private readonly Random noise = new(7);
    private readonly float[] phases;
    private readonly float[] stringBuffer;
    private int position;
    private float before;
    private float now;
    private float phase;

    public SynthOscillator(SynthWaveform waveform, float pitch)
    {
        this.waveform = waveform;
        var overtones = waveform switch
        {
            SynthWaveform.Bell => BellOvertones.Length,
            SynthWaveform.Metal => MetalOvertones.Length,
            _ => 1,
        };
        phases = new float[overtones];
        stringBuffer = waveform == SynthWaveform.Pluck ? CreateStringNoise((int)(SynthInstrumentLayer.Rate / pitch) + 1) : [];
    }

    public float Next(float pitch, float time) => waveform switch
    {
        SynthWaveform.Sine => MathF.Sin(MathF.Tau * AdvancePhase(0, pitch)),
        SynthWaveform.Triangle => 1f - 4f * MathF.Abs(AdvancePhase(0, pitch) - 0.5f),
        SynthWaveform.Saw => Saw(pitch),
        SynthWaveform.Pulse => Saw(pitch) - SampleSawtooth((phases[0] + 0.5f) % 1f, pitch),
        SynthWaveform.Noise => Noise(),
        SynthWaveform.Pluck => SamplePluckedString(pitch),
        SynthWaveform.Bell => SampleOvertones(BellOvertones, pitch, time),
        _ => SampleOvertones(MetalOvertones, pitch, time),
    };

    /// <summary>
    /// Returns the noise with which a plucked string begins. Its mean is 0; otherwise the string would never come to rest.
    /// </summary>
    private float[] CreateStringNoise(int length)
    {
        var pulled = Enumerable.Range(0, length).Select(_ => Noise()).ToArray();
        var middle = pulled.Average();
        return [.. pulled.Select(v => v - middle)];
    }

    private float Noise() => noise.NextSingle() * 2f - 1f;

    private float AdvancePhase(int tone, float pitch) => phases[tone] = (phases[tone] + pitch / SynthInstrumentLayer.Rate) % 1f;

    private float Saw(float pitch) => SampleSawtooth(AdvancePhase(0, pitch), pitch);

    /// <summary>
    /// Returns the value of a sawtooth wave at a phase from 0 to 1. Its falling edge is smoothed over two samples, which reduces aliasing
    /// in high tones.
    /// </summary>
    private static float SampleSawtooth(float phase, float pitch)
    {
        var width = pitch / SynthInstrumentLayer.Rate;
        var value = phase * 2f - 1f;
        if (phase < width)
            return value + (phase / width - 1f) * (phase / width - 1f);
        if (phase > 1f - width)
            return value - ((phase - 1f) / width + 1f) * ((phase - 1f) / width + 1f);
        return value;
    }

    /// <summary>Returns the next sample of a plucked string: noise that circulates in a buffer and is damped in each cycle.</summary>
    private float SamplePluckedString(float pitch)
    {
        for (phase += (stringBuffer.Length + 0.5f) * pitch / SynthInstrumentLayer.Rate; phase >= 1f; phase--)
        {
            before = now;
            now = stringBuffer[position];
            stringBuffer[position] = (now + before) * 0.498f;
            position = (position + 1) % stringBuffer.Length;
        }
        return before + (now - before) * phase;
    }

    /// <summary>Returns the next sample of a struck bell or of steel: a sum of overtones, of which the higher ones fade first.</summary>
    private float SampleOvertones(float[] tones, float pitch, float time)
    {
        var sum = 0f;
        for (var i = 0; i < tones.Length; i++)
            if (pitch * tones[i] < SynthInstrumentLayer.Rate / 2.2f)
                sum += MathF.Sin(MathF.Tau * AdvancePhase(i, pitch * tones[i])) * MathF.Exp(-time * i * 2.5f) / (i + 1f);
        return sum / 1.6f;
    }
}
