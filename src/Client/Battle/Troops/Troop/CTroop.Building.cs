using System.Collections;
using Engine;

namespace GameHost;

// From a spawn record to soldiers.
public sealed partial class CTroop
{
    private const string TagStr = "Army";
    private const string DefaultUnitClass = "CFootman";

    /// <summary>
    /// Makes all figures, then all soldiers, and only then their skills and looks. So what every step reads of them lies close together
    /// in memory; made man by man, a large army is spread over more pages than the processor keeps track of, and steps far slower.
    /// </summary>
    public void init(UnitSquareInfo record, int count, BattleManager director, LordStruct lord, bool supportTroop)
    {
        InitializeFrom(record, count, director, supportTroop);
        foreach (var (model, needed) in record._units.Where(IsOccupied).CountBy(info => info._modeName ?? ""))
            BattlePrefabManager.Instance.ProvideUnits(model, PoolCamp(supportTroop), needed);
        CUnit?[] recruits = [.. record._units.Select(info => IsOccupied(info) ? AcquireSoldier(info, supportTroop) : null)];
        for (var slot = 0; slot < recruits.Length; slot++)
            if (recruits[slot] is { } recruit)
                InitializeSoldier(recruit, record, slot, lord);
        AssembleFormation();
    }

    /// <summary>As <see cref="init"/>, one soldier in each frame. It uses the record up.</summary>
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
        AssembleFormation();
        yield return Wait.NextFrame;
    }

    /// <summary>A soldier from the pools, ready but in no troop's map yet; null when the pools have none of his model.</summary>
    public SceneObject? CreateOneUnit(
        uint uid, uint tid, int slot, int placeID, UnitInfo info, BattleManager director, LordStruct lord, bool supportTroop)
    {
        if (AcquireSoldier(info, supportTroop) is not { } unit)
            return null;
        BeginLife(unit, uid, tid, slot, placeID, info, director, lord, supportTroop);
        return unit.Owner;
    }

    /// <summary>The soldier on this object, of the kind whose class has this name; a plain footman when none has.</summary>
    public CUnit GetScriptsTemplate(string? scriptName, SceneObject figure)
    {
        var kind = TypeRegistry<CUnit>.Find(scriptName ?? DefaultUnitClass) ?? TypeRegistry<CUnit>.Find(DefaultUnitClass)!;
        var earlier = figure.Get<CUnit>();
        if (earlier?.GetType() == kind)
            return earlier;
        earlier?.RemoveComponent(); // kinds can share a model, and so its pool
        return (CUnit)figure.Add(kind);
    }

    private void InitializeFrom(UnitSquareInfo record, int count, BattleManager director, bool supportTroop)
    {
        battleManager = director;
        (WipeOut, IsAllDie, pause, skipStatus) = (false, false, false, false);
        (Cid, Tid, CorpsID) = (record._cid, record._tid, record._corpsid);
        (TroopLv, TroopStar, TroopQuality) = (record._troopLv, record._troopStar, record._troopQuality);
        (ISuper, BossTroop, SupportTroop) = (record._isuper, record._bossTroop, supportTroop);
        (ArmyType, Race, Relief) = (record._armyType, record._race, record._relief);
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

    private void BeginLife(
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
        BeginLife(unit, uid, Tid, slot, record._placeID, info, battleManager, lord, SupportTroop);
        UnitsMap.Add(uid, unit);
        Fight.SetMaxRadius(unit.m_radius);
        unit.m_EffectManager?.InitAuraEffectInfo(record._auraPath);
        battleManager.mAllUnitTransDic[unit.Owner] = unit;
        TroopsData_Record.UnitInfoMap_Record[(int)uid] = new UnitInfo(info);
    }

    private void AssembleFormation()
    {
        TroopsData_Record.initDTroopsdata(this);
        ResetMorale();
    }
}
