namespace Lua;

/// <summary>A reference to a script table. Numbers are read as double, missing entries as null.</summary>
public sealed class LuaTable : LuaReference
{
    internal LuaTable(LuaState state, int registryIndex)
        : base(state, registryIndex)
    {
    }

    /// <summary>Number of elements in the table's array part, as the Lua operator # returns it.</summary>
    public int Length
    {
        get
        {
            using var table = new LuaStackTable(this);
            return table.Length;
        }
    }

    public object? this[string key]
    {
        get => Get<object?>(key);
        set => Set(key, value);
    }

    public object? this[int key]
    {
        get => Get<object?>(key);
        set => Set(key, value);
    }

    /// <summary>The entry as <typeparamref name="T"/>; the default value if it is missing or has another type.</summary>
    public T? Get<T>(string key)
    {
        using var table = new LuaStackTable(this);
        return table.Get<string, T>(key);
    }

    public T? Get<T>(int key)
    {
        using var table = new LuaStackTable(this);
        return table.Get<int, T>(key);
    }

    /// <summary>The array part, from index 1.</summary>
    public object?[] ToArray()
    {
        using var table = new LuaStackTable(this);
        var values = new object?[table.Length];
        for (var i = 0; i < values.Length; i++)
            values[i] = table.Get<int, object?>(i + 1);
        return values;
    }

    /// <summary>Returns a copy of all keys and values, in the order in which the Lua function <c>next</c> returns them.</summary>
    public IReadOnlyList<KeyValuePair<object, object?>> Entries()
    {
        using var table = new LuaStackTable(this);
        return table.Entries();
    }

    private void Set<TKey>(TKey key, object? value)
    {
        using var table = new LuaStackTable(this);
        table.Set(key, value);
    }
}
