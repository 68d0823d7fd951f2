namespace GameHost;

/// <summary>Enables the unit's healing and attack bonus passives only while its hit points meet their thresholds.</summary>
public sealed class HpConditionalPassivesAbility : UnitAbility
{
    private Passive healing = Passive.None;
    private Passive fury = Passive.None;

    /// <summary>
    /// Enables or disables a result of the unit's healing or attack bonus passive, depending on its hit points, and returns whether it is
    /// enabled. Returns false for results of other passives, without changing them. Assign it to <see cref="SoldierBase.UpdateResult"/>.
    /// </summary>
    public bool UpdateEnabled(PassiveResults result)
    {
        if (!healing.Is(result) && !fury.Is(result))
            return false;
        var (hp, threshold) = (Unit.CurHp, Unit.FractionOfMaxHp(result._percent_c));
        return result._enable = (int)result._compare_c switch
        {
            < 0 => hp <= threshold,
            > 0 => hp > threshold,
            _ => hp == threshold,
        };
    }

    protected internal override void OnSetUp() =>
        (healing, fury) = (Unit.FindPassive(PassiveResultsType.Result_Recover_HP), Unit.FindPassive(PassiveResultsType.Result_ADD_ATK));
}
