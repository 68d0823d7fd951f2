using System.Runtime.InteropServices;
using System.Text;
using static Lua.LuaJit;

namespace Lua;

/// <summary>What every call between host and scripts goes through.</summary>
public sealed partial class LuaState
{
    /// <summary>Calls back and forth deeper than this are a runaway recursion, which would end the process.</summary>
    private const int MaxCallDepth = 200;

    private readonly int thread = Environment.CurrentManagedThreadId;
    private readonly List<GCHandle> hostFunctions = [];
    private int depth;

    /// <summary>The Lua thread that runs now: the main one or the coroutine that has called the host.</summary>
    internal nint Running { get; set; }

    /// <summary>A stack beside those of the scripts, for values that take much room while they are made.</summary>
    internal nint ScratchStack { get; }

    /// <summary>The last failure of a host function; the script error that it becomes names it as its cause.</summary>
    internal Exception? HostFailure { private get; set; }

    internal void Enter()
    {
        if (Environment.CurrentManagedThreadId != thread)
            throw new InvalidOperationException("Scripts may only be called on the thread that started them.");
        if (depth == MaxCallDepth)
            throw new ScriptException("Host and scripts call each other without end.");
        depth++;
    }

    /// <summary>Ends a call. A state that a script of its own has disposed of is closed here, when that script has returned.</summary>
    internal void Leave()
    {
        depth--;
        if (depth == 0 && !IsAlive)
            Close();
    }

    internal void Report(ScriptException exception) => Failed?.Invoke(exception);

    /// <summary>The failure that a protected call has left on top of the stack.</summary>
    internal ScriptException PopError()
    {
        var cause = HostFailure;
        HostFailure = null;
        if (TypeAt(-1) != LuaType.Table)
            return new ScriptException(ReadText(-1) ?? "unknown failure");
        lua_rawgeti(Running, -1, 1);
        lua_rawgeti(Running, -2, 2);
        var message = ReadText(-2) ?? "";
        var isCause = cause is not null && message.EndsWith(cause.Message, StringComparison.Ordinal);
        return new ScriptException(message, ReadText(-1) ?? "", isCause ? cause : null);
    }

    /// <summary>Pushes a host function that answers a failure instead of raising it; the script side must guard it.</summary>
    internal void PushUnguardedFunction(MemberAccessor body, string name) =>
        hostFunctions.Add(new LuaHostFunction(this, body, name).Push());

    internal unsafe LuaFunction Load(ReadOnlySpan<byte> chunk, string name)
    {
        fixed (byte* text = chunk, title = Encoding.UTF8.GetBytes(name + '\0'))
        {
            if (luaL_loadbuffer(Running, text, chunk.Length, title) == 0)
                return new LuaFunction(this, luaL_ref(Running, Registry));
        }
        var problem = ReadText(-1)!;
        lua_settop(Running, -2);
        throw new ScriptException(problem);
    }

    /// <summary>Answers the source of a script to the runtime, or nothing.</summary>
    internal int ReadModule(LuaState state)
    {
        if (readModule(ReadText(1)!) is not { } source)
            return 0;
        PushBytes(source);
        return 1;
    }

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
