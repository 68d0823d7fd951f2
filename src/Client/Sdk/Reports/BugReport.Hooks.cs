using Engine;

namespace Vrk;

/// <summary>Reports by itself the errors of the log, whether that is printed or not, and what nobody has caught. On any thread.</summary>
public sealed partial class BugReport
{
    private const int Category = 4;
    private const LogSeverity AutoReportLogLevel = LogSeverity.LogError;

    /// <summary>An error that is logged while a report is made must not become the next report.</summary>
    [ThreadStatic]
    private static bool isReporting;

    public BugReport()
    {
        RegisterExceptionHandler();
        Game.Running?.Application.Quitting += UnregisterExceptionHandler;
    }

    internal void OnUncaughtExceptionHandler(object sender, UnhandledExceptionEventArgs args)
    {
        if (args.ExceptionObject is Exception exception)
            Report(() => ExceptionReportFormatter.Create(exception));
    }

    private void RegisterExceptionHandler()
    {
        Log.Written += OnLogCallbackHandler;
        AppDomain.CurrentDomain.UnhandledException += OnUncaughtExceptionHandler;
    }

    private void UnregisterExceptionHandler()
    {
        Log.Written -= OnLogCallbackHandler;
        AppDomain.CurrentDomain.UnhandledException -= OnUncaughtExceptionHandler;
    }

    private static LogSeverity SeverityOf(LogEntry entry) => entry.Level switch
    {
        LogLevel.Error => entry.Stack.Length > 0 ? LogSeverity.LogException : LogSeverity.LogError,
        LogLevel.Warning => LogSeverity.LogWarning,
        _ => LogSeverity.LogDebug,
    };

    private void OnLogCallbackHandler(LogEntry entry)
    {
        if (SeverityOf(entry) >= AutoReportLogLevel)
            ReportLine(entry);
    }

    private void ReportLine(LogEntry entry) => Report(() => ExceptionReportFormatter.Create(SeverityOf(entry), entry.Text, entry.Stack));

    private void Report(Func<ExceptionReportFormatter> describe)
    {
        if (isReporting)
            return;
        isReporting = true;
        try
        {
            var bug = describe();
            ReportExceptionWithCategory(Category, bug.Name, bug.Reason, bug.CleanStack(), "", terminate: false);
        }
        catch (Exception exception)
        {
            Log.Warning($"A failure could not be reported: {exception.Message}");
        }
        finally
        {
            isReporting = false;
        }
    }
}
