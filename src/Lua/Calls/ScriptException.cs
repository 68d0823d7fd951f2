namespace Lua;

/// <summary>An error in a script. The message is the script's; the inner exception is the host exception that caused it, if any.</summary>
public sealed class ScriptException(string message, string traceback = "", Exception? cause = null) : Exception(message, cause)
{
    /// <summary>The Lua call stack at the error, a line for each call.</summary>
    public string Traceback { get; } = traceback;

    /// <summary>The call stacks from the inside out: the host function that threw, the scripts, and the host.</summary>
    public override string StackTrace =>
        string.Join('\n', new[] { InnerException?.StackTrace, Traceback, base.StackTrace }.Where(part => !string.IsNullOrEmpty(part)));
}
