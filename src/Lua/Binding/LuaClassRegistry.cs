using static Lua.LuaJitApi;

namespace Lua;

/// <summary>The host classes that scripts use. Each has a class table and a metatable for its objects.</summary>
internal sealed class LuaClassRegistry(LuaState state)
{
    private readonly List<Type> types = [];
    private readonly Dictionary<Type, LuaClassTablePair> tablePairs = [];
    private readonly Dictionary<nint, Type> typesByTable = [];

    /// <summary>The tables of a host class. They are created on first use.</summary>
    public LuaClassTablePair Get(Type type)
    {
        if (tablePairs.TryGetValue(type, out var known))
            return known;
        using var call = new LuaFunctionCall(state.Runtime.NewClass);
        call.Push(types.Count);
        call.Push(type.Name);
        var parts = call.Results();
        var created = new LuaClassTablePair((LuaTable)parts[0]!, (LuaTable)parts[1]!);
        types.Add(type);
        tablePairs[type] = created;
        state.Push(created.Table);
        typesByTable[lua_topointer(state.Running, -1)] = type;
        lua_settop(state.Running, -2);
        return created;
    }

    /// <summary>Returns the host class whose Lua table is at this stack index; null if the value is not the table of a class.</summary>
    public Type? TypeAt(int index) => typesByTable.GetValueOrDefault(lua_topointer(state.Running, index));

    /// <summary>
    /// Host function for Runtime.lua, called when a script first reads or calls a member of a host class. Its Lua results are the member's
    /// kind and a function that reads or calls it; none if the class has no such member. The C# return value is the number of Lua results.
    /// </summary>
    public int FindMember(LuaState state)
    {
        var type = types[state.Argument<int>(1, "class")];
        var name = state.Argument<string>(2, "name");
        if (ScriptVisibleMemberTable.Of(type).Find(name) is not { Read: { } read } member)
            return 0;
        state.Push(member.Kind);
        state.PushUnguardedFunction(read, $"{type.Name}.{name}");
        return 2;
    }

    /// <summary>
    /// Host function for Runtime.lua, called when a script first writes to a member of a host class. Its Lua result is a function that sets
    /// the member; none if it cannot be set. The C# return value is the number of Lua results.
    /// </summary>
    public int FindWriter(LuaState state)
    {
        var type = types[state.Argument<int>(1, "class")];
        var name = state.Argument<string>(2, "name");
        if (ScriptVisibleMemberTable.Of(type).Find(name)?.Write is not { } write)
            return 0;
        state.PushUnguardedFunction(write, $"{type.Name}.{name}");
        return 1;
    }
}

internal sealed record LuaClassTablePair(LuaTable Table, LuaTable ObjectMetatable);
