using Engine;

namespace GameHost;

/// <summary>Statistics of a battle over all waves. Scripts use them for the result screen and the message to the server.</summary>
public sealed partial class BattlefieldReports(BattleManager? director)
{
    private readonly Dictionary<uint, CTroopsData> troopRecords = [];
    private readonly Dictionary<uint, UnitPropertyInfo> attributeSnapshots = [];
    private readonly List<int> arrivedAttackers = [];
    private ValuePerCamp<CampBattleStatistics> camps = new(new(), new());
    private float totalTime;
    private int curRoundCount;
    private int maxRoundCount;

    public BattlefieldReports()
        : this(SceneObject.Find("EnvironmentRoot/BattleRoot")?.Get<BattleManager>())
    {
    }

    public int MonsterID { get; private set; }

    /// <summary>Resets everything except the number of rounds, which buildings report only once.</summary>
    public void ClearData()
    {
        camps = new(new(), new());
        troopRecords.Clear();
        attributeSnapshots.Clear();
        arrivedAttackers.Clear();
        totalTime = 0f;
        curRoundCount = 0;
        warEnd = 0;
        resultItems = null;
        resultPwdStr = null;
    }

    public void DestoryData() => ClearData();

    /// <summary>Adds a troop if it is new, and records the current attributes of its soldiers.</summary>
    public void InitTroopsData(CTroop? troop)
    {
        if (troop is null)
            return;
        if (!troopRecords.ContainsKey(troop.Tid))
        {
            var record = troopRecords[troop.Tid] = new CTroopsData();
            record.GetTroopData(troop.TroopsData_Record);
            camps[record.Camp].Troops.Add(record);
        }
        troop.UpdateUnitPropertyReport(this);
    }

    /// <summary>Removes a troop that the player has withdrawn before the fight.</summary>
    public void UnInitTroopsData(CTroop? troop)
    {
        if (troop is not null && troopRecords.Remove(troop.Tid, out var record))
            camps[record.Camp].Troops.Remove(record);
    }

    /// <summary>Records the current attributes of a soldier.</summary>
    public void UpdateUnitPropertyInfoDic(CUnit? unit)
    {
        if (unit is null)
            return;
        var uid = unit.uID;
        if (attributeSnapshots.TryGetValue(uid, out var known))
            known.CopyUnitProperty(unit);
        else
            attributeSnapshots[uid] = new UnitPropertyInfo(unit);
    }

    public float GetTotalTime() => totalTime;

    public int GetCurRoundCount() => curRoundCount;

    public List<CTroopsData> GetTroopData(int camp) => camps[camp].Troops;

    public Dictionary<int, Reports_Skills>? GetStatisticalCasualties_Skill(int camp) => camps.GetOrNull(camp)?.Skills;

    private CTroopsData? Record(uint tid) => troopRecords.TryGetValue(tid, out var record) ? record : null;
}
