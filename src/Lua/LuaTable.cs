namespace Lua;

/// <summary>A script table that the host keeps. Numbers come back as double, missing entries as null.</summary>
public sealed class LuaTable : IDisposable
{
    public bool IsAlive => throw new NotImplementedException();

    /// <summary>Length of the array part.</summary>
    public int Length => throw new NotImplementedException();

    public object? this[string key]
    {
        get => throw new NotImplementedException();
        set => throw new NotImplementedException();
    }

    public object? this[int key]
    {
        get => throw new NotImplementedException();
        set => throw new NotImplementedException();
    }

    /// <summary>The entry as this type; the type's default when it is missing or of another kind.</summary>
    public T? Get<T>(string key) => throw new NotImplementedException();

    public T? Get<T>(int key) => throw new NotImplementedException();

    /// <summary>The array part, 1 to n.</summary>
    public object?[] ToArray() => throw new NotImplementedException();

    /// <summary>All entries in the table's own order.</summary>
    public IEnumerable<KeyValuePair<object, object?>> Entries() => throw new NotImplementedException();

    public void Dispose() => throw new NotImplementedException();
}
