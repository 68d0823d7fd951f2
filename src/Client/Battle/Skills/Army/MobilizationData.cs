namespace GameHost;

/// <summary>A skill that a whole army brings into the battle.</summary>
/// <param name="_ntype">A <see cref="SkillsType"/>: all but passive skills are cast.</param>
/// <param name="_skills_auto_location">The location code that says who gets it, or whom it is cast at.</param>
/// <param name="_useTimes">From 1 on the camp casts it, once; otherwise soldiers learn it.</param>
/// <param name="_assignmented_by_fighting">From 1 on troops that join during the fight learn it too.</param>
/// <param name="_influenced">From 1 on a passive acts on the common attack.</param>
internal sealed record MobilizationData(
    int _sid, int _ntype, int _lev, int _intensifyLev,
    int _skills_auto_location, int _useTimes, int _assignmented_by_fighting, int _influenced)
{
    private bool IsPassive => _ntype == (int)SkillsType.Passive;

    public void GrantTo(CUnit unit)
    {
        var level = PackedLevel.Pack(_lev, _intensifyLev, star: 0);
        if (!IsPassive)
            unit.GetInitiativenessManager().AddOneSkill_Unit(_sid, level);
        else if (unit.GetPassivenessManager().AddOnePassivitySkill(_sid, level))
            unit.GetInitiativenessManager().AddOnePassivitySkill_To_Common(_sid, _influenced);
    }

    public void RevokeFrom(CUnit unit)
    {
        if (!IsPassive)
        {
            unit.GetInitiativenessManager().RemoveOneSkill_Unit(_sid);
            return;
        }
        unit.GetPassivenessManager().RemoveOnePassivitySkill(_sid);
        unit.GetInitiativenessManager().RemoveOnePassivitySkill_To_Common(_sid);
    }
}
