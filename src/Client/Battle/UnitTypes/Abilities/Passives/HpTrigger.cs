namespace GameHost;

public enum Recurrence { OncePerLife, OncePerWave, EveryTime }

/// <summary>A passive that the soldier casts on himself when a change leaves his hit points beyond its threshold.</summary>
/// <param name="filter">Which passive skills count: an army kind's own trigger is not also the kind's.</param>
public sealed class HpTrigger(Recurrence recurrence, Passive.PassiveResultFilter filter) : UnitAbility
{
    private Passive passive = Passive.None;
    private bool isSpent;

    public PassiveMatchMode Match { get; init; }

    /// <summary>For the kind's <see cref="CUnit.HpChangeCallback"/>.</summary>
    public void Check()
    {
        if (isSpent)
            return;
        foreach (var result in passive)
        {
            if (!IsMet(result))
                continue;
            isSpent = recurrence != Recurrence.EveryTime;
            Unit.CastPassive(result);
        }
    }

    protected internal override void OnReset() => isSpent &= recurrence == Recurrence.OncePerLife;

    protected internal override void OnSetUp() =>
        (passive, isSpent) = (Unit.FindPassive(PassiveResultsType.Result_HpReduceListen, Match, filter), false);

    private bool IsMet(PassiveResults result) =>
        Unit.CheckHpOnce(result._percent_c, result._compare_c)
        && (result._needIdentifiers == 0 || Unit.IsHaveAttributeType(result._needIdentifiers))
        && (result._needNoIdentifiers == 0 || !Unit.IsHaveAttributeType(result._needNoIdentifiers));
}
