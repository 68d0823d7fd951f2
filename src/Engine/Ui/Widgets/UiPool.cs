namespace Engine;

/// <summary>A pool of objects created from package items.</summary>
public sealed class UiPool
{
    private readonly Dictionary<string, Stack<UiObject>> pooled = [];

    /// <summary>Gets an object for an address, from the pool if possible; null if no package has the item.</summary>
    public UiObject? Get(string address)
    {
        if (!pooled.TryGetValue(address, out var waiting) || !waiting.TryPop(out var found))
            return UiPackage.Create(address);
        found.Visible = true;
        return found;
    }

    /// <summary>Removes the object from its parent and returns it to the pool.</summary>
    public void Return(UiObject item)
    {
        item.Remove();
        if (!pooled.TryGetValue(item.Address, out var waiting))
            pooled[item.Address] = waiting = new Stack<UiObject>();
        waiting.Push(item);
    }

    public void Clear()
    {
        foreach (var item in pooled.Values.SelectMany(w => w))
            item.Dispose();
        pooled.Clear();
    }
}
