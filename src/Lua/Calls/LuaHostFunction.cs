using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using static Lua.LuaJit;

namespace Lua;

/// <summary>
/// A function of the host as Lua calls it. No exception crosses Lua's frames: a failure is answered as a marker and a
/// message, and the script side raises the error.
/// </summary>
internal sealed unsafe class LuaHostFunction(LuaState state, MemberAccessor body, string name)
{
    /// <summary>The host hands out no other light userdata, so this one can only mean a failure.</summary>
    public const nint FailedMarker = 1;

    /// <summary>Pushes the bare function. The state frees the handle when it ends.</summary>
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
            state.HostFailure = exception;
            lua_settop(lua, 0);
            lua_pushlightuserdata(lua, FailedMarker);
            state.PushText(Explain(exception));
            return 2;
        }
        finally
        {
            state.Running = caller;
        }
    }

    /// <summary>A script's own failure that comes back through the host keeps its words.</summary>
    private string Explain(Exception exception) =>
        exception is ScriptException { Traceback.Length: > 0 } ? exception.Message : $"{name}: {exception.Message}";
}
