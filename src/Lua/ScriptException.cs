namespace Lua;

/// <summary>A script failed. The message is the script's own, with its traceback.</summary>
public sealed class ScriptException(string message, string traceback = "") : Exception(message)
{
    public string Traceback { get; } = traceback;
}
