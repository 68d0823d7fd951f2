using static Lua.LuaJitApi;

namespace Lua;

/// <summary>Loads Runtime.lua and holds its functions that the host calls.</summary>
internal sealed class HostCalledLuaFunctions
{
    private readonly LuaTable functions;

    public HostCalledLuaFunctions(LuaState state)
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

    /// <summary>Lua function that protected calls use as their error handler. It returns the error's message and a traceback.</summary>
    public LuaFunction Describe { get; }

    public LuaFunction DoFile { get; }

    /// <summary>Lua function that registers a placeholder for a module that this build lacks, so that <c>require</c> succeeds.</summary>
    public LuaFunction RegisterUnavailableModule { get; }

    /// <summary>Lua function that returns the value at a global path, such as "Module.name".</summary>
    public LuaFunction Find { get; }

    /// <summary>Lua function that sets the value at a global path, such as "Module.name".</summary>
    public LuaFunction Assign { get; }

    /// <summary>Lua function that defines a global function, at a given path, by which scripts create callbacks for the host.</summary>
    public LuaFunction AssignCallback { get; }

    /// <summary>Reads a table's entry through its metatable, as a script does.</summary>
    public LuaFunction Get { get; }

    public LuaFunction Set { get; }

    /// <summary>
    /// Lua function that creates two tables for a host class: the one that scripts see as the class, and the metatable of its objects.
    /// Called once for each class.
    /// </summary>
    public LuaFunction NewClass { get; }

    /// <summary>
    /// Lua table with the proxy of each host object that scripts hold, by the object's slot. Weak, so that Lua can collect unused proxies.
    /// </summary>
    public LuaTable Proxies { get; }

    private LuaFunction Function(string name) => functions.Get<LuaFunction>(name)!;

    private static LuaTable Start(LuaState state)
    {
        using var file = typeof(HostCalledLuaFunctions).Assembly.GetManifestResourceStream("Runtime.lua")!;
        var source = new byte[file.Length];
        file.ReadExactly(source);

        var lua = state.Running;
        using var chunk = state.Load(source, "=runtime");
        lua_rawgeti(lua, Registry, chunk.RegistryIndex);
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
