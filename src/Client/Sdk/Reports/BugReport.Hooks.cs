using Engine;

namespace Vrk;

/// <summary>Automatically reports logged errors, whether or not they are printed, and unhandled exceptions. Runs on any thread.</summary>
public sealed partial class BugReport
{
    private const int Category = 4;
    private const LogSeverity AutoReportLogLevel = LogSeverity.LogError;

    /// <summary>
    /// True while this thread creates a bug report. Errors that it logs in the meantime are not reported, which would
    /// lead to an endless recursion.
    /// </summary>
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
            Report(() => ExceptionReport.Create(exception));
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

    private void ReportLine(LogEntry entry) => Report(() => ExceptionReport.Create(SeverityOf(entry), entry.Text, entry.Stack));

    private void Report(Func<ExceptionReport> describe)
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
            Log.Warning($"Failed to send an error report: {exception.Message}");
        }
        finally
        {
            isReporting = false;
        }
    }
}
