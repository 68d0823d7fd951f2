namespace Vrk;

/// <summary>Tells the platform's crash reports what went wrong, and whose game it was.</summary>
public sealed partial class BugReport
{
    public void Prepare() => VrkCore.Call("CBugReportPrepare");

    public void SetUserIdentifier(string userId) => VrkCore.Call("CBugReportSetUserIdentifier", userId);

    public void SetUserValue(string key, string value) => VrkCore.Call("CBugReportSetUserValue", key, value);

    public void SetTag(int tag) => VrkCore.Call("CBugReportSetTag", tag);

    public void ReportExceptionWithCategory(int category, string name, string reason, string callStack, string extraInfo, bool terminate) =>
        VrkCore.Call("CBugReportReportExceptionWithCategory", category, name, reason, callStack, extraInfo, terminate);
}
