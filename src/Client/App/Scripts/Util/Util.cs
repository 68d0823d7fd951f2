using System.Globalization;
using Engine;

namespace GameHost;

/// <summary>Small helpers that the scripts and the host share. A value that cannot be converted is an error of the caller.</summary>
public static partial class Util
{
    /// <summary>A number is rounded, halves to the even neighbour; a text must be a whole number; nothing is 0.</summary>
    public static int Int(object? o) => Convert.ToInt32(o, CultureInfo.InvariantCulture);

    public static long Long(object? o) => Convert.ToInt64(o, CultureInfo.InvariantCulture);

    /// <summary>From <paramref name="min"/> up to, not including, <paramref name="max"/>.</summary>
    public static int Random(int min, int max) => Game.Current.Random.Range(min, max);

    /// <summary>From <paramref name="min"/> to <paramref name="max"/>, both possible.</summary>
    public static float Random(float min, float max) => Game.Current.Random.Range(min, max);

    public static void Log(string text) => Engine.Log.Info(text);

    public static void LogError(string text) => Engine.Log.Error(text);
}
