using Engine;
using Lua;

namespace GameHost;

/// <summary>Caches records of one type that a script function returns by id. Missing records are requested again next time.</summary>
/// <param name="function">Name of the script function that returns the record for an id.</param>
/// <param name="make">Calls the function and creates the record; returns null if there is none.</param>
internal sealed class LazyRecordCache<T>(string function, Func<LuaFunction, int, T?> make) where T : class
{
    public Dictionary<int, T> Loaded { get; } = [];

    /// <summary>Whether the id 0 means "no record". The scripts are then not called for it.</summary>
    public bool IgnoresZero { get; init; }

    /// <summary>
    /// Text of the warning that is logged for a missing record: the part before its id and the part after it. Null for no warning.
    /// </summary>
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
    /// Creates a cache whose records are read from the Lua tables that a script function returns. <paramref name="readMore"/> reads the
    /// table entries that have no field of the same name.
    /// </summary>
    public static LazyRecordCache<T> FromTable<T>(
        string function, bool ignoresZero = false, Action<T, IRecordFieldSource>? readMore = null)
        where T : class, new() => new(function, (luaFunction, id) =>
        {
            using var table = luaFunction.Invoke<int, LuaTable?>(id);
            if (table is null)
                return null;
            var source = new LuaTableRecordFieldSource(table);
            var record = RecordReader<T>.Read(new T(), source);
            readMore?.Invoke(record, source);
            return record;
        })
        { IgnoresZero = ignoresZero };

    /// <summary>
    /// Creates a cache for a script function that returns finished records. <paramref name="prepare"/> is called once for each record,
    /// before it is cached.
    /// </summary>
    public static LazyRecordCache<T> FromRecord<T>(
        string function, Action<T> prepare, bool ignoresZero = false, (string Before, string After)? warning = null)
        where T : class => new(function, (luaFunction, id) =>
        {
            var record = luaFunction.Invoke<int, T?>(id);
            if (record is not null)
                prepare(record);
            return record;
        })
        { IgnoresZero = ignoresZero, MissingWarning = warning };
}
