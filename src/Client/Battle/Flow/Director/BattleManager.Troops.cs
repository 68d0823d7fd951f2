using System.Numerics;
using Engine;

namespace GameHost;

/// <summary>The troops on the field: how they are created, found and removed.</summary>
public sealed partial class BattleManager
{
    private const int TidsPerMonsterTroop = 50;

    /// <summary>Troops on the field, by troop id. Shared with <see cref="BattlefieldLogic"/>.</summary>
    public Dictionary<uint, CTroop> TroopObjDic { get; } = [];

    // Total maximum health of all troops that have joined each side. Removed troops still count.
    public int TroopTotalHp { get; set; }

    public int TroopOpTotalHp { get; set; }

    public CTroop? FindTroop(uint tid) => TroopObjDic.GetValueOrDefault(tid);

    /// <summary>Adds the troops of a camp to <paramref name="campObjDic"/>. False when no camp has troops on the field.</summary>
    public bool FindTroop(Dictionary<uint, CTroop> campObjDic, int camp)
    {
        foreach (var (tid, troop) in TroopObjDic)
            if (troop.Camp == camp)
                campObjDic[tid] = troop;
        return TroopObjDic.Count > 0;
    }

    /// <summary>
    /// Creates a troop, on its deployment slot if any. Null when the battle has been destroyed or the troop's id is in use.
    /// </summary>
    public CTroop? Attend_A_War(UnitSquareInfo record, bool nSupportTroop)
    {
        if (!battleLogic.Exists())
            return null;
        if (TroopObjDic.ContainsKey(record._tid))
        {
            Log.Error($"A troop of corps {record._cid} cannot join the battle: its id {record._tid} is already in use.");
            return null;
        }
        var troop = battleField.Add<CTroop>();
        troop.Camp = record._camp;
        troop.init(record, record._footmanCount, this, input.GetLordStruct(record._camp), nSupportTroop);
        if (record._placeID >= 1)
            record._placePosition = GetEmbattlePosition(record._camp, record._placeID);
        var facing = input.DeploymentSlots.FacingOf(record._camp, record._placeID);
        troop.initFormation(record._eid, 0f, record._placePosition, CFormation.Instance, facing);
        TroopObjDic[record._tid] = troop;
        if (record._camp == Own)
            TroopTotalHp += troop.TroopsData_Record.CtroopMaxHp;
        else if (record._camp == Enemy)
            TroopOpTotalHp += troop.TroopsData_Record.CtroopMaxHp;
        return troop;
    }

    /// <summary>Spawns a troop at the position of the building that sends it.</summary>
    public CTroop? AddNewTroop(DynamicMonsterData data, Vector3 targetPositon, Quaternion quaternion, int nCamp)
    {
        var buildings = battleLogic.m_BuildingManager!;
        var corps = new CorpsData { BaseId = data._cropsId, Tid = (uint)buildings.m_BuildSummonTid, DoBattle = true, Star = 1, Lv = 1 };
        buildings.m_BuildSummonTid += TidsPerMonsterTroop;
        var factors = BattleResourcesManager.FillDefaults(corps, data._skillLock, data._skillLv);
        (factors.hpParam, factors.atkParam) = (data._hpParam, data._atkParam);
        (factors.defParam, factors.mdefParam) = (data._defParam, data._mdefParam);
        var record = BattleResourcesManager.CreateFullHealthRecord(corps, nCamp);
        record?._placePosition = targetPositon;
        return JoinFight(record, quaternion, isSummoned: true);
    }

    /// <summary>Adds a relief corps to the fight, on the deployment slot that its data give.</summary>
    public CTroop? AddOneNewTroop(CorpsData? nCorpsData, int nCamp)
    {
        if (nCorpsData is null)
            return null;
        nCorpsData.DoBattle = true;
        var record = BattleResourcesManager.CreateFullHealthRecord(nCorpsData, nCamp);
        if (nCamp == Enemy)
            record?._relief = BattleResourcesManager.EnemyRelief;
        return JoinFight(record, input.DeploymentSlots.FacingOf(nCamp, nCorpsData.PlaceID), isSummoned: false);
    }

    /// <summary>Removes a troop from the field; false if it does not exist. The total health of its side stays unchanged.</summary>
    public bool Withdraw_A_War(uint tid, SceneName nSceneName)
    {
        if (FindTroop(tid) is not { } troop)
            return false;
        troop.RemoveAllUnit(nSceneName);
        Game.Current.Objects.Destroy(troop);
        return TroopObjDic.Remove(tid);
    }

    public bool Withdraw_A_War_Callback(uint tid, int corpsID) => true;

    private CorpsData? FindOwnCorps(uint tid) => input.CorpsDataList.Find(corps => corps.Tid == tid);

    private void WithdrawAll(Func<CTroop, bool> leaves)
    {
        foreach (var troop in TroopObjDic.Values.Where(leaves).ToArray())
            Withdraw_A_War(troop.Tid, SceneName.Battle);
    }

    private CTroop? JoinFight(UnitSquareInfo? record, Quaternion facing, bool isSummoned)
    {
        if (record is null || Attend_A_War(record, nSupportTroop: true) is not { } troop)
            return null;
        battleLogic.Attend_A_War_Logic(troop, isSummoned, SceneName.Battle, null);
        battleLogic.CommonSkillsLogic!.OnUpdateUnitSkill_By_Mobilization(troop, true);
        troop.SetSkip(battleLogic.GetSkip());
        battleLogic.Attend_A_War_Logic_Start(troop, true, facing, isSummoned, 0f);
        return troop;
    }
}
