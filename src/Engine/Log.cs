using System.Runtime.CompilerServices;

namespace Engine;

public enum LogLevel { Info, Warning, Error }

/// <summary>One line of the engine log; <paramref name="Stack"/> is empty unless the line reports a failure.</summary>
/// <param name="Area">The folder of the code that wrote it, such as "Battle" or "Engine".</param>
public readonly record struct LogEntry(LogLevel Level, string Area, string Text, string Stack);

/// <summary>
/// The engine log. Lines are always handed to <see cref="Written"/>, on the thread that wrote them;
/// <see cref="Enabled"/> only decides whether they are printed, with their time and area.
/// </summary>
public static class Log
{
    public static bool Enabled { get; set; } = true;

    public static event Action<LogEntry>? Written;

    public static void Info(string text, [CallerFilePath] string source = "") => Write(LogLevel.Info, source, text);

    public static void Warning(string text, [CallerFilePath] string source = "") => Write(LogLevel.Warning, source, text);

    public static void Error(string text, [CallerFilePath] string source = "") => Write(LogLevel.Error, source, text);

    /// <summary>Reports a failure that was caught at <paramref name="location"/>, so that the game could go on.</summary>
    public static void Failure(string location, Exception exception, [CallerFilePath] string source = "") =>
        Failure($"{location}: {exception.GetType().Name}: {exception.Message}", exception.StackTrace ?? "", source);

    /// <summary>Reports a failure that a script has caught.</summary>
    public static void Failure(string text, string stack, [CallerFilePath] string source = "") =>
        Write(LogLevel.Error, source, text, stack);

    private static void Write(LogLevel level, string source, string text, string stack = "")
    {
        var entry = new LogEntry(level, CategoryOf(source), text, stack);
        Written?.Invoke(entry);
        if (!Enabled)
            return;
        var target = level == LogLevel.Error ? Console.Error : Console.Out;
        target.WriteLine($"{DateTime.Now:HH:mm:ss.fff} {entry.Area,-9} {text}{(stack.Length == 0 ? "" : $"\n{stack}")}");
    }

    /// <summary>The client is so large that its areas have names of their own. Only scripts do not tell where they are.</summary>
    private static string CategoryOf(string source)
    {
        if (source.Length == 0)
            return "Script";
        var folders = source.Split('/', '\\');
        var layer = Array.LastIndexOf(folders, "src") + 1;
        return folders[layer] == "Client" ? folders[layer + 1] : folders[layer];
    }
}
