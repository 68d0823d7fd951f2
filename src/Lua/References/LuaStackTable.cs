using static Lua.LuaJitApi;

namespace Lua;

/// <summary>
/// Direct access to a table, which stays on the Lua stack until the view is disposed of. Empty if the reference is not alive.
/// </summary>
internal readonly ref struct LuaStackTable
{
    private readonly LuaState? state;
    private readonly LuaTable table;
    private readonly int slot;

    /// <summary>
    /// True if the table has no metatable. Reading and writing its entries then cannot run script code, and needs no protected call.
    /// </summary>
    private readonly bool hasNoMetatable;

    public LuaStackTable(LuaTable table)
    {
        this.table = table;
        if (!table.IsAlive)
            return;
        state = table.State;
        state.Enter();
        slot = lua_gettop(state.Running) + 1;
        lua_rawgeti(state.Running, Registry, table.RegistryIndex);
        hasNoMetatable = lua_getmetatable(state.Running, slot) == 0;
    }

    public int Length => state is null ? 0 : (int)lua_objlen(state.Running, slot);

    public TValue? Get<TKey, TValue>(TKey key)
    {
        if (state is null)
            return default;
        if (!hasNoMetatable)
            return GetProtected<TKey, TValue>(state, key);
        state.Push(key);
        lua_rawget(state.Running, slot);
        var value = state.ReadOrDefault<TValue>(-1);
        lua_settop(state.Running, slot);
        return value;
    }

    public void Set<TKey, TValue>(TKey key, TValue value)
    {
        if (state is null)
            return;
        if (!hasNoMetatable)
        {
            state.Runtime.Set.Call(table, key, value);
            return;
        }
        state.Push(key);
        state.Push(value);
        lua_rawset(state.Running, slot);
    }

    public IReadOnlyList<KeyValuePair<object, object?>> Entries()
    {
        var entries = new List<KeyValuePair<object, object?>>();
        if (state is null)
            return entries;
        lua_pushnil(state.Running);
        while (lua_next(state.Running, slot) != 0)
        {
            entries.Add(new(state.Read<object>(-2), state.Read<object?>(-1)));
            lua_settop(state.Running, -2);
        }
        return entries;
    }

    public void Dispose()
    {
        if (state is null)
            return;
        lua_settop(state.Running, slot - 1);
        state.Leave();
    }

    private TValue? GetProtected<TKey, TValue>(LuaState state, TKey key)
    {
        using var call = new LuaFunctionCall(state.Runtime.Get);
        call.Push(table);
        call.Push(key);
        return call.ResultOrDefault<TValue>();
    }
}
