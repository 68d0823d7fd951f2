/*
 * Waits for the plan's first delivery time in a routine on the caster, then summons on the target
 * and, in the same step, on other units in skill range that SpreadsTo accepts.
 */
using System.Collections;
using System.Numerics;
using Engine;

namespace GameHost;

/// <summary>Places a summon skill's object on its target and on further enemies around the caster, up to its summon count.</summary>
internal static class SkillObjectDelivery
{
    /// <summary>
    /// The position is read before the wait, so later target movement does not shift the point.
    /// </summary>
    public static Routine Place(SoldierBase caster, in SkillCastPlan plan) =>
        caster.StartRoutine(Placing(caster, plan, plan.Target, plan.Target.Position));

    private static IEnumerator Placing(SoldierBase caster, SkillCastPlan plan, UnitRef target, Vector3 point)
    {
        yield return Wait.StepsFor(plan.FirstDeliveryTime);
        var skill = plan.Skill;
        if (caster.Profile.SummonMode == SummonCastMode.WhileEnabled
            && skill._battleSkillInfoVec?.Exists(static effect => !effect._enable) == true)
            yield break;
        var isSkipping = caster.m_skipStatus;
        caster.Executor.UseSkill_Summon(caster, skill, target.Unit, point, skill._sustainTime, isSkipping);
        // The target uses one summon: a count of 3 leaves 2, while 1 or 0 ends here.
        var left = skill._summonCount - 1;
        if (left <= 0)
            yield break;
        foreach (var other in caster.UnitsWithin(caster.SkillRange(skill)).Values)
        {
            // SpreadsTo comes first, so rejected units do not use up the count.
            if (caster.SpreadsTo(other, target, skill) && left-- > 0)
                caster.Executor.UseSkill_Summon(caster, skill, other, other.Position, skill._sustainTime, isSkipping);
        }
    }
}
