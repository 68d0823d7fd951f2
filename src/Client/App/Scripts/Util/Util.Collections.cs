namespace GameHost;

/// <summary>Lists and maps for the scripts, which cannot make them by themselves.</summary>
public static partial class Util
{
    public static List<string> ListString() => [];

    public static List<object> ListStringToList(List<string> list) => [.. list];

    public static Dictionary<string, string> NewStringDict() => [];

    public static Dictionary<string, int> NewIntDict() => [];

    public static List<object> GetListFromDict(Dictionary<string, object> dict, string key) => (List<object>)dict[key];

    public static object GetObjectFromDict(Dictionary<string, object> dict, string key) => dict[key];

    /// <summary>The value at a position of the map's own order, from 0; the default when there is none.</summary>
    public static T? GetDictionaryObject<T>(Dictionary<int, T> dict, int index) => dict.Values.ElementAtOrDefault(index);
}
