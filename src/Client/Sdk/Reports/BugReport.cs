/*
 * Forwards each call by name to the native crash reporting functions and keeps no state of its own
 * in these methods.
 */
namespace Vrk;

/// <summary>Sends errors and user information to the platform's crash reporting.</summary>
public sealed partial class BugReport
{
    public void Prepare() => NativeSdk.Call("CBugReportPrepare");

    public void SetUserIdentifier(string userId) => NativeSdk.Call("CBugReportSetUserIdentifier", userId);

    public void SetUserValue(string key, string value) => NativeSdk.Call("CBugReportSetUserValue", key, value);

    public void SetTag(int tag) => NativeSdk.Call("CBugReportSetTag", tag);

    /// <summary>
    /// Also the last step of automatic reports, which pass terminate as false so that a logged
    /// error does not request termination.
    /// </summary>
    public void ReportExceptionWithCategory(int category, string name, string reason, string callStack, string extraInfo, bool terminate) =>
        NativeSdk.Call("CBugReportReportExceptionWithCategory", category, name, reason, callStack, extraInfo, terminate);
}
