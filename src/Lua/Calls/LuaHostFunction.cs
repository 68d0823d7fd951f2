using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using static Lua.LuaJitApi;

namespace Lua;

/// <summary>
/// A host function that Lua can call. No exception may cross Lua's stack frames, so an error is returned as a marker and a message, and
/// Runtime.lua raises it.
/// </summary>
internal sealed unsafe class LuaHostFunction(LuaState state, HostFunctionBody body, string name)
{
    /// <summary>
    /// First result of a host function that has thrown an exception, passed as light userdata. The host passes no other light userdata to
    /// scripts, so it cannot be mistaken for a normal result.
    /// </summary>
    public const nint FailedMarker = 1;

    /// <summary>Pushes the function without its error check. The caller frees the returned handle when the state is closed.</summary>
    public GCHandle Push()
    {
        var handle = GCHandle.Alloc(this);
        lua_pushlightuserdata(state.Running, GCHandle.ToIntPtr(handle));
        lua_pushcclosure(state.Running, &Call, 1);
        return handle;
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static int Call(nint lua)
    {
        var handle = GCHandle.FromIntPtr((nint)lua_touserdata(lua, Upvalue(1)));
        return ((LuaHostFunction)handle.Target!).Run(lua);
    }

    private int Run(nint lua)
    {
        var caller = state.Running;
        state.Running = lua;
        try
        {
            return body(state);
        }
        catch (Exception exception)
        {
            state.HostException = exception;
            lua_settop(lua, 0);
            lua_pushlightuserdata(lua, FailedMarker);
            state.PushString(Explain(exception));
            return 2;
        }
        finally
        {
            state.Running = caller;
        }
    }

    /// <summary>
    /// Returns the error message that the calling script gets for a host function's exception. If the exception is a script's own error
    /// that has passed through the host, its message stays unchanged.
    /// </summary>
    private string Explain(Exception exception) =>
        exception is ScriptException { Traceback.Length: > 0 } ? exception.Message : $"{name}: {exception.Message}";
}
