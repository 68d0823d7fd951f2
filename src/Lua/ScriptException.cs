namespace Lua;

/// <summary>A script failed. The message is the script's own; the inner exception is the host's failure that caused it, if one did.</summary>
public sealed class ScriptException(string message, string traceback = "", Exception? cause = null) : Exception(message, cause)
{
    /// <summary>Where the script stood, line by line.</summary>
    public string Traceback { get; } = traceback;

    public override string ToString() => Traceback.Length == 0 ? base.ToString() : $"{Message}\n{Traceback}";
}
