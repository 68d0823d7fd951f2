using System.Text.RegularExpressions;
using Engine;

namespace GameHost;

/// <summary>
/// Writes each unexpected error to a file in the data folder, for the developers of the game, and prints one line about it on the terminal.
/// The same error is only reported once per session.
/// </summary>
public sealed class UnexpectedErrorReporter : Component
{
    private const int MaxPerRun = 50;

    private readonly HashSet<string> reported = [];

    /// <summary>Number of different errors since the game was started.</summary>
    public int Count => reported.Count;

    internal TextWriter Terminal { get; set; } = Console.Error;

    protected override void OnCreate()
    {
        Log.Written += OnLogged;
        AppDomain.CurrentDomain.UnhandledException += OnUnhandled;
    }

    protected override void OnDestroyed()
    {
        Log.Written -= OnLogged;
        AppDomain.CurrentDomain.UnhandledException -= OnUnhandled;
    }

    /// <summary>
    /// Writes a crash report for each log entry that has a stack trace, because it is an exception that the game loop has caught.
    /// </summary>
    private void OnLogged(LogEntry entry)
    {
        if (entry.Stack.Length > 0)
            Report($"{entry.Text}\n{entry.Stack}");
    }

    private void OnUnhandled(object sender, UnhandledExceptionEventArgs crash) => Report($"The game has crashed: {crash.ExceptionObject}");

    private void Report(string error)
    {
        lock (reported)
        {
            if (reported.Count >= MaxPerRun || !reported.Add(error))
                return;
            Terminal.WriteLine($"{Summary(error)} ({WriteReport(error)})");
        }
    }

    /// <summary>
    /// Returns the first line of an error. If it does not name the script and line where the error occurred, they are appended from the
    /// stack trace.
    /// </summary>
    internal static string Summary(string error)
    {
        var message = error.Split('\n')[0];
        var inScript = Regex.Match(error, @"stack traceback:.*?\t(?<place>[\w/.]+:\d+):", RegexOptions.Singleline);
        return !inScript.Success || Regex.IsMatch(message, @"\w:\d+: ") ? message : $"{message}, in {inScript.Groups["place"]}";
    }

    /// <summary>
    /// Writes the error to a new file and returns the file's path. If that fails, returns the reason instead of throwing, so that no
    /// further error follows.
    /// </summary>
    private string WriteReport(string error)
    {
        try
        {
            var folder = Directory.CreateDirectory(Path.Combine(GameFolders.Data, "crashes"));
            var file = Path.Combine(folder.FullName, $"{DateTime.UtcNow:yyyy-MM-dd HH.mm.ss} {reported.Count}.txt");
            var head = $"application {AppConst.CrashReportId}\nversion {AppConst.FrameworkVersion}\n{SystemInfo.System}";
            File.WriteAllText(file, $"{head}\n\n{error}\n");
            return file;
        }
        catch (Exception cause) when (cause is IOException or UnauthorizedAccessException)
        {
            return $"cannot write a report: {cause.Message}";
        }
    }
}
