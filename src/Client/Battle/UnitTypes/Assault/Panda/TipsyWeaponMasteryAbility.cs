using static GameHost.PassiveResultsType;

namespace GameHost;

/// <summary>
/// The part of a weapon mastery that scales with the unit's tipsy stacks. The constant part is an ordinary passive result.
/// </summary>
internal sealed class TipsyWeaponMasteryAbility : UnitAbility
{
    /// <summary>In order of priority: a soldier with several masteries uses only the first.</summary>
    private static readonly PassiveResultsType[] Weapons =
        [Result_Weapon_Mastery_Stick, Result_Weapon_Mastery_Nunchucks, Result_Weapon_Mastery_Gloves];

    private PassiveResults? own;

    /// <summary>Number of tipsy stacks on which the unit's current bonus is based.</summary>
    private int grantedStacks;

    protected internal override void OnSetUp() =>
        (own, grantedStacks) = (Weapons.Select(weapon => Unit.FindPassive(weapon).First).FirstOrDefault(found => found is not null), 0);

    /// <summary>
    /// Adapts the unit's weapon mastery bonus to its number of tipsy stacks. When the last stack expires, the bonus remains until the unit
    /// gains a stack again.
    /// </summary>
    protected internal override void OnStep()
    {
        var stacks = Unit.m_TipsyBuff.m_bufflayers;
        if (stacks < 1)
            return;
        if (!Unit.IsCompanion)
            UpdateStacks(stacks);
        else if (grantedStacks == 0)
            GrantInheritedBonuses(stacks);
    }

    protected internal override void OnClean()
    {
        if (!Unit.IsCompanion && grantedStacks >= 1)
            UpdateStacks(Unit.m_TipsyBuff.m_bufflayers);
    }

    private void UpdateStacks(int stacks)
    {
        if (own is null || stacks == grantedStacks)
            return;
        Grant(own, -grantedStacks);
        Grant(own, stacks);
        grantedStacks = stacks;
    }

    /// <summary>
    /// Gives a companion the bonuses of all weapon masteries that it has inherited from the soldiers merged into it. Called once: a
    /// companion has all its tipsy stacks from the start and keeps the bonuses for life.
    /// </summary>
    private void GrantInheritedBonuses(int stacks)
    {
        foreach (var passive in Unit.GetPassivenessManager().GetPassivitySkillTreeDic().Values)
        {
            foreach (var result in passive._passiveResultsList.AsSpanOrEmpty())
                Grant(result, stacks);
        }
        grantedStacks = stacks;
    }

    private void Grant(PassiveResults mastery, int stacks)
    {
        var (rating, modifier) = (stacks * mastery._value_h, stacks * mastery._percent);
        switch ((PassiveResultsType)mastery._prType)
        {
            case Result_Weapon_Mastery_Stick:
                Unit.AtkExt += stacks * mastery._value_c;
                break;
            case Result_Weapon_Mastery_Nunchucks:
                Unit.Attributes.UpdateCritValue(rating);
                Unit.m_critValue_Mod += modifier;
                break;
            case Result_Weapon_Mastery_Gloves:
                Unit.m_dodge_With_Long_Distance_Warrion += rating;
                Unit.m_dodge_With_Long_Distance_Warrion_Mod += modifier;
                Unit.m_dodge_With_Near_Distance_Warrion += rating;
                Unit.m_dodge_With_Near_Distance_Warrion_Mod += modifier;
                break;
        }
    }
}
