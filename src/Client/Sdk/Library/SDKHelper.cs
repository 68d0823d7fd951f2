namespace Vrk;

/// <summary>Converts dictionaries of the native library. The library owns all their handles.</summary>
internal static class SDKHelper
{
    public static nint DictionaryMake() => NativeSdkCalls.Call("CDictionaryMake");

    public static void DictionaryAdd(nint dict, string key, string value) => NativeSdkCalls.Call("CDictionaryAdd", dict, key, value);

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
        var keys = NativeSdkCalls.Call("CDictionayAllKeys", dict);
        while (NativeSdkCalls.CallBool("CDictionayHasNext", dict, keys))
        {
            var key = NativeSdkCalls.Call("CDictionayNextKey", dict, keys);
            result[NativeSdkCalls.CallText("Safe2String", key) ?? ""] =
                NativeSdkCalls.CallText("CDictionayNextStringValue", dict, keys, key);
        }
        return result;
    }
}
