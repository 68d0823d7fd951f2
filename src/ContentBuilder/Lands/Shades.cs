using Engine;

namespace ContentBuilder;

internal static class Shades
{
    /// <summary>The colour on the way through all shades, from the first at 0 to the last at 1.</summary>
    public static Color Mix(this Color[] shades, float part)
    {
        var at = Math.Clamp(part, 0f, 0.999f) * (shades.Length - 1);
        return shades.Length == 1 ? shades[0] : Color.Lerp(shades[(int)at], shades[(int)at + 1], at % 1f);
    }
}
