namespace Lua;

/// <summary>
/// One Lua machine. Only the thread that made it may call it. After <see cref="Dispose"/> every handle that is still
/// held answers "not alive" and does nothing.
/// </summary>
public sealed class LuaState : IDisposable
{
    /// <param name="readModule">Gives the source of a module or file by name ("Logic/Battle" without ending), or null when there is none.</param>
    public LuaState(Func<string, byte[]?> readModule) => throw new NotImplementedException();

    /// <summary>Failures of scripts that were called with <see cref="LuaFunction.Notify"/> end here.</summary>
    public event Action<ScriptException>? Failed;

    public bool IsAlive { get; private set; }

    /// <summary>Runs a text; raises <see cref="ScriptException"/> when it fails.</summary>
    public void DoString(string chunk, string chunkName = "LuaState") => throw new NotImplementedException();

    /// <summary>Runs the file of this name through the reader.</summary>
    public void DoFile(string name) => throw new NotImplementedException();

    /// <summary>A function by its global path "Module.name"; null when there is none.</summary>
    public LuaFunction? GetFunction(string path) => throw new NotImplementedException();

    /// <summary>A table by its global path; null when there is none.</summary>
    public LuaTable? GetTable(string path) => throw new NotImplementedException();

    public LuaTable NewTable() => throw new NotImplementedException();

    /// <summary>Sets a global by path; tables on the way are made.</summary>
    public void SetGlobal(string path, object? value) => throw new NotImplementedException();

    /// <summary>Releases the script references whose handles the host has dropped without disposing of them. Called once a frame.</summary>
    public void Collect() => throw new NotImplementedException();

    internal void Report(ScriptException failure) => Failed?.Invoke(failure);

    public void Dispose() => throw new NotImplementedException();
}
