namespace GameHost;

/// <summary>A skill that an army brings into the battle.</summary>
/// <param name="_ntype">A <see cref="SkillsType"/>; all types except passive are cast.</param>
/// <param name="_skills_auto_location">The location code that selects the soldiers who
/// are granted the skill, or the targets of its cast.</param>
/// <param name="_useTimes">1 or more: the camp casts the skill, once a wave. Less: it is granted to soldiers.</param>
/// <param name="_assignmented_by_fighting">1 or more: troops that join during the fight are granted it too.</param>
/// <param name="_influenced">1 or more: the passive also affects the common attack.</param>
internal sealed record MobilizationData(
    int _sid, int _ntype, int _lev, int _intensifyLev,
    int _skills_auto_location, int _useTimes, int _assignmented_by_fighting, int _influenced)
{
    private bool IsPassive => _ntype == (int)SkillsType.Passive;

    public void GrantTo(CUnit unit)
    {
        var packedLevels = SkillUpgradeLevels.Pack(_lev, _intensifyLev, star: 0);
        if (!IsPassive)
            unit.GetInitiativenessManager().AddOneSkill_Unit(_sid, packedLevels);
        else if (unit.GetPassivenessManager().AddOnePassivitySkill(_sid, packedLevels))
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
