using Engine;

namespace GameHost;

/// <summary>Unused components, by the name of their pool. Their objects stay active out of view; only the component is disabled.</summary>
internal sealed class OffscreenPool<T> where T : Component
{
    private readonly Dictionary<string, List<T>> parked = [];

    /// <summary>
    /// Whether a pool with this name exists. It is created when the first component is stored in it, and stays when it is empty.
    /// </summary>
    public bool HasPool(string poolName) => parked.ContainsKey(poolName);

    public int CountOf(string poolName) => parked.GetValueOrDefault(poolName)?.Count ?? 0;

    /// <summary>
    /// Removes the component that was stored last in a pool, enables it and returns it; null if there is none. Skips components that are
    /// destroyed, or that <paramref name="isFree"/> rejects.
    /// </summary>
    public T? Acquire(string poolName, Func<T, bool>? isFree = null)
    {
        if (!parked.TryGetValue(poolName, out var waiting))
            return null;
        for (var i = waiting.Count - 1; i >= 0; i--)
        {
            var taken = waiting[i];
            if (taken.Exists() && isFree?.Invoke(taken) == false)
                continue;
            waiting.RemoveAt(i);
            if (!taken.Exists())
                continue;
            taken.Enabled = true;
            return taken;
        }
        return null;
    }

    /// <summary>Disables a component and stores it for reuse. Does not store it twice, or two callers would get it.</summary>
    public void Park(string poolName, T instance)
    {
        if (!parked.TryGetValue(poolName, out var waiting))
            parked[poolName] = waiting = [];
        if (instance.Enabled || !waiting.Contains(instance))
            waiting.Add(instance);
        instance.Enabled = false;
    }

    /// <summary>
    /// Removes any one of the pools, and returns its name and its remaining components. Null when there are no pools left.
    /// </summary>
    public (string Pool, List<T> Instances)? RemovePool()
    {
        if (parked.Count == 0)
            return null;
        var (pool, instances) = parked.First();
        parked.Remove(pool);
        instances.RemoveAll(instance => !instance.Exists());
        return (pool, instances);
    }

    /// <summary>Removes all pools and returns their remaining components.</summary>
    public List<(string Pool, T Instance)> RemoveAll()
    {
        var all = parked.SelectMany(pool => pool.Value, (pool, instance) => (pool.Key, instance))
            .Where(entry => entry.instance.Exists()).ToList();
        Clear();
        return all;
    }

    public void Clear() => parked.Clear();
}
