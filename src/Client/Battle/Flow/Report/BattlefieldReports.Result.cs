using Engine;

namespace GameHost;

// The end of the battle.
public sealed partial class BattlefieldReports
{
    private int m_war_end;
    private string? m_ResultItems;
    private string? m_ResultPwdStr;

    /// <summary>"salt,winner"; null before the end.</summary>
    public string? GetResultItems() => m_ResultItems;

    /// <summary>What lets the server believe the result; null before the end, empty when it cannot be made.</summary>
    public string? GetResultPwdStr() => m_ResultPwdStr;

    /// <summary>What became of a camp's own troops, without those that came to help; null before the end.</summary>
    public List<Report_Troop>? GetStatisticalCasualties(int camp) => camps.Exactly(camp)?.Casualties;

    public void SetWarEnd(int winner)
    {
        m_war_end = winner;
        SetResultPwd();
        HandSoldiersToScripts(BattleResourcesManager.Instance.BattleType);
    }

    public void SetResultPwd()
    {
        var salt = ResultCheck.Salt(DateTime.Now);
        var role = Facade.GetManager<RoleDataManager>(ManagerName.RoleDataManager)?.getRoleData().RoleId ?? 0;
        m_ResultItems = FormattableString.Invariant($"{salt},{m_war_end}");
        m_ResultPwdStr =
            ResultCheck.Sign(salt, m_war_end, BattleResourcesManager.Instance.ServerRandomNum, role, InstanceManager.Url.ResultKey);
    }

    public void UpdateStatisticalCasualties()
    {
        foreach (var record in m_troopsData_RecordDic.Values.Where(record => !record.SupportTroop))
            (camps[record.Camp].Casualties ??= []).Add(Casualties(record));
    }

    /// <summary>Writes all soldiers into the log.</summary>
    public void Debug_Report()
    {
        Log.Info($"m_UnitPropertyInfoDic.count = {m_UnitPropertyInfoDic.Count}");
        HandSoldiersToScripts(BattleTypes.Special);
        foreach (var soldier in m_UnitPropertyInfoDic.Values)
        {
            Log.Info("---------------------------分割线-------------------------");
            foreach (var field in typeof(UnitPropertyInfo).GetFields())
                Log.Info($"unitPropertyInfo.{field.Name} ={field.GetValue(soldier)}");
        }
    }

    private static Report_Unit Survivor(CUnit unit)
    {
        var attributes = unit.m_AttributeManager;
        var health = Math.Max(0, attributes.GetCurHp()); // what a killing blow had to spare is not taken from his comrades
        return new Report_Unit
        {
            _camp = attributes.GetCamp(),
            _modeid = attributes.GetModeId(),
            _curHp = health,
            _ratio = (float)health / attributes.GetMaxHp(),
            _serverId = unit.BattleUnitInfo._serverId,
            _place = attributes.GetPlaceID(),
        };
    }

    private void HandSoldiersToScripts(int battleType) =>
        InstanceManager.Lua.Tell("HandleBattleData.setCheckSoldierPropertyData", m_UnitPropertyInfoDic, battleType);

    private Report_Troop Casualties(CTroopsData record)
    {
        var soldiers =
            director?.FindTroop(record.Tid) is { UnitsMap.Count: > 0 } troop ? troop.UnitsMap.Values.Select(Survivor).ToList() : null;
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
