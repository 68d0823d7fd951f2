namespace GameHost;

// The result of the battle.
public sealed partial class BattlefieldReports
{
    private int warEnd;
    private string? resultItems;
    private string? resultPwdStr;

    /// <summary>"salt,winner"; null before the end of the battle.</summary>
    public string? GetResultItems() => resultItems;

    /// <summary>Signature of the result for the server; null before the end, empty when it could not be created.</summary>
    public string? GetResultPwdStr() => resultPwdStr;

    /// <summary>State of a camp's troops at the end, without support troops; null before the end.</summary>
    public List<Report_Troop>? GetStatisticalCasualties(int camp) => camps.GetOrNull(camp)?.Casualties;

    /// <summary>Ends the report: signs the result, and passes the attributes of all soldiers to scripts.</summary>
    public void SetWarEnd(int winner)
    {
        warEnd = winner;
        SetResultPwd();
        PassAttributesToScripts(BattleResourcesManager.Instance.BattleType);
    }

    /// <summary>Creates the result and its signature from the time of day and the current winner.</summary>
    public void SetResultPwd()
    {
        var salt = BattleResultSignature.Salt(DateTime.Now);
        var role = Facade.GetManager<RoleDataManager>(ManagerName.RoleDataManager)?.getRoleData().RoleId ?? 0;
        resultItems = FormattableString.Invariant($"{salt},{warEnd}");
        resultPwdStr =
            BattleResultSignature.Sign(salt, warEnd, BattleResourcesManager.Instance.ServerRandomNum, role, InstanceManager.Url.ResultKey);
    }

    /// <summary>Records the state of all troops at the end, except support troops.</summary>
    public void UpdateStatisticalCasualties()
    {
        foreach (var record in troopRecords.Values.Where(record => !record.SupportTroop))
            (camps[record.Camp].Casualties ??= []).Add(Casualties(record));
    }

    private void PassAttributesToScripts(int battleType) =>
        InstanceManager.Lua.CallIfDefined("HandleBattleData.setCheckSoldierPropertyData", attributeSnapshots, battleType);

    private Report_Troop Casualties(CTroopsData record)
    {
        var soldiers = director?.FindTroop(record.Tid) is { UnitsMap.Count: > 0 } troop ? MagicTowerSurvivorCollector.Collect(troop) : null;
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
