namespace Vrk;

/// <summary>Converts dictionaries of the native library. The library owns all their handles.</summary>
internal static class SDKHelper
{
    public static nint DictionaryMake() => PlatformSdkLibrary.Call("CDictionaryMake");

    public static void DictionaryAdd(nint dict, string key, string value) => PlatformSdkLibrary.Call("CDictionaryAdd", dict, key, value);

    public static nint ToDictionary(Dictionary<string, string> eventData)
    {
        var dict = DictionaryMake();
        foreach (var (key, value) in eventData)
            DictionaryAdd(dict, key, value);
        return dict;
    }

    public static Dictionary<string, string?> ParseDictionary(nint dict)
    {
        var result = new Dictionary<string, string?>();
        var keys = PlatformSdkLibrary.Call("CDictionayAllKeys", dict);
        while (PlatformSdkLibrary.CallBool("CDictionayHasNext", dict, keys))
        {
            var key = PlatformSdkLibrary.Call("CDictionayNextKey", dict, keys);
            result[PlatformSdkLibrary.CallText("Safe2String", key) ?? ""] =
                PlatformSdkLibrary.CallText("CDictionayNextStringValue", dict, keys, key);
        }
        return result;
    }
}
