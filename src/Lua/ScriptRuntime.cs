using static Lua.LuaJit;

namespace Lua;

/// <summary>The script side of the runtime, Runtime.lua, and its functions that the host calls.</summary>
internal sealed class ScriptRuntime
{
    private readonly LuaTable functions;

    public ScriptRuntime(LuaState state)
    {
        functions = Start(state);
        Describe = Function("describe");
        DoFile = Function("doFile");
        StandInFor = Function("standInFor");
        Find = Function("find");
        Assign = Function("assign");
        AssignCallback = Function("assignCallback");
        Get = Function("get");
        Set = Function("set");
        NewClass = Function("newClass");
        Proxies = functions.Get<LuaTable>("proxies")!;
    }

    /// <summary>Turns what a script has raised into a message and a traceback.</summary>
    public LuaFunction Describe { get; }

    public LuaFunction DoFile { get; }

    public LuaFunction StandInFor { get; }

    /// <summary>The value of a global path.</summary>
    public LuaFunction Find { get; }

    public LuaFunction Assign { get; }

    public LuaFunction AssignCallback { get; }

    /// <summary>Reads an entry as a script does, with the table's metatable.</summary>
    public LuaFunction Get { get; }

    public LuaFunction Set { get; }

    /// <summary>Makes the table and the object metatable of a host class.</summary>
    public LuaFunction NewClass { get; }

    /// <summary>The proxies of host objects by place; holds them weakly.</summary>
    public LuaTable Proxies { get; }

    private LuaFunction Function(string name) => functions.Get<LuaFunction>(name)!;

    private static LuaTable Start(LuaState state)
    {
        using var file = typeof(ScriptRuntime).Assembly.GetManifestResourceStream("Runtime.lua")!;
        var source = new byte[file.Length];
        file.ReadExactly(source);

        var lua = state.Running;
        using var chunk = state.Load(source, "=runtime");
        lua_rawgeti(lua, Registry, chunk.Reference);
        lua_pushlightuserdata(lua, LuaHostFunction.FailedMarker);
        state.PushUnguardedFunction(state.ReadModule, "require");
        state.PushUnguardedFunction(state.ForgetProxy, "collector");
        state.PushUnguardedFunction(state.Classes.FindMember, "members");
        state.PushUnguardedFunction(state.Classes.FindWriter, "members");
        state.PushUnguardedFunction(Collections.ListEntries, "pairs");
        if (lua_pcall(lua, 6, 1, 0) != 0)
            throw new ScriptException(state.ReadText(-1)!);
        var functions = state.Read<LuaTable>(1);
        lua_settop(lua, 0);
        return functions;
    }
}
