using System.Runtime.CompilerServices;

namespace Engine;

public enum LogLevel { Info, Warning, Error }

/// <summary>One entry of the engine log; <paramref name="Stack"/> is empty unless the entry reports an exception.</summary>
/// <param name="Area">The source folder of the code that wrote it, such as "Battle" or "Engine".</param>
public readonly record struct LogEntry(LogLevel Level, string Area, string Text, string Stack);

/// <summary>
/// The engine log. Every entry raises <see cref="Written"/> on the thread that wrote it; <see cref="Enabled"/> only decides whether entries
/// are also printed to the console, with time and area.
/// </summary>
public static class Log
{
    public static bool Enabled { get; set; } = true;

    public static event Action<LogEntry>? Written;

    public static void Info(string text, [CallerFilePath] string source = "") => Write(LogLevel.Info, source, text);

    public static void Warning(string text, [CallerFilePath] string source = "") => Write(LogLevel.Warning, source, text);

    public static void Error(string text, [CallerFilePath] string source = "") => Write(LogLevel.Error, source, text);

    /// <summary>Logs an exception that was caught and handled; <paramref name="location"/> says where.</summary>
    public static void Failure(string location, Exception exception, [CallerFilePath] string source = "") =>
        Failure($"{location}: {exception.GetType().Name}: {exception.Message}", exception.StackTrace ?? "", source);

    /// <summary>Logs an error that a script has caught, with the script's stack.</summary>
    public static void Failure(string text, string stack, [CallerFilePath] string source = "") =>
        Write(LogLevel.Error, source, text, stack);

    private static void Write(LogLevel level, string source, string text, string stack = "")
    {
        var entry = new LogEntry(level, AreaOf(source), text, stack);
        Written?.Invoke(entry);
        if (!Enabled)
            return;
        var target = level == LogLevel.Error ? Console.Error : Console.Out;
        target.WriteLine($"{DateTime.Now:HH:mm:ss.fff} {entry.Area,-9} {text}{(stack.Length == 0 ? "" : $"\n{stack}")}");
    }

    /// <summary>
    /// Returns the area that a log entry belongs to, from the path of the source file that wrote it: the folder within "src/Client", or
    /// else the project. Scripts pass no path; their area is "Script".
    /// </summary>
    private static string AreaOf(string source)
    {
        if (source.Length == 0)
            return "Script";
        var folders = source.Split('/');
        var layer = Array.LastIndexOf(folders, "src") + 1;
        return folders[layer] == "Client" ? folders[layer + 1] : folders[layer];
    }
}
