namespace GameHost;

// The end of the battle.
public sealed partial class BattlefieldReports
{
    private int warEnd;
    private string? resultItems;
    private string? resultPwdStr;

    /// <summary>"salt,winner"; null before the end.</summary>
    public string? GetResultItems() => resultItems;

    /// <summary>What lets the server believe the result; null before the end, empty when it cannot be made.</summary>
    public string? GetResultPwdStr() => resultPwdStr;

    /// <summary>What became of a camp's own troops, without those that came to help; null before the end.</summary>
    public List<Report_Troop>? GetStatisticalCasualties(int camp) => camps.FindExact(camp)?.Casualties;

    public void SetWarEnd(int winner)
    {
        warEnd = winner;
        SetResultPwd();
        HandSoldiersToScripts(BattleResourcesManager.Instance.BattleType);
    }

    public void SetResultPwd()
    {
        var salt = BattleResultSignature.Salt(DateTime.Now);
        var role = Facade.GetManager<RoleDataManager>(ManagerName.RoleDataManager)?.getRoleData().RoleId ?? 0;
        resultItems = FormattableString.Invariant($"{salt},{warEnd}");
        resultPwdStr =
            BattleResultSignature.Sign(salt, warEnd, BattleResourcesManager.Instance.ServerRandomNum, role, InstanceManager.Url.ResultKey);
    }

    public void UpdateStatisticalCasualties()
    {
        foreach (var record in troopsDataRecordDic.Values.Where(record => !record.SupportTroop))
            (camps[record.Camp].Casualties ??= []).Add(Casualties(record));
    }

    private void HandSoldiersToScripts(int battleType) =>
        InstanceManager.Lua.CallIfDefined("HandleBattleData.setCheckSoldierPropertyData", unitPropertyInfoDic, battleType);

    private Report_Troop Casualties(CTroopsData record)
    {
        var soldiers = director?.FindTroop(record.Tid) is { UnitsMap.Count: > 0 } troop ? BattleSurvivors.Collect(troop) : null;
        return new Report_Troop
        {
            _tid = soldiers is null ? 0 : record.Tid,
            _camp = record.Camp,
            _corpsid = record.CorpsID,
            _cid = record.Cid,
            _cidStatus = true,
            _destructionStatus = true,
            _destruction = soldiers is null || soldiers.Sum(soldier => soldier._curHp) < 1,
            soldierList = soldiers,
        };
    }
}
