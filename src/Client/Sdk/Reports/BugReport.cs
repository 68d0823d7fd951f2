namespace Vrk;

/// <summary>Sends errors and user information to the platform's crash reporting.</summary>
public sealed partial class BugReport
{
    public void Prepare() => NativeSdkCalls.Call("CBugReportPrepare");

    public void SetUserIdentifier(string userId) => NativeSdkCalls.Call("CBugReportSetUserIdentifier", userId);

    public void SetUserValue(string key, string value) => NativeSdkCalls.Call("CBugReportSetUserValue", key, value);

    public void SetTag(int tag) => NativeSdkCalls.Call("CBugReportSetTag", tag);

    public void ReportExceptionWithCategory(int category, string name, string reason, string callStack, string extraInfo, bool terminate) =>
        NativeSdkCalls.Call("CBugReportReportExceptionWithCategory", category, name, reason, callStack, extraInfo, terminate);
}
