using System.Runtime.InteropServices;
using System.Text;
using static Lua.LuaJitApi;

namespace Lua;

/// <summary>Calls between the host and scripts.</summary>
public sealed partial class LuaState
{
    /// <summary>
    /// Limit for nested calls between host and scripts. An unlimited recursion would overflow the native stack and end the process.
    /// </summary>
    private const int MaxCallDepth = 200;

    private readonly int thread = Environment.CurrentManagedThreadId;
    private readonly List<GCHandle> hostFunctions = [];
    private int depth;

    /// <summary>The current Lua thread: the main one, or the coroutine that has called the host.</summary>
    internal nint Running { get; set; }

    /// <summary>A separate Lua stack for building nested values, which may need more space than a script's stack has left.</summary>
    internal nint ScratchStack { get; }

    /// <summary>The last exception of a host function. It becomes the inner exception of the script error that it causes.</summary>
    internal Exception? HostException { private get; set; }

    /// <summary>Begins a call into Lua: checks the thread and the call depth. Needs a matching <see cref="Leave"/>.</summary>
    internal void Enter()
    {
        if (Environment.CurrentManagedThreadId != thread)
            throw new InvalidOperationException("Scripts can only be called on the thread that created their LuaState.");
        if (depth == MaxCallDepth)
            throw new ScriptException("Too many nested calls between the host and scripts.");
        depth++;
    }

    /// <summary>Ends a call. If a script has disposed of its own state, the state is closed here when the outermost call returns.</summary>
    internal void Leave()
    {
        depth--;
        if (depth == 0 && !IsAlive)
            Close();
    }

    internal void Report(ScriptException exception) => Failed?.Invoke(exception);

    /// <summary>Creates an exception from the error that a protected call has left on top of the stack.</summary>
    internal ScriptException PopError()
    {
        var cause = HostException;
        HostException = null;
        if (TypeAt(-1) != LuaType.Table)
            return new ScriptException(ReadString(-1) ?? "unknown error");
        lua_rawgeti(Running, -1, 1);
        lua_rawgeti(Running, -2, 2);
        var message = ReadString(-2) ?? "";
        var isCause = cause is not null && message.EndsWith(cause.Message, StringComparison.Ordinal);
        return new ScriptException(message, ReadString(-1) ?? "", isCause ? cause : null);
    }

    /// <summary>Pushes a host function that returns errors instead of raising them. Runtime.lua must wrap it in <c>guard</c>.</summary>
    internal void PushUnguardedFunction(MemberAccessor body, string name) =>
        hostFunctions.Add(new LuaHostFunction(this, body, name).Push());

    internal unsafe LuaFunction Load(ReadOnlySpan<byte> chunk, string name)
    {
        fixed (byte* text = chunk, title = Encoding.UTF8.GetBytes(name + '\0'))
        {
            if (luaL_loadbuffer(Running, text, chunk.Length, title) == 0)
                return new LuaFunction(this, luaL_ref(Running, Registry));
        }
        var problem = ReadString(-1)!;
        lua_settop(Running, -2);
        throw new ScriptException(problem);
    }

    /// <summary>Returns the source of a script module to Runtime.lua, or nothing if there is none.</summary>
    internal int ReadModule(LuaState state)
    {
        if (readModule(ReadString(1)!) is not { } source)
            return 0;
        PushBytes(source);
        return 1;
    }

    /// <summary>Releases the host object of a proxy that Lua has collected. Called by Lua.</summary>
    internal int ForgetProxy(LuaState state)
    {
        Objects.OnCollected();
        return 0;
    }

    private void Close()
    {
        lua_close(main);
        foreach (var function in hostFunctions)
            function.Free();
        hostFunctions.Clear();
    }
}
