using System.Globalization;
using Engine;

namespace GameHost;

/// <summary>Small helpers that scripts and the host share. Throws an exception for values that cannot be converted.</summary>
public static partial class Util
{
    /// <summary>
    /// Converts a value to an int. Numbers are rounded, halves to the even neighbour; a text must be a whole number; null gives 0.
    /// </summary>
    public static int Int(object? o) => Convert.ToInt32(o, CultureInfo.InvariantCulture);

    public static long Long(object? o) => Convert.ToInt64(o, CultureInfo.InvariantCulture);

    /// <summary>A random number from <paramref name="min"/> (inclusive) to <paramref name="max"/> (exclusive).</summary>
    public static int Random(int min, int max) => Game.Current.Random.Range(min, max);

    /// <summary>A random number from <paramref name="min"/> to <paramref name="max"/>, both inclusive.</summary>
    public static float Random(float min, float max) => Game.Current.Random.Range(min, max);

    public static void Log(string text) => Engine.Log.Info(text);

    public static void LogError(string text) => Engine.Log.Error(text);
}
