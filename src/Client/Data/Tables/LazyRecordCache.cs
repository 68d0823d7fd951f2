using Engine;
using Lua;

namespace GameHost;

/// <summary>Records of one kind that the scripts are asked for, each once. What they do not know is asked for again.</summary>
/// <param name="function">The script function that answers for an id.</param>
/// <param name="make">Calls it and makes the record; null when there is none.</param>
internal sealed class LazyRecordCache<T>(string function, Func<LuaFunction, int, T?> make) where T : class
{
    public Dictionary<int, T> Loaded { get; } = [];

    /// <summary>Id 0 means "none" and is not looked for.</summary>
    public bool IgnoresZero { get; init; }

    /// <summary>What the log says around the id of a missing record; null: nothing.</summary>
    public (string Before, string After)? MissingWarning { get; init; }

    public T? Get(int id)
    {
        if (id == 0 && IgnoresZero)
            return null;
        if (Loaded.TryGetValue(id, out var known))
            return known;
        using var answer = InstanceManager.Lua.GetLuaFunction(function);
        if (answer is null)
            return null;
        if (make(answer, id) is { } record)
            return Loaded[id] = record;
        if (MissingWarning is var (before, after))
            Log.Warning($"Config: {before}{id}{after}");
        return null;
    }
}

/// <summary>The two forms in which scripts answer.</summary>
internal static class LazyRecordCache
{
    /// <summary>From a table, field by field; <paramref name="readMore"/> reads what has no field of its own.</summary>
    public static LazyRecordCache<T> FromTable<T>(string function, bool skipsZero = false, Action<T, IRecordSource>? readMore = null)
        where T : class, new() => new(function, (answer, id) =>
        {
            using var table = answer.Invoke<int, LuaTable?>(id);
            if (table is null)
                return null;
            var source = new LuaTableRecordSource(table);
            var record = RecordFieldReader<T>.Read(new T(), source);
            readMore?.Invoke(record, source);
            return record;
        })
        { IgnoresZero = skipsZero };

    /// <summary>As a record that the script has built; <paramref name="prepare"/> runs once on it.</summary>
    public static LazyRecordCache<T> FromRecord<T>(
        string function, Action<T> prepare, bool skipsZero = false, (string Before, string After)? warning = null)
        where T : class => new(function, (answer, id) =>
        {
            var record = answer.Invoke<int, T?>(id);
            if (record is not null)
                prepare(record);
            return record;
        })
        { IgnoresZero = skipsZero, MissingWarning = warning };
}
