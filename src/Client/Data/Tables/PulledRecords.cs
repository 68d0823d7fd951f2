using Engine;
using Lua;

namespace GameHost;

/// <summary>Records of one kind that the scripts are asked for, each once. What they do not know is asked for again.</summary>
/// <param name="function">The script function that answers for an id.</param>
/// <param name="make">Calls it and makes the record; null when there is none.</param>
internal sealed class PulledRecords<T>(string function, Func<LuaFunction, int, T?> make) where T : class
{
    public Dictionary<int, T> Known { get; } = [];

    /// <summary>Id 0 means "none" and is not looked for.</summary>
    public bool SkipsZero { get; init; }

    /// <summary>What the log says around the id of a missing record; null: nothing.</summary>
    public (string Before, string After)? Warning { get; init; }

    public T? Get(int id)
    {
        if (id == 0 && SkipsZero)
            return null;
        if (Known.TryGetValue(id, out var known))
            return known;
        using var answer = InstanceManager.Lua.GetLuaFunction(function);
        if (answer is null)
            return null;
        if (make(answer, id) is { } record)
            return Known[id] = record;
        if (Warning is var (before, after))
            Log.Warning($"Config: {before}{id}{after}");
        return null;
    }
}

/// <summary>The two forms in which scripts answer.</summary>
internal static class PulledRecords
{
    /// <summary>From a table, field by field; <paramref name="more"/> reads what has no field of its own.</summary>
    public static PulledRecords<T> FromTable<T>(string function, bool skipsZero = false, Action<T, IRecordSource>? more = null)
        where T : class, new() => new(function, (answer, id) =>
        {
            using var table = answer.Ask<int, LuaTable?>(id);
            if (table is null)
                return null;
            var source = new TableSource(table);
            var record = Fields<T>.Read(new T(), source);
            more?.Invoke(record, source);
            return record;
        })
        { SkipsZero = skipsZero };

    /// <summary>As a record that the script has built; <paramref name="prepare"/> runs once on it.</summary>
    public static PulledRecords<T> Ready<T>(
        string function, Action<T> prepare, bool skipsZero = false, (string Before, string After)? warning = null)
        where T : class => new(function, (answer, id) =>
        {
            var record = answer.Ask<int, T?>(id);
            if (record is not null)
                prepare(record);
            return record;
        })
        { SkipsZero = skipsZero, Warning = warning };
}
