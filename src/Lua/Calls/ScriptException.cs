namespace Lua;

/// <summary>
/// A script failed. The message is the script's own; the inner exception is the host's failure that caused it, if one did.
/// </summary>
public sealed class ScriptException(string message, string traceback = "", Exception? cause = null) : Exception(message, cause)
{
    /// <summary>Where the script stood, line by line.</summary>
    public string Traceback { get; } = traceback;

    /// <summary>The way of the failure from the inside out: through the host function it came from, the script, and the host.</summary>
    public override string StackTrace =>
        string.Join('\n', new[] { InnerException?.StackTrace, Traceback, base.StackTrace }.Where(part => !string.IsNullOrEmpty(part)));
}
