using System.Collections.Concurrent;
using System.Text;
using static Lua.LuaJit;

namespace Lua;

/// <summary>
/// One Lua machine. Only the thread that made it may call it. After <see cref="Dispose"/> every handle that is still
/// held answers "not alive" and does nothing.
/// </summary>
public sealed partial class LuaState : IDisposable
{
    private readonly Func<string, byte[]?> readModule;
    private readonly nint main;
    private readonly ConcurrentQueue<int> releasedReferences = new();

    static LuaState() => LuaJit.ExportSymbols();

    /// <param name="readModule">
    /// Gives the source of a module or file by name ("Logic/Battle" without ending), or null when there is none.
    /// </param>
    public LuaState(Func<string, byte[]?> readModule)
    {
        this.readModule = readModule;
        main = Running = luaL_newstate();
        IsAlive = true;
        // Players who use another Lua may have told it where its modules are.
        PushBytes("LUA_NOENV"u8);
        lua_pushboolean(main, 1);
        lua_rawset(main, Registry);
        luaL_openlibs(main);
        ScratchStack = lua_newthread(main);
        luaL_ref(main, Registry);
        Callbacks = new ScriptCallbacks(this);
        Classes = new HostClasses(this);
        Runtime = new ScriptRuntime(this);
        Objects = new HostObjects(this);
    }

    /// <summary>Failures of scripts that were called with <see cref="LuaFunction.Notify"/> end here.</summary>
    public event Action<ScriptException>? Failed;

    public bool IsAlive { get; private set; }

    internal ScriptRuntime Runtime { get; }

    internal HostObjects Objects { get; }

    internal HostClasses Classes { get; }

    internal ScriptCallbacks Callbacks { get; }

    /// <summary>Runs a text; raises <see cref="ScriptException"/> when it fails.</summary>
    public void DoString(string chunk, string chunkName = "LuaState")
    {
        ObjectDisposedException.ThrowIf(!IsAlive, this);
        using var function = Load(Encoding.UTF8.GetBytes(chunk), chunkName);
        function.Call();
    }

    /// <summary>Runs the file of this name through the reader.</summary>
    public void DoFile(string name)
    {
        ObjectDisposedException.ThrowIf(!IsAlive, this);
        Runtime.DoFile.Call(name);
    }

    /// <summary>The value under a global path, null when there is none.</summary>
    public object? GetAny(string path) => Runtime.Find.Invoke<string, object?>(path);

    /// <summary>A function by its global path "Module.name"; null when there is none.</summary>
    public LuaFunction? GetFunction(string path) => GetAny(path) as LuaFunction;

    /// <summary>A table by its global path; null when there is none.</summary>
    public LuaTable? GetTable(string path) => GetAny(path) as LuaTable;

    /// <summary>Sets a global by path; tables on the way are made.</summary>
    public void SetGlobal(string path, object? value) => Runtime.Assign.Call(path, value);

    /// <summary>Loads a C module from the system's packages, so that <c>require</c> finds it without a file.</summary>
    public void OpenModule(string name)
    {
        using var require = GetFunction("require")!;
        require.Call(name);
    }

    /// <summary>Lets scripts <c>require</c> a module that cannot be had; whatever they call in it fails and says so.</summary>
    public void RegisterUnavailableModule(string name) => Runtime.StandInFor.Call(name);

    /// <summary>
    /// Shows scripts a host class under this path. All its public members are theirs under their own names, but those marked
    /// <see cref="HideFromScriptsAttribute"/>: <c>Class.New(...)</c>, <c>Class.Static(...)</c>, <c>object:Method(...)</c>,
    /// <c>object.Property</c>.
    /// </summary>
    public void Bind(string path, Type type) => Runtime.Assign.Call(path, type);

    /// <summary>
    /// Puts a function under this path that makes a callback: of a script function, or of one and a table that it gets as its
    /// first argument.
    /// </summary>
    public void BindCallback(string path) => Runtime.AssignCallback.Call(path);

    public LuaTable NewTable()
    {
        ObjectDisposedException.ThrowIf(!IsAlive, this);
        lua_createtable(Running, 0, 0);
        return new LuaTable(this, luaL_ref(Running, Registry));
    }

    /// <summary>Releases the script references whose handles the host has dropped without disposing of them. Called once a frame.</summary>
    public void Collect()
    {
        while (IsAlive && releasedReferences.TryDequeue(out var reference))
            luaL_unref(Running, Registry, reference);
    }

    /// <summary>Collects all garbage of the scripts.</summary>
    public void CollectGarbage()
    {
        const int everything = 2;
        ObjectDisposedException.ThrowIf(!IsAlive, this);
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

    /// <summary>Lets go of a script value. Handles may be disposed of or forgotten on any thread; Lua hears of it on its own.</summary>
    internal void Release(int reference)
    {
        if (Environment.CurrentManagedThreadId != thread)
            releasedReferences.Enqueue(reference);
        else if (IsAlive)
            luaL_unref(Running, Registry, reference);
    }
}
