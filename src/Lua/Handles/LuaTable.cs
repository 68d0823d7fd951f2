namespace Lua;

/// <summary>A script table that the host keeps. Numbers come back as double, missing entries as null.</summary>
public sealed class LuaTable : LuaHandle
{
    internal LuaTable(LuaState state, int reference)
        : base(state, reference)
    {
    }

    /// <summary>Length of the array part.</summary>
    public int Length
    {
        get
        {
            using var view = new LuaTableView(this);
            return view.Length;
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

    /// <summary>The entry as this type; the type's default when it is missing or of another kind.</summary>
    public T? Get<T>(string key)
    {
        using var view = new LuaTableView(this);
        return view.Get<string, T>(key);
    }

    public T? Get<T>(int key)
    {
        using var view = new LuaTableView(this);
        return view.Get<int, T>(key);
    }

    /// <summary>The array part, 1 to n.</summary>
    public object?[] ToArray()
    {
        using var view = new LuaTableView(this);
        var values = new object?[view.Length];
        for (var i = 0; i < values.Length; i++)
            values[i] = view.Get<int, object?>(i + 1);
        return values;
    }

    /// <summary>All entries in the table's own order, as they are now.</summary>
    public IReadOnlyList<KeyValuePair<object, object?>> Entries()
    {
        using var view = new LuaTableView(this);
        return view.Entries();
    }

    private void Set<TKey>(TKey key, object? value)
    {
        using var view = new LuaTableView(this);
        view.Set(key, value);
    }
}
