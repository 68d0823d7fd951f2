using Engine;

namespace GameHost;

/// <summary>What happened in a battle, over all its waves; the scripts make the result's screen and the server's message of it.</summary>
public sealed partial class BattlefieldReports(BattleManager? director)
{
    public ConfigManager m_ConfigManager = InstanceManager.Config;

    private readonly Dictionary<uint, CTroopsData> m_troopsData_RecordDic = [];
    private readonly Dictionary<uint, UnitPropertyInfo> m_UnitPropertyInfoDic = [];
    private readonly List<int> m_runAwayIdList = [];
    private PerCamp<CampReport> camps = new(new(), new());
    private float m_TotalTime;
    private int m_curRoundCount;
    private int m_maxRoundCount;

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
        m_troopsData_RecordDic.Clear();
        m_UnitPropertyInfoDic.Clear();
        m_runAwayIdList.Clear();
        (m_TotalTime, m_curRoundCount, m_war_end, m_ResultItems, m_ResultPwdStr) = (0f, 0, 0, null, null);
    }

    public void DestoryData() => ClearData();

    /// <summary>Takes a troop in, once, and notes its soldiers as they are now.</summary>
    public void InitTroopsData(CTroop? troop)
    {
        if (troop is null)
            return;
        if (!m_troopsData_RecordDic.ContainsKey(troop.Tid))
        {
            var record = m_troopsData_RecordDic[troop.Tid] = new CTroopsData();
            record.GetTroopData(troop.TroopsData_Record);
            camps[record.Camp].Troops.Add(record);
        }
        troop.UpdateUnitPropertyReport(this);
    }

    public void UnInitTroopsData(CTroop? troop)
    {
        if (troop is not null && m_troopsData_RecordDic.Remove(troop.Tid, out var record))
            camps[record.Camp].Troops.Remove(record);
    }

    public void UpdateUnitPropertyInfoDic(CUnit? unit)
    {
        if (unit is null)
            return;
        var uid = unit.m_AttributeManager.GetUID();
        if (m_UnitPropertyInfoDic.TryGetValue(uid, out var known))
            known.CopyUnitProperty(unit);
        else
            m_UnitPropertyInfoDic[uid] = new UnitPropertyInfo(unit);
    }

    /// <summary>Everybody who ever entered, as he was when last noted.</summary>
    public Dictionary<uint, UnitPropertyInfo> GetUnitPropertyInfoDic() => m_UnitPropertyInfoDic;

    public void SetMonsterID(int monsterId) => MonsterID = monsterId;

    public void SetBattleType(int battleType) => BattleType = battleType;

    public float GetTotalTime() => m_TotalTime;

    public int GetCurRoundCount() => m_curRoundCount;

    public int GetMaxRoundCount() => m_maxRoundCount;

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
    public List<int> GetRun_Away_Id_List() => m_runAwayIdList;

    public void ClearRun_Away_Id_List() => m_runAwayIdList.Clear();

    public Dictionary<int, Reports_Skills>? GetStatisticalCasualties_Skill(int camp) => camps.Exactly(camp)?.Skills;

    private CTroopsData? Record(uint tid) => m_troopsData_RecordDic.TryGetValue(tid, out var record) ? record : null;
}
