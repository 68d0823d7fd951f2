using System.Numerics;
using Engine;

namespace GameHost;

/// <summary>Summons soldiers: a new troop, or dormant soldiers of the caster's own troop.</summary>
public partial class BattleSkillsLogic
{
    /// <summary>
    /// Number of ids reserved for each summoned troop: one for the troop itself, and the following ones for its soldiers.
    /// </summary>
    private const uint IdsPerTroop = 50;

    /// <summary>
    /// Navigation radius with which a summoned soldier appears. It then grows to its normal size, so that
    /// neighbours are pushed aside gradually.
    /// </summary>
    internal const float InitialRadius = 0.000001f;

    /// <summary>Number of troops summoned so far in this battle. Determines the ids of the next one.</summary>
    private uint summonedTroopCount;

    /// <summary>Summons a new troop into the fight. Returns false when the fight is over or the troop cannot be created.</summary>
    internal bool SummonFunction_Human(SummonedObject summoned, in SummonedTroopPlacement placement, Vector3 position)
    {
        if (Battlefield.OverFight)
            return false;
        if (summoned.FindCorps() is not { } corps)
        {
            Log.Error($"Cannot summon a troop: corps {summoned._baseCorpsID} does not exist.");
            return false;
        }
        var record = MakeTroopRecord(summoned, new BaseCorpsInfo(corps), placement);
        record._placePosition = placement.SpawnPosition(summoned, position);
        if (battleManager.Attend_A_War(record, true) is not { } troop)
            return false;
        Battlefield.Attend_A_War_Logic(troop, true, SceneName.Battle, placement.Soldier);
        if (placement.Soldier is { m_Troop: { } home } summoner)
        {
            troop.SetEmData(home.Eid, home.Space, home.FormationPostion, home.EmQuaternion);
            foreach (var unit in troop.UnitsMap.Values) // for the next wave: they take the summoner's place
                unit.FormationSlot += summoner.FormationSlot - record._placePosition;
        }
        Battlefield.CommonSkillsLogic.OnUpdateUnitSkill_By_Mobilization(troop, true);
        troop.SetSkip(Battlefield.GetSkip());
        Battlefield.Attend_A_War_Logic_Start(troop, true, placement.SpawnRotation(summoned), isSummon: true, aiDelay: 0f);
        return true;
    }

    private UnitSquareInfo MakeTroopRecord(SummonedObject summoned, BaseCorpsInfo kind, in SummonedTroopPlacement placement)
    {
        var corps = new CorpsData
        {
            BaseId = summoned._baseCorpsID,
            Tid = BattleResourcesManager.Sum_Tid + IdsPerTroop * summonedTroopCount++,
            DoBattle = true,
            Star = 1,
            Lv = 1,
            baseMonsterFormationData = SummonedStrength(summoned),
        };
        Facade.GetManager<CorpsDataManager>(ManagerName.CorpsDataManager)?.UpdateBaseCorpsInfo(ref kind, corps);

        var record = new UnitSquareInfo { _tid = corps.Tid, _placeID = 0, _camp = placement.Camp, _cid = corps.BaseId };
        var soldiers = BattleWarriorManager.Instance;
        soldiers.ParseBaseCorpsInfo(kind, record);
        if (SummonInheritanceParser.ParseInheritfo(summoned._inheritStr, kind, placement.Soldier?.BattleUnitInfo) is { } heir)
            soldiers.ParseUnitInfo(record, heir, corps);
        else
            soldiers.ParseUnitInfo(record, placement.Camp, corps.CorpsId, corps, 0);
        return record;
    }

    private static BaseMonsterFormationData SummonedStrength(SummonedObject summoned)
    {
        return new BaseMonsterFormationData
        {
            lifeTime = summoned._lifeTime,
            atkParam = Factor(summoned._atkParam),
            defParam = Factor(summoned._defParam),
            mdefParam = Factor(summoned._mdefParam),
            hpParam = Factor(summoned._hpParam),
            skillLock = summoned._skillLock,
            skillLv = summoned._skillLv,
            skillIntensive = summoned._skillIntensive,
        };

        static float Factor(float given) => given > 0f ? given : 1f;
    }

    /// <summary>
    /// Deactivates the caster and activates its troop's companions, which are inactive until then. They appear at the point given by
    /// <paramref name="summoned"/>, with part of the caster's remaining HP.
    /// </summary>
    private void ReplaceByCompanions(SummonedObject summoned, CUnit sender)
    {
        if (Battlefield.OverFight || sender.m_Troop is not { } troop)
            return;
        var position = new Vector3(summoned._targetPosX, sender.Position.Y, summoned._targetPosY);
        var facing = RotationMath.FromEuler(sender.Owner.EulerAngles with { Y = summoned._angle });
        foreach (var unit in troop.UnitsMap.Values)
        {
            if (!unit.IsCompanion || unit.m_activate || unit == sender)
                continue;
            unit.Attributes.SetHp((int)(summoned._hpParam * sender.CurHp), unit.MaxHp);
            unit.HandleOnInitPostion(position, facing);
            unit.SetVoidUnit(false, 0f);
            sender.SetVoidUnit(true, 0f);
            unit.GetStatusManager().PlayBorn();
            unit.Attributes.UpdateUnitNavRadius(InitialRadius);
        }
    }
}
