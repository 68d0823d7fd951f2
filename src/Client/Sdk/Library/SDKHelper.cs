/*
 * Copies string dictionaries to and from the native library, one entry per call through NativeSdk.
 * Callers get a bare handle from ToDictionary, and a managed copy from ParseDictionary.
 */
namespace Vrk;

/// <summary>Converts dictionaries of the native library. The library owns all their handles.</summary>
internal static class SDKHelper
{
    public static nint DictionaryMake() => NativeSdk.Call("CDictionaryMake");

    public static void DictionaryAdd(nint dict, string key, string value) => NativeSdk.Call("CDictionaryAdd", dict, key, value);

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
        var keys = NativeSdk.Call("CDictionayAllKeys", dict);
        while (NativeSdk.CallBool("CDictionayHasNext", dict, keys))
        {
            // Taking a key moves the list on, so this runs once per round, and the same handle
            // then yields both text and value.
            var key = NativeSdk.Call("CDictionayNextKey", dict, keys);
            // A key without text is stored as "", because a managed dictionary rejects null keys.
            result[NativeSdk.CallText("Safe2String", key) ?? ""] = NativeSdk.CallText("CDictionayNextStringValue", dict, keys, key);
        }
        return result;
    }
}
