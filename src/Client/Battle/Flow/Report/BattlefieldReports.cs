using Engine;

namespace GameHost;

/// <summary>What happened in a battle, over all its waves; the scripts make the result's screen and the server's message of it.</summary>
public sealed partial class BattlefieldReports(BattleManager? director)
{
    public ConfigManager m_ConfigManager = InstanceManager.Config;

    private readonly Dictionary<uint, CTroopsData> troopsDataRecordDic = [];
    private readonly Dictionary<uint, UnitPropertyInfo> unitPropertyInfoDic = [];
    private readonly List<int> runAwayIdList = [];
    private PerCamp<CampReport> camps = new(new(), new());
    private float totalTime;
    private int curRoundCount;
    private int maxRoundCount;

    public BattlefieldReports()
        : this(SceneObject.Find("EnvironmentRoot/BattleRoot")?.Get<BattleManager>())
    {
    }

    public int MonsterID { get; private set; }

    public int BattleType { get; private set; }

    /// <summary>Begins anew. Only the number of rounds stays: the buildings tell it once.</summary>
    public void ClearData()
    {
        camps = new(new(), new());
        troopsDataRecordDic.Clear();
        unitPropertyInfoDic.Clear();
        runAwayIdList.Clear();
        (totalTime, curRoundCount, warEnd, resultItems, resultPwdStr) = (0f, 0, 0, null, null);
    }

    public void DestoryData() => ClearData();

    /// <summary>Takes a troop in, once, and notes its soldiers as they are now.</summary>
    public void InitTroopsData(CTroop? troop)
    {
        if (troop is null)
            return;
        if (!troopsDataRecordDic.ContainsKey(troop.Tid))
        {
            var record = troopsDataRecordDic[troop.Tid] = new CTroopsData();
            record.GetTroopData(troop.TroopsData_Record);
            camps[record.Camp].Troops.Add(record);
        }
        troop.UpdateUnitPropertyReport(this);
    }

    public void UnInitTroopsData(CTroop? troop)
    {
        if (troop is not null && troopsDataRecordDic.Remove(troop.Tid, out var record))
            camps[record.Camp].Troops.Remove(record);
    }

    public void UpdateUnitPropertyInfoDic(CUnit? unit)
    {
        if (unit is null)
            return;
        var uid = unit.uID;
        if (unitPropertyInfoDic.TryGetValue(uid, out var known))
            known.CopyUnitProperty(unit);
        else
            unitPropertyInfoDic[uid] = new UnitPropertyInfo(unit);
    }

    /// <summary>Everybody who ever entered, as he was when last noted.</summary>
    public Dictionary<uint, UnitPropertyInfo> GetUnitPropertyInfoDic() => unitPropertyInfoDic;

    public void SetMonsterID(int monsterId) => MonsterID = monsterId;

    public void SetBattleType(int battleType) => BattleType = battleType;

    public float GetTotalTime() => totalTime;

    public int GetCurRoundCount() => curRoundCount;

    public int GetMaxRoundCount() => maxRoundCount;

    public List<CTroopsData> GetTroopData(int camp) => camps[camp].Troops;

    public int GetTroop_Num(int camp) => camps.Exactly(camp)?.Troops.Count ?? 0;

    public int GetHarmValue(int camp) => camps.Exactly(camp)?.Dealt ?? 0;

    public int GetCureValue(int camp) => camps.Exactly(camp)?.Healed ?? 0;

    public int GetDefansValue(int camp) => camps.Exactly(camp)?.Taken ?? 0;

    public int GetBe_Killed_Num(int camp) => camps.Exactly(camp)?.Lost ?? 0;

    public int GetHarmValue_Troop(uint tid) => Record(tid)?.HarmValue ?? 0;

    public int GetCureValue_Troop(uint tid) => Record(tid)?.Treatment ?? 0;

    public int GetDefansValue_Troop(uint tid) => Record(tid)?.Defense ?? 0;

    public int GetKilled_Troop(uint tid) => Record(tid)?.KillCount ?? 0;

    public int GetLifeTime_Troop(uint tid) => Record(tid)?.SurvivalTime ?? 0;

    public List<int> GetBe_Killed_Id_List(int camp) => camps.Exactly(camp)?.Fallen ?? [];

    public void ClearBe_Killed_Id_List(int camp) => camps.Exactly(camp)?.Fallen.Clear();

    /// <summary>The kinds of the attackers who reached the building that they walked to.</summary>
    public List<int> GetRun_Away_Id_List() => runAwayIdList;

    public void ClearRun_Away_Id_List() => runAwayIdList.Clear();

    public Dictionary<int, Reports_Skills>? GetStatisticalCasualties_Skill(int camp) => camps.Exactly(camp)?.Skills;

    private CTroopsData? Record(uint tid) => troopsDataRecordDic.TryGetValue(tid, out var record) ? record : null;
}
