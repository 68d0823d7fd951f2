using System.Globalization;
using Engine;

namespace GameHost;

/// <summary>What only scripts could call.</summary>
public static partial class Util
{
    /// <summary>Rounded to two decimals.</summary>
    public static float Float(object? o) => (float)Math.Round(Convert.ToSingle(o, CultureInfo.InvariantCulture), 2);

    public static bool NetAvailable => DeviceUtil.NetAvailable;
    public static bool IsWifi => DeviceUtil.IsWifi;
    public static void LogWarning(string text) => Engine.Log.Warning(text);

    // Lists and maps, which scripts cannot make by themselves
    public static List<string> ListString() => [];
    public static List<object> ListStringToList(List<string> list) => [.. list];
    public static Dictionary<string, string> NewStringDict() => [];
    public static Dictionary<string, int> NewIntDict() => [];
    public static List<object> GetListFromDict(Dictionary<string, object> dict, string key) => (List<object>)dict[key];
    public static object GetObjectFromDict(Dictionary<string, object> dict, string key) => dict[key];

    /// <summary>The value at a position of the map's own order, from 0; the default when there is none.</summary>
    public static T? GetDictionaryObject<T>(Dictionary<int, T> dict, int index) => dict.Values.ElementAtOrDefault(index);

    // Files

    /// <summary>The data folder as an address.</summary>
    public static string GetRelativePath() => $"file:///{DataPath}";

    public static void MakePathExist(string path) => Directory.CreateDirectory(path);
    public static string GetFileText(string path) => File.ReadAllText(path);

    // Scene

    /// <summary>The object at a path below the parent of this one, or null.</summary>
    public static SceneObject? Peer(SceneObject go, string path) => go.Parent!.Child(path);

    /// <summary>Destroys all children.</summary>
    public static void ClearChild(SceneObject? go)
    {
        foreach (var child in go?.Children ?? [])
            Game.Current.Objects.Destroy(child);
    }

    // Scripts

    /// <summary>0: what the game needs to run is there. Its builder sees to that.</summary>
    public static int CheckRuntimeFile() => 0;

    public static bool CheckEnvironment() => true;

    // Text

    /// <summary>Milliseconds since the beginning of 1970, UTC.</summary>
    public static long GetTime() => DateTimeOffset.UtcNow.ToUnixTimeMilliseconds();

    /// <summary>The time between two moments, for the player. Moves the second to the first, so that repeated calls measure laps.</summary>
    public static string DateDiff(DateTime t1, ref DateTime t2)
    {
        var between = (t1 - t2).Duration();
        t2 = t1;
        return $"{between.Days}天{between.Hours}小时{between.Minutes}分钟{between.Seconds}秒{between.Milliseconds}毫秒";
    }
}
