namespace Engine;

/// <summary>Objects made from package items that were used, put away and can be used again.</summary>
public sealed class UiPool
{
    private readonly Dictionary<string, Stack<UiObject>> pooled = [];

    /// <summary>An object of the address, shown; null when no package has it.</summary>
    public UiObject? Get(string address)
    {
        if (!pooled.TryGetValue(address, out var waiting) || !waiting.TryPop(out var found))
            return UiPackage.Create(address);
        found.Visible = true;
        return found;
    }

    /// <summary>Takes the object out of its parent and keeps it.</summary>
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
