using System.Globalization;
using Engine;

namespace GameHost;

/// <summary>Functions that only scripts call.</summary>
public static partial class Util
{
    /// <summary>Converts a value to a float, rounded to two decimals.</summary>
    public static float Float(object? o) => (float)Math.Round(Convert.ToSingle(o, CultureInfo.InvariantCulture), 2);

    public static bool NetAvailable => DeviceUtil.NetAvailable;
    public static bool IsWifi => DeviceUtil.IsWifi;
    public static void LogWarning(string text) => Engine.Log.Warning(text);

    // Lists and dictionaries, which scripts cannot create themselves
    public static List<string> ListString() => [];
    public static List<object> ListStringToList(List<string> list) => [.. list];
    public static Dictionary<string, string> NewStringDict() => [];
    public static Dictionary<string, int> NewIntDict() => [];
    public static List<object> GetListFromDict(Dictionary<string, object> dict, string key) => (List<object>)dict[key];
    public static object GetObjectFromDict(Dictionary<string, object> dict, string key) => dict[key];

    /// <summary>The value at a position in the dictionary's own order, starting at 0; the default if there is none.</summary>
    public static T? GetDictionaryObject<T>(Dictionary<int, T> dict, int index) => dict.Values.ElementAtOrDefault(index);

    // Files

    /// <summary>The data folder as a URL.</summary>
    public static string GetRelativePath() => $"file:///{DataPath}";

    public static void MakePathExist(string path) => Directory.CreateDirectory(path);
    public static string GetFileText(string path) => File.ReadAllText(path);

    // Scene

    /// <summary>The object at a path below the parent of this one; null if there is none.</summary>
    public static SceneObject? Peer(SceneObject go, string path) => go.Parent!.Child(path);

    /// <summary>Destroys all children.</summary>
    public static void ClearChild(SceneObject? go)
    {
        foreach (var child in go?.Children ?? [])
            Game.Current.Objects.Destroy(child);
    }

    // Scripts

    /// <summary>Always 0: all files that the game needs are there, which the content builder ensures.</summary>
    public static int CheckRuntimeFile() => 0;

    public static bool CheckEnvironment() => true;

    // Text

    /// <summary>Milliseconds since 1970-01-01, UTC.</summary>
    public static long GetTime() => DateTimeOffset.UtcNow.ToUnixTimeMilliseconds();

    /// <summary>
    /// The time between two moments, as a text for the player. Sets the second to the first, so that repeated calls measure laps.
    /// </summary>
    public static string DateDiff(DateTime t1, ref DateTime t2)
    {
        var between = (t1 - t2).Duration();
        t2 = t1;
        return $"{between.Days}天{between.Hours}小时{between.Minutes}分钟{between.Seconds}秒{between.Milliseconds}毫秒";
    }
}
