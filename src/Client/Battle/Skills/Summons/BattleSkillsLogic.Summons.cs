using System.Numerics;
using Engine;

namespace GameHost;

/// <summary>Places the objects of a summoning effect unit on the field. Such a unit hits no target itself.</summary>
public partial class BattleSkillsLogic
{
    /// <summary>
    /// Value of a projectile's <c>_moveType</c>: it starts at the head of the targeted soldier instead of at the
    /// sender, and flies to a point.
    /// </summary>
    private const int StartsAtTarget = 5;

    public bool SummonFunction_Unit(CUnit sender, CUnit? target, BattleSkillInfo effect, Vector3 position, string? script, int index)
    {
        foreach (var summoned in effect.Summons)
        {
            if (summoned.Kind == SummonedObjectType.SummonedObjectType_EnergyBall && effect._nocuity == (int)Nocuity.Self)
                target = sender;
            Summon(summoned, sender, target, position, index);
        }
        return true;
    }

    public bool SummonFunction_Hero(CHero hero, CUnit? target, BattleSkillInfo effect, Vector3 position, string? script)
    {
        foreach (var summoned in effect.Summons)
        {
            if (summoned.Kind == SummonedObjectType.SummonedObjectType_Weapon)
                CommanderProjectileLauncher.Send(hero, summoned, effect, position);
            else if (summoned.Kind == SummonedObjectType.SummonedObjectType_EnergyBall)
                UseSkill_Summon(new SkillObjectPlacement(null, hero, target, position, Battlefield.GetSkip()), summoned);
            else
                SummonFunction_Human(summoned, SummonedTroopPlacement.Of(hero), position);
        }
        return true;
    }

    public bool SummonFunction_Ambush(CAmbush trap, BattleSkillInfo effect, Vector3 position)
    {
        foreach (var summoned in effect.Summons)
        {
            if (summoned.Kind == SummonedObjectType.SummonedObjectType_Weapon)
                CProjectile.Release(trap, summoned, summoned._summonedObjectMode, 0, position);
            else if (summoned.Kind != SummonedObjectType.SummonedObjectType_EnergyBall)
                SummonFunction_Human(summoned, SummonedTroopPlacement.Of(trap), Vector3.Zero);
        }
        return true;
    }

    /// <summary>
    /// Places the skill-casting objects that an effect unit summons on each of the given soldiers that it can target. Always returns true.
    /// </summary>
    public bool SummonFunction_EnergyBall_Part(
        CUnit sender, Dictionary<uint, CUnit>? units, BattleSkillInfo effect, Vector3 position, string? script, int index)
    {
        if (units is null || effect.Acount < 1)
            return true;
        foreach (var unit in CollectionSnapshot.Create(units.Values))
        {
            var isFriend = unit.m_camp == sender.m_camp;
            if (unit.UnitIsDead() || effect._nocuity == (int)(isFriend ? Nocuity.Opposite : Nocuity.Friendly))
                continue;
            foreach (var summoned in effect.Summons)
                if (summoned.Kind == SummonedObjectType.SummonedObjectType_EnergyBall)
                    Summon(summoned, sender, unit, unit.Position, index);
        }
        return true;
    }

    /// <summary>Places an object that casts a whole skill once. Always returns true.</summary>
    public bool UseSkill_Summon(CUnit parent, BattleSequenceSkillInfo skill, CUnit? target, Vector3 position, float lifeTime, bool skip)
    {
        var placement = new SkillObjectPlacement(parent, null, target, position, skip);
        AcquireSkillObject(out var record)?.CreateSummon(placement, Battlefield, record, skill, lifeTime);
        return true;
    }

    /// <summary>Places an object that delivers one effect unit once. Always returns true.</summary>
    public bool UseSkill_Summon(CUnit parent, BattleSkillInfo effect, CUnit? target, Vector3 position, float lifeTime, bool skip)
    {
        var placement = new SkillObjectPlacement(parent, null, target, position, skip);
        AcquireSkillObject(out var record)?.CreateSummon(placement, Battlefield, record, effect, lifeTime);
        return true;
    }

    /// <summary>
    /// Places an object that casts skills by itself. If the soldier that summons it already has an object with the same summon id, only the
    /// lifetime of that object is reset.
    /// </summary>
    private void UseSkill_Summon(in SkillObjectPlacement placement, SummonedObject summoned)
    {
        if (summoned._summonID != 0 && placement.Parent?.GetSummomInfo(summoned._summonID) is { } living)
            living.ReSetSummonLifeTime(summoned._lifeTime);
        else
            AcquireSkillObject(out var record)?.CreateSummon(placement, Battlefield, record, summoned);
    }

    private CSummon? AcquireSkillObject(out EnergyBall record)
    {
        record = GetEnergyBallPrefabToPool();
        if (record._summonScript is { } skillObject)
            return skillObject;
        ReturnEnergyBallPrefabToPool(record);
        return null;
    }

    private void Summon(SummonedObject summoned, CUnit sender, CUnit? target, Vector3 position, int index)
    {
        switch (summoned.Kind)
        {
            case SummonedObjectType.SummonedObjectType_Weapon when summoned._moveType != StartsAtTarget:
                CProjectile.Release(sender, summoned, summoned._summonedObjectMode, index, position);
                break;
            case SummonedObjectType.SummonedObjectType_Weapon:
                if (target is not null && target != sender)
                    CProjectile.Release(sender, summoned, summoned._summonedObjectMode, index, target, position);
                break;
            case SummonedObjectType.SummonedObjectType_EnergyBall:
                UseSkill_Summon(new SkillObjectPlacement(sender, null, target, position, sender.m_skipStatus), summoned);
                break;
            case SummonedObjectType.SummonedObjectType_Unit:
                ReplaceByCompanions(summoned, sender);
                break;
            default:
                SummonFunction_Human(summoned, SummonedTroopPlacement.Of(sender), position);
                break;
        }
    }
}
