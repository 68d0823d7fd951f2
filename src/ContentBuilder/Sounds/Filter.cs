/*
 * Smooths one signal through two chained low-pass stages that remember their last values, so each
 * signal needs its own instance.
 */
namespace ContentBuilder;

/// <summary>Lets pass what lies below a limit.</summary>
internal sealed class Filter
{
    private float first;
    private float second;

    public float Low(float value, float limit)
    {
        // Limits above 14400 Hz (0.45 * 32000) act like 14400.
        var share = 1f - MathF.Exp(-MathF.Tau * Math.Min(limit, Layer.Rate * 0.45f) / Layer.Rate);
        first += (value - first) * share;
        second += (first - second) * share;
        return second;
    }
}
