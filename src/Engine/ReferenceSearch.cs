using System.Runtime.InteropServices;

namespace Engine;

/// <summary>
/// Finds an object in a list that grows with the army. The list's own search asks every item whether it is equal, and so fetches them all
/// from memory; this one compares the references.
/// </summary>
public static class ReferenceSearch
{
    public static bool ContainsReference<T>(this List<T> list, T item) where T : class => IndexOf(list, item) >= 0;

    public static void RemoveReference<T>(this List<T> list, T item) where T : class
    {
        if (IndexOf(list, item) is >= 0 and var index)
            list.RemoveAt(index);
    }

    private static int IndexOf<T>(List<T> list, T item) where T : class
    {
        var items = CollectionsMarshal.AsSpan(list);
        for (var i = 0; i < items.Length; i++)
            if (items[i] == item)
                return i;
        return -1;
    }
}
