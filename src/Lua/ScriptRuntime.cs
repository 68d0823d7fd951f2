using static Lua.LuaJit;

namespace Lua;

/// <summary>Loads Runtime.lua and holds its functions that the host calls.</summary>
internal sealed class ScriptRuntime
{
    private readonly LuaTable functions;

    public ScriptRuntime(LuaState state)
    {
        functions = Start(state);
        Describe = Function("describe");
        DoFile = Function("doFile");
        RegisterUnavailableModule = Function("registerUnavailableModule");
        Find = Function("find");
        Assign = Function("assign");
        AssignCallback = Function("assignCallback");
        Get = Function("get");
        Set = Function("set");
        NewClass = Function("newClass");
        Proxies = functions.Get<LuaTable>("proxies")!;
    }

    /// <summary>Error handler: converts a Lua error into a message and a traceback.</summary>
    public LuaFunction Describe { get; }

    public LuaFunction DoFile { get; }

    /// <summary>Registers a placeholder for a module that this build lacks.</summary>
    public LuaFunction RegisterUnavailableModule { get; }

    /// <summary>Returns the value at a global path.</summary>
    public LuaFunction Find { get; }

    /// <summary>Sets the value at a global path.</summary>
    public LuaFunction Assign { get; }

    /// <summary>Defines a global function that creates callbacks.</summary>
    public LuaFunction AssignCallback { get; }

    /// <summary>Reads a table's entry through its metatable, as a script does.</summary>
    public LuaFunction Get { get; }

    public LuaFunction Set { get; }

    /// <summary>Creates the class table and the object metatable of a host class.</summary>
    public LuaFunction NewClass { get; }

    /// <summary>Weak table of the host objects' proxies by slot.</summary>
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
            throw new ScriptException(state.ReadString(-1)!);
        var functions = state.Read<LuaTable>(1);
        lua_settop(lua, 0);
        return functions;
    }
}
