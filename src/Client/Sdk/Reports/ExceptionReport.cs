using System.Diagnostics;
using System.Text.RegularExpressions;

namespace Vrk;

/// <summary>An error in the format of the platform's crash reporting.</summary>
internal sealed record ExceptionReport(string Name, string Reason, string Stack)
{
    private const string Frames = " at ";
    private const string Traceback = "stack traceback:";

    /// <summary>Pattern of logged exceptions. They can have a prefix that names where they were caught.</summary>
    private const string CaughtPattern =
        @"^(.*?: (?=\w*Exception: ))??(?<type>\S*Exception):\s*(?<reason>.*)|^(?<type>\S+):\s*(?<reason>.*)";
    private const string UnhandledPattern = @"^Unhandled\s+Exception:\s*(?<type>\S+):\s*(?<reason>.*)";

    /// <summary>
    /// Stack frames that start with one of these texts are left out of reports, because they say nothing about the error.
    /// </summary>
    private static readonly string[] IgnoredFrames = ["System.Collections.Generic.", "ShimEnumerator", typeof(BugReport).FullName!];

    /// <summary>Creates a report from a log entry.</summary>
    public static ExceptionReport Create(LogSeverity severity, string message, string stack)
    {
        var plain = new ExceptionReport($"Engine{severity}", message, stack);
        var isCaught = severity == LogSeverity.LogException && message.Contains("Exception");
        if (!isCaught && !(severity == LogSeverity.LogError && message.StartsWith("Unhandled Exception:")))
            return plain;
        if (Regex.Match(message, isCaught ? CaughtPattern : UnhandledPattern, RegexOptions.Singleline) is not { Success: true } parts)
            return plain;
        var (type, reason) = (parts.Groups["type"].Value, parts.Groups["reason"].Value.Trim());
        var bug = isCaught ? new ExceptionReport(type, reason, stack) : CreateUnhandled(type, reason, stack);
        return bug.Reason.Length > 0 ? bug : bug with { Reason = message };
    }

    public static ExceptionReport Create(Exception exception) => new(
        exception.GetType().Name, exception.Message,
        string.Concat(new StackTrace(exception, fNeedFileInfo: true).GetFrames().Select(LineOf)));

    /// <summary>
    /// Returns the error's stack trace without the frames that say nothing about the error. If the error has no stack trace, returns that
    /// of this call.
    /// </summary>
    public string CleanStack()
    {
        var stack = Stack.Length > 0 ? Stack : Environment.StackTrace.Replace("   at ", "");
        if (stack.Length == 0)
            return "Empty";
        var lines = stack.Split('\n', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries)
            .Where(line => !IgnoredFrames.Any(line.StartsWith) && !line.Contains("..ctor"));
        return string.Concat(lines.Select(line => Clean(line) + "\n"));
    }

    /// <summary>
    /// Creates the report on an unhandled exception. The message contains the C# stack trace, and possibly a Lua traceback, in the same
    /// line; they are moved to the report's stack trace.
    /// </summary>
    private static ExceptionReport CreateUnhandled(string type, string detail, string stack)
    {
        var bug = new ExceptionReport(type.LastIndexOf('.') is >= 1 and var dot ? type[(dot + 1)..] : type, detail, stack);
        if (detail.IndexOf(Frames, StringComparison.Ordinal) is >= 1 and var frames)
        {
            var trace = detail[(frames + Frames.Length)..].Replace(Frames, "\n")
                .Replace("in <filename unknown>:0", "").Replace("[0x00000]", "");
            bug = bug with { Reason = detail[..frames], Stack = $"{bug.Stack}\n{trace.Trim()}" };
        }
        if (bug.Name == "LuaException" && detail.Contains(".lua")
            && detail.IndexOf(Traceback, StringComparison.Ordinal) is >= 1 and var script)
        {
            var trace = detail[(script + Traceback.Length)..].Replace(" [", " \n[");
            bug = bug with { Reason = detail[..script], Stack = $"{bug.Stack}\n{trace.Trim()}" };
        }
        return bug;
    }

    private static string LineOf(StackFrame frame)
    {
        var method = frame.GetMethod();
        var parameters = method?.GetParameters().Select(p => $"{p.ParameterType.Name} {p.Name}") ?? [];
        var call = $"{method?.DeclaringType?.Name}.{method?.Name} ({string.Join(", ", parameters)}) ";
        var file = frame.GetFileName()?.Replace('\\', '/') ?? "";
        if (file.Length == 0 || file.Equals("unknown", StringComparison.OrdinalIgnoreCase))
            return call + "\n";
        var assets = Find(file, "/assets/") is >= 0 and var folder ? folder : Find(file, "assets/");
        return $"{call}(at {file[Math.Max(0, assets)..]}:{frame.GetFileLineNumber()})\n";
    }

    private static string Clean(string line) => (Find(line, "(at"), Find(line, "/assets/")) is ( >= 1 and var slot, >= 1 and var assets)
        ? $"{line[..slot].Replace(':', '.')}(at {line[assets..]}"
        : line.Replace(':', '.');

    private static int Find(string text, string part) => text.IndexOf(part, StringComparison.OrdinalIgnoreCase);
}
