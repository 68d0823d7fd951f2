/*
 * Smooths a signal through two chained states, so one instance must receive its samples in order.
 */
namespace ContentBuilder;

/// <summary>A low-pass filter with two stages.</summary>
internal sealed class SynthLowPassFilter
{
    private float first;
    private float second;

    public float Filter(float value, float limit)
    {
        // Caps the cutoff at 14400 Hz, 0.45 of the rate.
        var fraction = 1f - MathF.Exp(-MathF.Tau * Math.Min(limit, SynthInstrumentLayer.Rate * 0.45f) / SynthInstrumentLayer.Rate);
        first += (value - first) * fraction;
        second += (first - second) * fraction;
        return second;
    }
}
