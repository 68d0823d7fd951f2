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
        Find = Function("find");
        Assign = Function("assign");
        Get = Function("get");
        Set = Function("set");
        Guard = Function("guard");
        Proxies = functions.Get<LuaTable>("proxies")!;
        ProxyMetatable = functions.Get<LuaTable>("proxyMetatable")!;
    }

    /// <summary>Turns what a script has raised into a message and a traceback.</summary>
    public LuaFunction Describe { get; }

    public LuaFunction DoFile { get; }

    /// <summary>The value of a global path.</summary>
    public LuaFunction Find { get; }

    public LuaFunction Assign { get; }

    /// <summary>Reads an entry as a script does, with the table's metatable.</summary>
    public LuaFunction Get { get; }

    public LuaFunction Set { get; }

    /// <summary>Makes a bare host function raise its failures.</summary>
    public LuaFunction Guard { get; }

    public LuaTable Proxies { get; }

    public LuaTable ProxyMetatable { get; }

    private LuaFunction Function(string name) => functions.Get<LuaFunction>(name)!;

    private static LuaTable Start(LuaState state)
    {
        using var file = typeof(ScriptRuntime).Assembly.GetManifestResourceStream("Runtime.lua")!;
        var source = new byte[file.Length];
        file.ReadExactly(source);

        var lua = state.Running;
        using var chunk = state.Load(source, "=runtime");
        lua_rawgeti(lua, Registry, chunk.Reference);
        lua_pushlightuserdata(lua, HostFunction.FailedMarker);
        state.PushBareFunction(state.ReadModule);
        state.PushBareFunction(state.ForgetProxy);
        if (lua_pcall(lua, 3, 1, 0) != 0)
            throw new ScriptException(state.ReadText(-1)!);
        var functions = state.Read<LuaTable>(1);
        lua_settop(lua, 0);
        return functions;
    }
}
