namespace Vrk;

/// <summary>Records events for the platform's analytics: set the fields of an event, then commit it.</summary>
public sealed partial class GameAnalysis
{
    public void Prepare() => NativeSdk.CallText("CGameAnalysisPrepare");

    public string? GetOtherInfo(string key) => NativeSdk.CallText("CGameAnalysisGetOtherInfo", key);

    public void SetOtherInfo(string key, string value) => NativeSdk.Call("CGameAnalysisSetOtherInfo", key, value);

    public void Commit() => NativeSdk.Call("CGameAnalysisCommit");

    /// <summary>
    /// Sends an event of this type to the analytics service. If a key is given, the event has an additional field with this key and value.
    /// </summary>
    internal void WriteEvent(string type, string? key = null, string value = "")
    {
        if (key is not null)
            SetOtherInfo(key, value);
        SetOtherInfo("AnalysisParamCommitType", type);
        Commit();
    }
}
