using System.Collections;
using Engine;

namespace GameHost;

// Morale is applied as a skill that the unit casts on itself, without an action, a cooldown or checks.
public abstract partial class SoldierBase
{
    private const int FirstMoraleSkill = 50020000;

    private int moraleSkill;
    private Routine? pendingMorale;

    private bool CannotReceiveMorale => (Invincible() || Unit_Hide()) && !UnitIsDead();

    /// <summary>
    /// Casts the skill of a morale level. The skill ids of negative levels follow those of the <paramref name="nCount"/> other levels.
    /// </summary>
    public override bool UseSkill_Unit_Morale(CUnit nUnit, int value, int nCount)
    {
        moraleSkill = FirstMoraleSkill + (value >= 0 ? value : nCount - value);
        if (!CannotReceiveMorale)
            UseSkill_Unit_Morale(moraleSkill, this);
        else if (pendingMorale is null or { IsDone: true })
            pendingMorale = StartRoutine(ApplyingMoraleLater());
        return true;
    }

    public override bool UseSkill_Unit_Morale(int _sid, CUnit nUnit)
    {
        if (!BattleSkillsManager.Instance.BattleSequenceSkillInfoDic.TryGetValue(_sid, out var skill))
            return false;
        var plan = new SkillCastPlan(skill, _sid, nUnit);
        for (var i = 0; plan.Type == SkillsType.Initiative && i < skill.Entries.Length; i++)
            DeliverAfter(plan.DeliveryTimeOf(i, evenly: false), RequestFor(plan, i) with { Skill = null });
        return true;
    }

    /// <summary>Routine that waits while the unit is hidden or invincible, and then applies the latest morale level to it.</summary>
    private IEnumerator ApplyingMoraleLater()
    {
        while (CannotReceiveMorale)
            yield return Wait.NextStep;
        UseSkill_Unit_Morale(moraleSkill, this);
    }
}
