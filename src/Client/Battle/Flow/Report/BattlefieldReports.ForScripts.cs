using Engine;

namespace GameHost;

/// <summary>What only scripts could call.</summary>
public sealed partial class BattlefieldReports
{
    public ConfigManager m_ConfigManager = InstanceManager.Config;

    public int BattleType { get; private set; }

    /// <summary>Everybody who ever entered, as he was when last noted.</summary>
    public Dictionary<uint, UnitPropertyInfo> GetUnitPropertyInfoDic() => unitPropertyInfoDic;

    public void SetMonsterID(int monsterId) => MonsterID = monsterId;
    public void SetBattleType(int battleType) => BattleType = battleType;
    public int GetMaxRoundCount() => maxRoundCount;
    public int GetTroop_Num(int camp) => camps.FindExact(camp)?.Troops.Count ?? 0;
    public int GetHarmValue(int camp) => camps.FindExact(camp)?.Dealt ?? 0;
    public int GetCureValue(int camp) => camps.FindExact(camp)?.Healed ?? 0;
    public int GetDefansValue(int camp) => camps.FindExact(camp)?.Taken ?? 0;
    public int GetBe_Killed_Num(int camp) => camps.FindExact(camp)?.Lost ?? 0;
    public int GetHarmValue_Troop(uint tid) => Record(tid)?.HarmValue ?? 0;
    public int GetCureValue_Troop(uint tid) => Record(tid)?.Treatment ?? 0;
    public int GetDefansValue_Troop(uint tid) => Record(tid)?.Defense ?? 0;
    public int GetKilled_Troop(uint tid) => Record(tid)?.KillCount ?? 0;
    public int GetLifeTime_Troop(uint tid) => Record(tid)?.SurvivalTime ?? 0;
    public List<int> GetBe_Killed_Id_List(int camp) => camps.FindExact(camp)?.Fallen ?? [];
    public void ClearBe_Killed_Id_List(int camp) => camps.FindExact(camp)?.Fallen.Clear();

    /// <summary>The kinds of the attackers who reached the building that they walked to.</summary>
    public List<int> GetRun_Away_Id_List() => runAwayIdList;

    public void ClearRun_Away_Id_List() => runAwayIdList.Clear();

    // Fight

    /// <summary>What somebody did to a soldier's health: damage below 0, healing above.</summary>
    public void UpdateHarmValue(int change, CUnit? sender, CHero? hero, CAmbush? ambush) =>
        UpdateHarmValue(change, sender, hero, ambush?.ACamp ?? CampIds.Both);

    public void UpdateCurRoundCount(int rounds) => curRoundCount += rounds;

    /// <summary>Scripts may call it; hits are counted where they land.</summary>
    public void UpdateReport(BattleFightInfo? info, int camp) { }

    // Result

    /// <summary>Writes all soldiers into the log.</summary>
    public void Debug_Report()
    {
        Log.Info($"m_UnitPropertyInfoDic.count = {unitPropertyInfoDic.Count}");
        HandSoldiersToScripts(BattleTypes.Special);
        foreach (var soldier in unitPropertyInfoDic.Values)
        {
            Log.Info("---------------------------分割线-------------------------");
            foreach (var field in typeof(UnitPropertyInfo).GetFields())
                Log.Info($"unitPropertyInfo.{field.Name} ={field.GetValue(soldier)}");
        }
    }
}
