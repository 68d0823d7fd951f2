namespace Lua;

/// <summary>An error in a script. The message is the script's; the inner exception is the host exception that caused it, if any.</summary>
public sealed class ScriptException(string message, string traceback = "", Exception? cause = null) : Exception(message, cause)
{
    /// <summary>The Lua call stack at the point of the error, with one line for each call. Empty if there is none.</summary>
    public string Traceback { get; } = traceback;

    /// <summary>
    /// Three call stacks, innermost first: of the host function that threw the exception,
    /// of the scripts, and of the host code that called them.
    /// </summary>
    public override string StackTrace =>
        string.Join('\n', new[] { InnerException?.StackTrace, Traceback, base.StackTrace }.Where(part => !string.IsNullOrEmpty(part)));
}
