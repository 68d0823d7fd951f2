using Engine;

namespace GameHost;

/// <summary>Fills the soldier slots of a troop.</summary>
public sealed partial class BattleWarriorManager
{
    /// <summary>The group of the soldiers whom a corps summons.</summary>
    private const int SummonGroup = 99;

    /// <summary>In a tower battle this model stays away once all soldiers of the list are dead.</summary>
    private const int TowerGuard = 20035;

    /// <summary>Gives the troop an empty slot for every soldier of the corps, group by group, and the corps' own values.</summary>
    public void ParseBaseCorpsInfo(BaseCorpsInfo info, UnitSquareInfo square)
    {
        square._units =
        [
            .. Slots(info, info._soldier1, info._value1, group: 1),
            .. Slots(info, info._soldier2, info._value2, group: 2),
            .. Slots(info, info._soldier3, info._value3, group: 3),
            .. Slots(info, info._soldier4, info._value4, group: 4),
            .. Slots(info, info._soldier5, info._value5, group: 5),
            .. Slots(info, info._summonSoldier, info._summonSoldierNum, SummonGroup),
        ];
        (square._eid, square._footmanCount, square._space) = (info._formation, square._units.Length, 0f);
        (square._isuper, square._armyType, square._race) = (info._issuper, info._type, info._race);
        (square._troopLv, square._troopStar, square._troopQuality) = (info._lev, info._star, info._quality);
    }

    /// <summary>Fills the slots with soldiers as strong as their corps makes them: one of a roster, or one that a stage makes up.</summary>
    public void ParseUnitInfo(UnitSquareInfo square, int nCamp, int nCorpsId, CorpsData? nCorpsData, int nBattleType)
    {
        foreach (var slot in square._units)
            Fill(slot, square, nCamp, nCorpsId, nCorpsData, nBattleType);
    }

    /// <summary>Fills the slots of a summoned troop with copies of one soldier, by the factors of the troop.</summary>
    public void ParseUnitInfo(UnitSquareInfo square, UnitInfo info, CorpsData nCorpsData)
    {
        var factors = nCorpsData.baseMonsterFormationData!;
        foreach (var slot in square._units)
        {
            slot.CopyTo(info);
            slot._hp = slot._maxHp = (int)(info._hp * factors.hpParam);
            slot._atk = (int)(info._atk * factors.atkParam);
            slot._def = (int)(info._def * factors.defParam);
            slot._mDef = (int)(info._mDef * factors.mdefParam);
        }
    }

    /// <summary>Fills the slots of a guild's boss, who keeps the wounds of earlier battles. False when nothing is known of him.</summary>
    public bool ParseGuildBossUnitInfo(UnitSquareInfo square, int nCamp, int nCorpsId, CorpsData? nCorpsData, int nBattleType)
    {
        using var state = ScriptTableReader.CallForTable("GlobalFunc", "GetGuildCorpsInfo", square._placeID);
        if (state is null)
        {
            Log.Error("find not battleDataTable data ");
            return false;
        }
        ParseUnitInfo(square, nCamp, nCorpsId, nCorpsData, nBattleType);
        var wounded = new WoundedSoldiers(state, "soldierIdStr", "serverIdStr", "remainHpStr", "totalHpStr");
        foreach (var slot in square._units)
            wounded.Restore(slot);
        return true;
    }

    /// <summary>Fills the slots of a troop in the tower, where the enemy keeps the wounds of earlier battles.</summary>
    public void ParseMagicBattleUnitInfo(UnitSquareInfo square, int nCamp, int nCorpsId, CorpsData? nCorpsData, int nBattleType)
    {
        ParseUnitInfo(square, nCamp, nCorpsId, nCorpsData, nBattleType);
        if (nCamp != (int)Camp.Enemy)
            return;
        using var state = ScriptTableReader.CallForTable("GlobalFunc", "GetMagicBattleHp", square._placeID, nCamp);
        if (state is null)
        {
            Log.Error($"The scripts do not tell how the enemies at place {square._placeID} came out of earlier battles.");
            return;
        }
        var wounded = new WoundedSoldiers(state, "baseIdStr", "idStr", "hpStr", "totalHpStr");
        if (wounded.IsEmpty)
            return;
        foreach (var slot in square._units)
        {
            var model = slot._modeid;
            wounded.Restore(slot);
            if (model == TowerGuard && wounded.TotalHp < 1)
                slot._modeid = 0;
        }
    }

    private static IEnumerable<UnitInfo> Slots(BaseCorpsInfo corps, int model, int count, int group)
    {
        for (var i = 0; i < count; i++)
        {
            yield return new UnitInfo
            {
                _modeid = model,
                _stanceMarker = group,
                _numbering = corps._type,
                _race = corps._race,
                _summon = group == SummonGroup ? 1 : 0,
            };
        }
    }

    private void Fill(UnitInfo slot, UnitSquareInfo square, int camp, int corpsId, CorpsData? corps, int battleType)
    {
        if (GetWarriorData(slot._modeid) is not { } kind)
        {
            if (slot._modeid > 0)
                Log.Error($"A corps of kind {square._cid} has soldiers of model {slot._modeid}, which does not exist.");
            slot._modeid = 0;
            return;
        }
        var soldier = new UnitInfo(kind) { _summon = slot._summon };
        var roster = Facade.GetManager<CorpsDataManager>(ManagerName.CorpsDataManager);
        if (corpsId < 1 && corps is not null)
            roster?.UpdateUnitInfoCopyData(ref square, ref soldier, corps);
        else
            roster?.UpdateUnitInfo(ref soldier, camp, corpsId, battleType);
        slot.CopyTo(soldier);
    }
}
