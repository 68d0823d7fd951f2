using Engine;

namespace GameHost;

/// <summary>Unused components, by the name of their pool. Their objects stay active out of view; only the component is disabled.</summary>
internal sealed class OffscreenPool<T> where T : Component
{
    private readonly Dictionary<string, List<T>> parked = [];

    /// <summary>Whether a component was ever parked under this name.</summary>
    public bool HasPool(string poolName) => parked.ContainsKey(poolName);

    public int CountOf(string poolName) => parked.GetValueOrDefault(poolName)?.Count ?? 0;

    /// <summary>
    /// Removes the last parked component that <paramref name="isFree"/> accepts, and enables it. Skips destroyed
    /// components; null if none is left.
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

    /// <summary>Disables and stores a component. Does not add it twice, or two callers would get it.</summary>
    public void Park(string poolName, T thing)
    {
        if (!parked.TryGetValue(poolName, out var waiting))
            parked[poolName] = waiting = [];
        if (thing.Enabled || !waiting.Contains(thing))
            waiting.Add(thing);
        thing.Enabled = false;
    }

    /// <summary>Removes a pool and returns its remaining components. Null when there are no pools left.</summary>
    public (string Pool, List<T> Things)? RemovePool()
    {
        if (parked.Count == 0)
            return null;
        var (pool, things) = parked.First();
        parked.Remove(pool);
        things.RemoveAll(thing => !thing.Exists());
        return (pool, things);
    }

    /// <summary>Removes all pools and returns their remaining components.</summary>
    public List<(string Pool, T Thing)> RemoveAll()
    {
        var all = parked.SelectMany(pool => pool.Value.Where(thing => thing.Exists()).Select(thing => (pool.Key, thing))).ToList();
        Clear();
        return all;
    }

    public void Clear() => parked.Clear();
}
