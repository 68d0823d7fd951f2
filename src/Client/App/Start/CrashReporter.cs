using System.Text.RegularExpressions;
using Engine;

namespace GameHost;

/// <summary>
/// Writes each failure that nobody expected to a file in the data folder, for the makers of the game, and says so in one line on the
/// terminal. The same one only once in a run.
/// </summary>
public sealed class CrashReporter : Component
{
    private const int MaxPerRun = 50;

    private readonly HashSet<string> reported = [];

    /// <summary>How many different failures this run has had.</summary>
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

    /// <summary>Failures that the loop caught, so that the game goes on, come as log lines with a stack.</summary>
    private void OnLogged(LogEntry entry)
    {
        if (entry.Stack.Length > 0)
            Report($"{entry.Text}\n{entry.Stack}");
    }

    private void OnUnhandled(object sender, UnhandledExceptionEventArgs crash) => Report($"The game ended: {crash.ExceptionObject}");

    private void Report(string error)
    {
        lock (reported)
        {
            if (reported.Count >= MaxPerRun || !reported.Add(error))
                return;
            Terminal.WriteLine($"{Summary(error)} ({WriteReport(error)})");
        }
    }

    /// <summary>The message, with the script and line that it comes from if it does not say so itself.</summary>
    private static string Summary(string error)
    {
        var message = error.Split('\n')[0];
        var inScript = Regex.Match(error, @"stack traceback:.*?\t(?<place>[\w/.]+:\d+):", RegexOptions.Singleline);
        return !inScript.Success || Regex.IsMatch(message, @"\w:\d+: ") ? message : $"{message}, in {inScript.Groups["place"]}";
    }

    /// <summary>Gives the report's file. One that cannot be kept must not become a failure of its own.</summary>
    private string WriteReport(string error)
    {
        try
        {
            var folder = Directory.CreateDirectory(Path.Combine(GameFolders.Data, "crashes"));
            var file = Path.Combine(folder.FullName, $"{DateTime.UtcNow:yyyy-MM-dd HH.mm.ss} {reported.Count}.txt");
            var head = $"application {AppConst.CrashReportId}\nversion {AppConst.FrameworkVersion}\n{HostMachine.System}";
            File.WriteAllText(file, $"{head}\n\n{error}\n");
            return file;
        }
        catch (Exception cause) when (cause is IOException or UnauthorizedAccessException)
        {
            return $"no report: {cause.Message}";
        }
    }
}
