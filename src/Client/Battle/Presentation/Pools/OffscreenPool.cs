using Engine;

namespace GameHost;

/// <summary>Things of one kind that wait out of sight, by the name of their pool. They stay active; only their component is off.</summary>
internal sealed class OffscreenPool<T> where T : Component
{
    private readonly Dictionary<string, List<T>> parked = [];

    /// <summary>Whether anything was ever parked under this name.</summary>
    public bool HasPool(string poolName) => parked.ContainsKey(poolName);

    public int CountOf(string poolName) => parked.GetValueOrDefault(poolName)?.Count ?? 0;

    /// <summary>Of those who are free the one parked last, switched on again. Those that were destroyed meanwhile are dropped.</summary>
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

    /// <summary>What is parked already stays so, or two users would get the same.</summary>
    public void Park(string poolName, T thing)
    {
        if (!parked.TryGetValue(poolName, out var waiting))
            parked[poolName] = waiting = [];
        if (thing.Enabled || !waiting.Contains(thing))
            waiting.Add(thing);
        thing.Enabled = false;
    }

    /// <summary>Gives up what still exists of one pool; null when there is nothing left.</summary>
    public (string Pool, List<T> Things)? RemovePool()
    {
        if (parked.Count == 0)
            return null;
        var (pool, things) = parked.First();
        parked.Remove(pool);
        things.RemoveAll(thing => !thing.Exists());
        return (pool, things);
    }

    /// <summary>Gives up all that still exists.</summary>
    public List<(string Pool, T Thing)> RemoveAll()
    {
        var all = parked.SelectMany(pool => pool.Value.Where(thing => thing.Exists()).Select(thing => (pool.Key, thing))).ToList();
        Clear();
        return all;
    }

    public void Clear() => parked.Clear();
}
