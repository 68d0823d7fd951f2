using Engine;

namespace GameHost;

/// <summary>Members that only scripts call.</summary>
public sealed partial class BattlefieldReports
{
    public ConfigManager m_ConfigManager = InstanceManager.Config;

    public int BattleType { get; private set; }

    /// <summary>All soldiers that have taken part, by id, with their attributes when they were last recorded.</summary>
    public Dictionary<uint, UnitPropertyInfo> GetUnitPropertyInfoDic() => attributeSnapshots;

    public void SetMonsterID(int monsterId) => MonsterID = monsterId;
    public void SetBattleType(int battleType) => BattleType = battleType;
    public int GetMaxRoundCount() => maxRoundCount;
    public int GetTroop_Num(int camp) => camps.GetOrNull(camp)?.Troops.Count ?? 0;
    public int GetHarmValue(int camp) => camps.GetOrNull(camp)?.Dealt ?? 0;
    public int GetCureValue(int camp) => camps.GetOrNull(camp)?.Healed ?? 0;
    public int GetDefansValue(int camp) => camps.GetOrNull(camp)?.Taken ?? 0;
    public int GetBe_Killed_Num(int camp) => camps.GetOrNull(camp)?.Lost ?? 0;
    public int GetHarmValue_Troop(uint tid) => Record(tid)?.HarmValue ?? 0;
    public int GetCureValue_Troop(uint tid) => Record(tid)?.Treatment ?? 0;
    public int GetDefansValue_Troop(uint tid) => Record(tid)?.Defense ?? 0;
    public int GetKilled_Troop(uint tid) => Record(tid)?.KillCount ?? 0;
    public int GetLifeTime_Troop(uint tid) => Record(tid)?.SurvivalTime ?? 0;
    public List<int> GetBe_Killed_Id_List(int camp) => camps.GetOrNull(camp)?.Fallen ?? [];
    public void ClearBe_Killed_Id_List(int camp) => camps.GetOrNull(camp)?.Fallen.Clear();

    /// <summary>Kinds of the attackers that have reached the building they were walking to.</summary>
    public List<int> GetRun_Away_Id_List() => arrivedAttackers;

    public void ClearRun_Away_Id_List() => arrivedAttackers.Clear();

    // Fight

    /// <summary>Records a change in a soldier's health for the side that caused it: negative for damage, positive for healing.</summary>
    public void UpdateHarmValue(int change, CUnit? sender, CHero? hero, CAmbush? ambush) =>
        UpdateHarmValue(change, sender, hero, ambush?.ACamp ?? CampIds.Both);

    public void UpdateCurRoundCount(int rounds) => curRoundCount += rounds;

    /// <summary>Does nothing: hits are recorded where they are applied.</summary>
    public void UpdateReport(BattleFightInfo? info, int camp) { }

    // Result

    /// <summary>Logs the attributes of all soldiers.</summary>
    public void Debug_Report()
    {
        Log.Info($"m_UnitPropertyInfoDic.count = {attributeSnapshots.Count}");
        PassAttributesToScripts(BattleTypeIds.Special);
        foreach (var soldier in attributeSnapshots.Values)
        {
            Log.Info("---------------------------分割线-------------------------");
            foreach (var field in typeof(UnitPropertyInfo).GetFields())
                Log.Info($"unitPropertyInfo.{field.Name} ={field.GetValue(soldier)}");
        }
    }
}
