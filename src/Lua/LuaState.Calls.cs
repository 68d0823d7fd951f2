using System.Runtime.InteropServices;
using System.Text;
using static Lua.LuaJitApi;

namespace Lua;

/// <summary>Calls between the host and scripts.</summary>
public sealed partial class LuaState
{
    /// <summary>
    /// Maximum depth of nested calls between the host and scripts; a deeper call throws. Unlimited recursion would overflow the native
    /// stack and end the process.
    /// </summary>
    private const int MaxCallDepth = 200;

    private readonly int thread = Environment.CurrentManagedThreadId;
    private readonly List<GCHandle> hostFunctions = [];
    private int depth;

    /// <summary>The current Lua thread: the main one, or the coroutine that has called the host.</summary>
    internal nint Running { get; set; }

    /// <summary>
    /// A separate Lua stack on which nested values are built, because they may need more space than is left on a script's stack.
    /// </summary>
    internal nint ScratchStack { get; }

    /// <summary>
    /// The last exception that a host function has thrown. It becomes the inner exception of the script error that it causes.
    /// </summary>
    internal Exception? HostException { private get; set; }

    /// <summary>
    /// Must be called before each call into Lua, and <see cref="Leave"/> after it.
    /// Throws on a wrong thread or if the calls are nested too deeply.
    /// </summary>
    internal void Enter()
    {
        if (Environment.CurrentManagedThreadId != thread)
            throw new InvalidOperationException("Scripts can only be called on the thread that created their LuaState.");
        if (depth == MaxCallDepth)
            throw new ScriptException("Too many nested calls between the host and scripts.");
        depth++;
    }

    /// <summary>
    /// Must be called after each call into Lua that <see cref="Enter"/> has begun. If a script has disposed of its own state, the state is
    /// closed here when the outermost call returns.
    /// </summary>
    internal void Leave()
    {
        depth--;
        if (depth == 0 && !IsAlive)
            Close();
    }

    internal void Report(ScriptException exception) => Failed?.Invoke(exception);

    /// <summary>
    /// Converts the error that a failed protected call has left on top of the Lua stack to an exception. If a host function caused the
    /// error, its exception becomes the inner one.
    /// </summary>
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

    /// <summary>
    /// Pushes a host function onto the Lua stack. If it fails, it returns the error as a result, which the Lua function <c>guard</c> of
    /// Runtime.lua must raise.
    /// </summary>
    internal void PushUnguardedFunction(HostFunctionBody body, string name) =>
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

    /// <summary>
    /// Host function for Runtime.lua. Its argument is a script module's name, and its Lua result the module's source; none if there is no
    /// such module. The C# return value is the number of Lua results.
    /// </summary>
    internal int ReadModule(LuaState state)
    {
        if (readModule(ReadString(1)!) is not { } source)
            return 0;
        PushBytes(source);
        return 1;
    }

    /// <summary>
    /// Host function that Lua calls when it collects the proxy of a host object.
    /// Releases the object, and returns 0 because it has no Lua results.
    /// </summary>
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
