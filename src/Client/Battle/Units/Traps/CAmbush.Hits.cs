using System.Numerics;

namespace GameHost;

/// <summary>Determines which soldiers the trap's effect units hit. Hits by a trap are credited to no soldier.</summary>
public sealed partial class CAmbush
{
    /// <summary>Called when a projectile of the trap has touched a soldier.</summary>
    public bool UseSkill_Projectile_Callback(BattleSkillInfo effect, CUnit? unit, Vector3 position, int index)
    {
        if (Field?.m_skillLogic is null)
            return false;
        if (unit is not null && ((Nocuity)effect._nocuity, (Impacts)effect._impacts) != (Nocuity.Both, Impacts.Assist))
            Deliver(effect, unit, position, index);
        return true;
    }

    private void Logic_IE(BattleSkillInfo part, int index)
    {
        switch ((ScopeType)part.Scope)
        {
            case ScopeType.Single or ScopeType.MultipleSingle when part._impacts == (int)Impacts.Summon:
                Field!.m_skillLogic.SummonFunction_Ambush(this, part, Owner.Position);
                break;
            case ScopeType.Single or ScopeType.MultipleSingle:
                Single_Skill_Logic_IE(part, index);
                break;
            case ScopeType.Part or ScopeType.MultiplePart or ScopeType.SelfOffsetPosPart:
                Part_Skill_Logic_IE(part, index);
                break;
            case ScopeType.FullField:
                Field!.m_skillLogic.AffectField(new SkillEffectContext(this, part, Owner.Position, index));
                break;
        }
    }

    /// <summary>Affects only the nearest soldier. No other soldier is hit if the nearest is dead or on the wrong side.</summary>
    private void Single_Skill_Logic_IE(BattleSkillInfo part, int index)
    {
        GetDestinationObjects(part._rect, part.GetRadius());
        var (nearest, min) = ((CUnit?)null, float.MaxValue);
        foreach (var unit in found.Values)
            if (Vector3.Distance(unit.Position, Owner.Position) is var distance && distance <= min)
                (nearest, min) = (unit, distance);
        if (nearest?.UnitIsDead() == false)
            Deliver(part, nearest, Owner.Position, index);
    }

    /// <summary>Affects the living soldiers in the area. Those on the wrong side count towards the maximum number of targets too.</summary>
    private void Part_Skill_Logic_IE(BattleSkillInfo part, int index)
    {
        GetDestinationObjects(part._rect, part.GetRadius());
        var left = (int)part.Acount;
        foreach (var unit in found.Values)
            if (!unit.UnitIsDead() && left-- > 0)
                Deliver(part, unit, Owner.Position, index);
    }

    private void Deliver(BattleSkillInfo part, CUnit unit, Vector3 position, int index) =>
        Field!.m_skillLogic.Affect(new SkillEffectContext(this, part, position, index), unit);
}
