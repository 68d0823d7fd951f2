using System.Collections;
using Engine;

namespace GameHost;

// Morale reaches a soldier as a skill that he casts on himself, without action, cooldown or refusal.
public abstract partial class UnitType
{
    private const int FirstMoraleSkill = 50020000;

    private int moraleSkill;
    private Routine? awaitingReturn;

    private bool CannotReceiveMorale => (Invincible() || Unit_Hide()) && !UnitIsDead();

    /// <summary>The skills of the levels below 0 follow those of the <paramref name="nCount"/> levels above it.</summary>
    public override bool UseSkill_Unit_Morale(CUnit nUnit, int value, int nCount)
    {
        moraleSkill = FirstMoraleSkill + (value >= 0 ? value : nCount - value);
        if (!CannotReceiveMorale)
            UseSkill_Unit_Morale(moraleSkill, this);
        else if (awaitingReturn is null or { IsDone: true })
            awaitingReturn = StartRoutine(AwaitReturn());
        return true;
    }

    public override bool UseSkill_Unit_Morale(int _sid, CUnit nUnit)
    {
        if (!BattleSkillsManager.Instance.BattleSequenceSkillInfoDic.TryGetValue(_sid, out var skill))
            return false;
        var cast = new SkillCast(skill, _sid, nUnit);
        for (var i = 0; cast.Type == SkillsType.Initiative && i < skill.Entries.Length; i++)
            DeliverAfter(cast.TimeOfEntry(i, evenly: false), EntryOf(cast, i) with { Skill = null });
        return true;
    }

    /// <summary>Of what has changed meanwhile only the last counts.</summary>
    private IEnumerator AwaitReturn()
    {
        while (CannotReceiveMorale)
            yield return Wait.NextStep;
        UseSkill_Unit_Morale(moraleSkill, this);
    }
}
