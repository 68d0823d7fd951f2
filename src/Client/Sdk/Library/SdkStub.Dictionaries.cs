/*
 * Implements the dictionary functions with managed objects, each kept alive by a GCHandle whose
 * value is the handle that callers hold. To read a dictionary, a caller takes a key list, then
 * alternates between asking for a next key and taking it, and exchanges the key's handle for its
 * text or value.
 */
using System.Runtime.InteropServices;

namespace Vrk;

/// <summary>Implements the library's dictionaries. Their handles, key lists and keys are never released.</summary>
internal static unsafe partial class SdkStub
{
    [UnmanagedCallersOnly]
    private static nint CDictionaryMake() => NewDictionary();

    [UnmanagedCallersOnly]
    private static nint CDictionaryAdd(nint dictionary, nint key, nint value)
    {
        // Adding a key again replaces its value.
        Entries(dictionary)[ReadText(key)] = ReadText(value);
        return dictionary;
    }

    /// <summary>
    /// The queue is a snapshot of the keys, so entries added later do not appear in it.
    /// </summary>
    [UnmanagedCallersOnly]
    private static nint CDictionayAllKeys(nint dictionary) => CreateHandle(new Queue<string>(Entries(dictionary).Keys));

    /// <summary>
    /// Returns exactly 1 for true, the only number that NativeSdk.CallBool accepts.
    /// </summary>
    [UnmanagedCallersOnly]
    private static int CDictionayHasNext(nint dictionary, nint keys) => Target<Queue<string>>(keys).Count > 0 ? 1 : 0;

    /// <summary>
    /// Removes the key from the queue, which must not be empty.
    /// </summary>
    [UnmanagedCallersOnly]
    private static nint CDictionayNextKey(nint dictionary, nint keys) => CreateHandle(Target<Queue<string>>(keys).Dequeue());

    [UnmanagedCallersOnly]
    private static nint Safe2String(nint key) => AllocateText(Target<string>(key));

    [UnmanagedCallersOnly]
    private static nint CDictionayNextStringValue(nint dictionary, nint keys, nint key) =>
        AllocateText(Entries(dictionary)[Target<string>(key)]);

    /// <summary>
    /// Returns a handle to the value, not text.
    /// </summary>
    [UnmanagedCallersOnly]
    private static nint CDictionayNextValue(nint dictionary, nint keys, nint key) =>
        CreateHandle(Entries(dictionary)[Target<string>(key)]);

    private static nint NewDictionary() => CreateHandle(new Dictionary<string, string>());

    private static Dictionary<string, string> Entries(nint dictionary) => Target<Dictionary<string, string>>(dictionary);

    private static nint CreateHandle(object owned) => GCHandle.ToIntPtr(GCHandle.Alloc(owned));

    private static T Target<T>(nint handle) where T : class => (T)GCHandle.FromIntPtr(handle).Target!;
}
