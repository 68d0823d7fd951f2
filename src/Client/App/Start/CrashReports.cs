using Engine;

namespace GameHost;

/// <summary>Writes each failure that nobody expected to a file in the data folder, for the makers of the game. The same one only once in a run.</summary>
public sealed class CrashReports : Component
{
    private const int MostPerRun = 50;

    private readonly HashSet<string> reported = [];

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
    private void OnLogged(LogLine line)
    {
        if (line.Stack.Length > 0)
            Report($"{line.Text}\n{line.Stack}");
    }

    private void OnUnhandled(object sender, UnhandledExceptionEventArgs crash) => Report($"The game ended.\n{crash.ExceptionObject}");

    private void Report(string failure)
    {
        lock (reported)
        {
            if (reported.Count >= MostPerRun || !reported.Add(failure))
                return;
            try
            {
                Write(failure);
            }
            catch (Exception cause) when (cause is IOException or UnauthorizedAccessException)
            {
                // A report that cannot be kept must not become a failure of its own.
            }
        }
    }

    private void Write(string failure)
    {
        var folder = Directory.CreateDirectory(Path.Combine(GameFolders.Data, "crashes"));
        var file = Path.Combine(folder.FullName, $"{DateTime.UtcNow:yyyy-MM-dd HH.mm.ss} {reported.Count}.txt");
        File.WriteAllText(file, $"application {AppConst.CrashReportId}\nversion {AppConst.FrameworkVersion}\n{Machine.System}\n\n{failure}\n");
    }
}
