using Engine;

namespace GameHost;

/// <summary>What happened in a battle, over all its waves; the scripts make the result's screen and the server's message of it.</summary>
public sealed partial class BattlefieldReports(BattleManager? director)
{
    private readonly Dictionary<uint, CTroopsData> troopsDataRecordDic = [];
    private readonly Dictionary<uint, UnitPropertyInfo> unitPropertyInfoDic = [];
    private readonly List<int> runAwayIdList = [];
    private PerCamp<CampBattleReport> camps = new(new(), new());
    private float totalTime;
    private int curRoundCount;
    private int maxRoundCount;

    public BattlefieldReports()
        : this(SceneObject.Find("EnvironmentRoot/BattleRoot")?.Get<BattleManager>())
    {
    }

    public int MonsterID { get; private set; }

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

    public float GetTotalTime() => totalTime;

    public int GetCurRoundCount() => curRoundCount;

    public List<CTroopsData> GetTroopData(int camp) => camps[camp].Troops;

    public Dictionary<int, Reports_Skills>? GetStatisticalCasualties_Skill(int camp) => camps.FindExact(camp)?.Skills;

    private CTroopsData? Record(uint tid) => troopsDataRecordDic.TryGetValue(tid, out var record) ? record : null;
}
