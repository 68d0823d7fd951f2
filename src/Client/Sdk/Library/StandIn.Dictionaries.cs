/*
 * Lets native-style callers build and walk string dictionaries through opaque handles. A walk
 * takes a key queue from CDictionayAllKeys, asks CDictionayHasNext, takes a key handle from
 * CDictionayNextKey and passes it to one of the value functions. HandleOf and Target convert
 * between objects and handles.
 */
using System.Runtime.InteropServices;

namespace Vrk;

/// <summary>The library's dictionaries. Their handles, key lists and keys belong to the library and are never given back.</summary>
internal static unsafe partial class StandIn
{
    [UnmanagedCallersOnly]
    private static nint CDictionaryMake() => NewDictionary();

    [UnmanagedCallersOnly]
    private static nint CDictionaryAdd(nint dictionary, nint key, nint value)
    {
        Entries(dictionary)[TextAt(key)] = TextAt(value);
        return dictionary;
    }

    /// <summary>
    /// The queue is a snapshot of the keys, so adding entries during a walk does not disturb it.
    /// </summary>
    [UnmanagedCallersOnly]
    private static nint CDictionayAllKeys(nint dictionary) => HandleOf(new Queue<string>(Entries(dictionary).Keys));

    [UnmanagedCallersOnly]
    private static int CDictionayHasNext(nint dictionary, nint keys) => Target<Queue<string>>(keys).Count > 0 ? 1 : 0;

    /// <summary>
    /// This is the step that advances the walk. Dequeue throws on an empty queue, so ask
    /// CDictionayHasNext first.
    /// </summary>
    [UnmanagedCallersOnly]
    private static nint CDictionayNextKey(nint dictionary, nint keys) => HandleOf(Target<Queue<string>>(keys).Dequeue());

    [UnmanagedCallersOnly]
    private static nint Safe2String(nint key) => HeapText(Target<string>(key));

    /// <summary>
    /// Looks up by key alone and does not advance the queue. The key must still be in the
    /// dictionary.
    /// </summary>
    [UnmanagedCallersOnly]
    private static nint CDictionayNextStringValue(nint dictionary, nint keys, nint key) =>
        HeapText(Entries(dictionary)[Target<string>(key)]);

    [UnmanagedCallersOnly]
    private static nint CDictionayNextValue(nint dictionary, nint keys, nint key) =>
        HandleOf(Entries(dictionary)[Target<string>(key)]);

    private static nint NewDictionary() => HandleOf(new Dictionary<string, string>());

    private static Dictionary<string, string> Entries(nint dictionary) => Target<Dictionary<string, string>>(dictionary);

    /// <summary>
    /// A normal GCHandle keeps the object alive while only native code refers to it.
    /// </summary>
    private static nint HandleOf(object owned) => GCHandle.ToIntPtr(GCHandle.Alloc(owned));

    private static T Target<T>(nint handle) where T : class => (T)GCHandle.FromIntPtr(handle).Target!;
}
