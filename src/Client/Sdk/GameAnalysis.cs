namespace Vrk;

/// <summary>Records events for the platform's analytics: set the fields of a record, then commit it.</summary>
public sealed class GameAnalysis
{
    public void Prepare() => VrkCore.Text("CGameAnalysisPrepare");

    public string? GetOtherInfo(string key) => VrkCore.Text("CGameAnalysisGetOtherInfo", key);

    public void SetOtherInfo(string key, string value) => VrkCore.Call("CGameAnalysisSetOtherInfo", key, value);

    public void Commit() => VrkCore.Call("CGameAnalysisCommit");
}
