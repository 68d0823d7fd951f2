using Engine;

namespace ContentBuilder;

internal static class ColorGradientExtensions
{
    /// <summary>Returns the colour at a position in a gradient through all colours, from the first at 0 to the last at 1.</summary>
    public static Color Sample(this Color[] colors, float fraction)
    {
        var at = Math.Clamp(fraction, 0f, 0.999f) * (colors.Length - 1);
        return colors.Length == 1 ? colors[0] : Color.Lerp(colors[(int)at], colors[(int)at + 1], at % 1f);
    }
}
