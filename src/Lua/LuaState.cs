using System.Collections.Concurrent;
using System.Text;
using static Lua.LuaJitApi;

namespace Lua;

/// <summary>
/// A Lua state. Only the thread that created it may use it. After <see cref="Dispose"/> all references to its values report that they are
/// not alive and do nothing.
/// </summary>
public sealed partial class LuaState : IDisposable
{
    private readonly Func<string, byte[]?> readModule;
    private readonly nint main;
    private readonly ConcurrentQueue<int> releasedReferences = new();

    static LuaState() => LuaJitApi.ExportSymbols();

    /// <param name="readModule">
    /// Returns the source of a module or file by its name, such as "Logic/Battle" without an extension; null if there is none.
    /// </param>
    public LuaState(Func<string, byte[]?> readModule)
    {
        this.readModule = readModule;
        main = Running = luaL_newstate();
        IsAlive = true;
        // Ignore the module paths in environment variables, which a player may have set for another Lua.
        PushBytes("LUA_NOENV"u8);
        lua_pushboolean(main, 1);
        lua_rawset(main, Registry);
        luaL_openlibs(main);
        ScratchStack = lua_newthread(main);
        luaL_ref(main, Registry);
        Callbacks = new ScriptDelegateCache(this);
        Classes = new LuaClassRegistry(this);
        Runtime = new HostCalledLuaFunctions(this);
        Objects = new HostObjectProxyMap(this);
    }

    /// <summary>
    /// Raised when a script function fails that was called by a method which does not throw the error,
    /// such as <see cref="LuaFunction.Notify"/>.
    /// </summary>
    public event Action<ScriptException>? Failed;

    public bool IsAlive { get; private set; }

    internal HostCalledLuaFunctions Runtime { get; }

    internal HostObjectProxyMap Objects { get; }

    internal LuaClassRegistry Classes { get; }

    internal ScriptDelegateCache Callbacks { get; }

    /// <summary>Compiles and runs a chunk.</summary>
    /// <exception cref="ScriptException">The chunk has a syntax error, or failed.</exception>
    public void DoString(string chunk, string chunkName = "LuaState")
    {
        ObjectDisposedException.ThrowIf(!IsAlive, this);
        using var function = Load(Encoding.UTF8.GetBytes(chunk), chunkName);
        function.Call();
    }

    /// <summary>Runs the file that <c>readModule</c> returns for this name.</summary>
    public void DoFile(string name)
    {
        ObjectDisposedException.ThrowIf(!IsAlive, this);
        Runtime.DoFile.Call(name);
    }

    /// <summary>Returns the value of a global variable, or of a member at a path such as "Module.name"; null if there is none.</summary>
    public object? GetAny(string path) => Runtime.Find.Invoke<string, object?>(path);

    /// <summary>Returns the Lua function at a global path such as "Module.name"; null if there is none.</summary>
    public LuaFunction? GetFunction(string path) => GetAny(path) as LuaFunction;

    /// <summary>Returns the Lua table at a global path such as "Module.name"; null if there is none.</summary>
    public LuaTable? GetTable(string path) => GetAny(path) as LuaTable;

    /// <summary>Sets the value at a global path such as "Module.name". Missing tables on the path are created.</summary>
    public void SetGlobal(string path, object? value) => Runtime.Assign.Call(path, value);

    /// <summary>
    /// Loads a C module from the system's folders in advance, so that a script's <c>require</c> returns it without searching for its file.
    /// </summary>
    public void OpenModule(string name)
    {
        using var require = GetFunction("require")!;
        require.Call(name);
    }

    /// <summary>
    /// Registers a placeholder for a module that this build lacks: <c>require</c> succeeds, but calling any of its functions raises an
    /// error that says so.
    /// </summary>
    public void RegisterUnavailableModule(string name) => Runtime.RegisterUnavailableModule.Call(name);

    /// <summary>
    /// Binds a host class to a global path. Scripts can use all its public members, except those marked
    /// <see cref="HideFromScriptsAttribute"/>, under their own names: <c>Class.New(...)</c>, <c>Class.Static(...)</c>,
    /// <c>object:Method(...)</c>, <c>object.Property</c>.
    /// </summary>
    public void Bind(string path, Type type) => Runtime.Assign.Call(path, type);

    /// <summary>
    /// Defines a global Lua function, at this path, by which scripts create callbacks for the host: from a function alone, or from a
    /// function and a table, which is then passed to each call as the first argument.
    /// </summary>
    public void BindCallback(string path) => Runtime.AssignCallback.Call(path);

    public LuaTable NewTable()
    {
        ObjectDisposedException.ThrowIf(!IsAlive, this);
        lua_createtable(Running, 0, 0);
        return new LuaTable(this, luaL_ref(Running, Registry));
    }

    /// <summary>Frees the registry entries of references that the host's garbage collector has finalized. Call it once a frame.</summary>
    public void Collect()
    {
        while (IsAlive && releasedReferences.TryDequeue(out var reference))
            luaL_unref(Running, Registry, reference);
    }

    /// <summary>
    /// Runs a full garbage collection in Lua. It discards the compiled code first: that holds the functions for which it was compiled, with
    /// everything that these refer to, even if no script can call them any more.
    /// </summary>
    public void CollectGarbage()
    {
        const int everything = 2, discardCompiledCode = 0x200;
        ObjectDisposedException.ThrowIf(!IsAlive, this);
        luaJIT_setmode(Running, 0, discardCompiledCode);
        lua_gc(Running, everything, 0);
    }

    public void Dispose()
    {
        if (!IsAlive)
            return;
        IsAlive = false;
        if (depth == 0)
            Close();
    }

    /// <summary>
    /// Frees a reference in the Lua registry. May be called on any thread: other threads queue it for <see cref="Collect"/>.
    /// </summary>
    internal void Release(int reference)
    {
        if (Environment.CurrentManagedThreadId != thread)
            releasedReferences.Enqueue(reference);
        else if (IsAlive)
            luaL_unref(Running, Registry, reference);
    }
}
