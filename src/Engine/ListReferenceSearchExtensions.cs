using System.Runtime.InteropServices;

namespace Engine;

/// <summary>
/// Searches a list by reference, for lists that grow with the army. The list's own search calls <see cref="object.Equals(object)"/> on each
/// item, and so loads them all from memory.
/// </summary>
public static class ListReferenceSearchExtensions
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
