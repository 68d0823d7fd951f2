namespace Engine;

public enum LogLevel { Info, Warning, Error }

/// <summary>One line of the engine log; <paramref name="Stack"/> is empty unless the line reports a failure.</summary>
public readonly record struct LogLine(LogLevel Level, string Text, string Stack);

/// <summary>
/// The engine log. Lines are always handed to <see cref="Written"/>, on the thread that wrote them;
/// <see cref="Enabled"/> only decides whether they are printed.
/// </summary>
public static class Log
{
    public static bool Enabled { get; set; } = true;

    public static event Action<LogLine>? Written;

    public static void Info(string text) => Write(new LogLine(LogLevel.Info, text, ""));

    public static void Warning(string text) => Write(new LogLine(LogLevel.Warning, text, ""));

    public static void Error(string text) => Write(new LogLine(LogLevel.Error, text, ""));

    /// <summary>Reports a failure that was caught at <paramref name="place"/>, so that the game could go on.</summary>
    public static void Failure(string place, Exception failure) =>
        Failure($"{place}: {failure.GetType().Name}: {failure.Message}", failure.StackTrace ?? "");

    /// <summary>Reports a failure that a script has caught.</summary>
    public static void Failure(string text, string stack) => Write(new LogLine(LogLevel.Error, text, stack));

    private static void Write(LogLine line)
    {
        Written?.Invoke(line);
        if (!Enabled)
            return;
        var target = line.Level == LogLevel.Error ? Console.Error : Console.Out;
        target.WriteLine(line.Stack.Length == 0 ? line.Text : $"{line.Text}\n{line.Stack}");
    }
}
