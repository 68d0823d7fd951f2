using Engine;
using Lua;

namespace GameHost;

/// <summary>Caches records of one type that a script function returns by id. Missing records are requested again next time.</summary>
/// <param name="function">Name of the script function that returns the record for an id.</param>
/// <param name="make">Calls the function and creates the record; returns null if there is none.</param>
internal sealed class LazyRecordCache<T>(string function, Func<LuaFunction, int, T?> make) where T : class
{
    public Dictionary<int, T> Loaded { get; } = [];

    /// <summary>Whether id 0 means "no record", so that the scripts are not called for it.</summary>
    public bool IgnoresZero { get; init; }

    /// <summary>Text of the warning for a missing record, before and after its id; null for no warning.</summary>
    public (string Before, string After)? MissingWarning { get; init; }

    public T? Get(int id)
    {
        if (id == 0 && IgnoresZero)
            return null;
        if (Loaded.TryGetValue(id, out var known))
            return known;
        using var luaFunction = InstanceManager.Lua.GetLuaFunction(function);
        if (luaFunction is null)
            return null;
        if (make(luaFunction, id) is { } record)
            return Loaded[id] = record;
        if (MissingWarning is var (before, after))
            Log.Warning($"Config: {before}{id}{after}");
        return null;
    }
}

/// <summary>Creates caches for the two forms in which scripts return records.</summary>
internal static class LazyRecordCache
{
    /// <summary>
    /// Creates a cache for a script function that returns a table, which is copied into a record field by field. <paramref
    /// name="readMore"/> reads the entries that have no matching field.
    /// </summary>
    public static LazyRecordCache<T> FromTable<T>(string function, bool ignoresZero = false, Action<T, IFieldValueSource>? readMore = null)
        where T : class, new() => new(function, (luaFunction, id) =>
        {
            using var table = luaFunction.Invoke<int, LuaTable?>(id);
            if (table is null)
                return null;
            var source = new LuaTableFieldValueSource(table);
            var record = RecordReader<T>.Read(new T(), source);
            readMore?.Invoke(record, source);
            return record;
        })
        { IgnoresZero = ignoresZero };

    /// <summary>
    /// Creates a cache for a script function that returns a finished record. <paramref name="prepare"/> is called once for each record.
    /// </summary>
    public static LazyRecordCache<T> FromRecord<T>(string function, Action<T> prepare, bool ignoresZero = false,
        (string Before, string After)? warning = null)
        where T : class => new(function, (luaFunction, id) =>
        {
            var record = luaFunction.Invoke<int, T?>(id);
            if (record is not null)
                prepare(record);
            return record;
        })
        { IgnoresZero = ignoresZero, MissingWarning = warning };
}
