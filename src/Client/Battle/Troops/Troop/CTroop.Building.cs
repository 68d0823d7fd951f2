using System.Collections;
using Engine;

namespace GameHost;

// Creates the troop's units from their data.
public sealed partial class CTroop
{
    private const string TagStr = "Army";
    internal const string DefaultUnitClass = "CFootman";

    /// <summary>
    /// Creates all scene objects first, then all units, and only then their skills and visuals. This keeps the data that every step reads
    /// close together in memory. Created one by one, the units of a large army are spread over more pages than the TLB holds, which makes
    /// the steps much slower.
    /// </summary>
    public void init(UnitSquareInfo record, int count, BattleManager director, LordStruct lord, bool supportTroop)
    {
        InitializeFrom(record, count, director, supportTroop);
        foreach (var (model, needed) in record._units.Where(IsOccupied).CountBy(info => info._modeName ?? ""))
            BattlePrefabManager.Instance.PrewarmUnits(model, PoolCamp(supportTroop), needed);
        CUnit?[] units = [.. record._units.Select(info => IsOccupied(info) ? AcquireSoldier(info, supportTroop) : null)];
        for (var slot = 0; slot < units.Length; slot++)
            if (units[slot] is { } recruit)
                InitializeSoldier(recruit, record, slot, lord);
        InitializeRecord();
    }

    /// <summary>Same as <see cref="init"/>, but creates one unit per frame. Clears the record's used slots.</summary>
    public IEnumerator initIE(UnitSquareInfo record, int count, BattleManager director, LordStruct lord, bool supportTroop)
    {
        InitializeFrom(record, count, director, supportTroop);
        for (var slot = 0; slot < record._units.Length; slot++)
        {
            if (!IsOccupied(record._units[slot]) || AcquireSoldier(record._units[slot], supportTroop) is not { } recruit)
                continue;
            InitializeSoldier(recruit, record, slot, lord);
            record._units[slot] = new UnitInfo();
            yield return Wait.EndOfFrame;
        }
        InitializeRecord();
        yield return Wait.NextFrame;
    }

    /// <summary>Creates a unit from the pool without adding it to a troop's map. Returns null if the pool has none of its model.</summary>
    public SceneObject? CreateOneUnit(
        uint uid, uint tid, int slot, int placeID, UnitInfo info, BattleManager director, LordStruct lord, bool supportTroop)
    {
        if (AcquireSoldier(info, supportTroop) is not { } unit)
            return null;
        InitializeUnit(unit, uid, tid, slot, placeID, info, director, lord, supportTroop);
        return unit.Owner;
    }

    /// <summary>
    /// Returns the object's unit component of this class, replacing one of another class. Unknown names result in a plain footman.
    /// </summary>
    public CUnit GetScriptsTemplate(string? scriptName, SceneObject figure)
    {
        var kind = SubclassByNameFinder<CUnit>.Find(scriptName ?? DefaultUnitClass) ?? SubclassByNameFinder<CUnit>.Find(DefaultUnitClass)!;
        var earlier = figure.Get<CUnit>();
        if (earlier?.GetType() == kind)
            return earlier;
        earlier?.RemoveComponent(); // unit types can share a model and its pool
        return (CUnit)figure.Add(kind);
    }

    private void InitializeFrom(UnitSquareInfo record, int count, BattleManager director, bool supportTroop)
    {
        battleManager = director;
        WipeOut = false;
        IsAllDie = false;
        pause = false;
        skipStatus = false;
        Cid = record._cid;
        Tid = record._tid;
        CorpsID = record._corpsid;
        TroopLv = record._troopLv;
        TroopStar = record._troopStar;
        TroopQuality = record._troopQuality;
        ISuper = record._isuper;
        BossTroop = record._bossTroop;
        SupportTroop = supportTroop;
        ArmyType = record._armyType;
        Race = record._race;
        Relief = record._relief;
        (UnitCount, PrivilegeBuffValue) = (count, 0f);
        UnitsMap.Clear();
    }

    private static bool IsOccupied(UnitInfo? slot) => slot is { _modeid: > 0 };

    private int PoolCamp(bool supportTroop) => supportTroop ? CampIds.Support : Camp;

    private CUnit? AcquireSoldier(UnitInfo info, bool supportTroop)
    {
        if (BattlePrefabManager.Instance.GetUnitToOutScreen(info._modeName ?? "", PoolCamp(supportTroop)) is not { } figure)
        {
            Log.Error($"unitInfo._modeName = {info._modeName}");
            return null;
        }
        figure.Tag = TagStr;
        var unit = GetScriptsTemplate(info._scriptName, figure);
        figure.SetParent(Owner, keepWorld: true);
        return unit;
    }

    private void InitializeUnit(
        CUnit unit, uint uid, uint tid, int slot, int placeID, UnitInfo info, BattleManager director, LordStruct lord, bool supportTroop)
    {
        unit.SetUnitCamp(Camp);
        SoldierInitializer.InitializeBeforeSetup(unit, info, this);
        unit.init(tid, uid, $"{typeof(UnitInfo).FullName}_{slot}", info._modeid, info._scriptName ?? DefaultUnitClass, director, info);
        unit.m_SupportUnit = supportTroop;
        unit.m_placeID = placeID;
        SoldierInitializer.InitializeAfterSetup(unit, info, lord);
        if (unit.Unit_Void())
            unit.SetHiddeUnit();
    }

    private void InitializeSoldier(CUnit unit, UnitSquareInfo record, int slot, LordStruct lord)
    {
        var (uid, info) = (Tid + (uint)slot, record._units[slot]);
        InitializeUnit(unit, uid, Tid, slot, record._placeID, info, battleManager, lord, SupportTroop);
        UnitsMap.Add(uid, unit);
        Fight.SetMaxRadius(unit.m_radius);
        unit.m_EffectManager?.InitAuraEffectInfo(record._auraPath);
        battleManager.mAllUnitTransDic[unit.Owner] = unit;
        TroopsData_Record.UnitInfoMap_Record[(int)uid] = new UnitInfo(info);
    }

    private void InitializeRecord()
    {
        TroopsData_Record.initDTroopsdata(this);
        ResetMorale();
    }
}
