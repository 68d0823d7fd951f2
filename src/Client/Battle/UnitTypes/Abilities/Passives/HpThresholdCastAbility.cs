namespace GameHost;

/// <summary>Casts a passive on the unit itself when a change leaves its hit points beyond the passive's threshold.</summary>
/// <param name="filter">Selects the passive skills, so that the abilities of the army kind and of the unit type stay separate.</param>
public sealed class HpThresholdCastAbility(HpThresholdRepeatMode repeatMode, Passive.PassiveResultFilter filter) : UnitAbility
{
    private Passive passive = Passive.None;
    private bool isSpent;

    public PassiveResultSelectionMode ResultSelection { get; init; }

    /// <summary>
    /// Casts the passive on the unit if its hit points are now beyond the passive's threshold, and its
    /// markers and the repeat mode allow the cast. Call it from <see cref="CUnit.HpChangeCallback"/>.
    /// </summary>
    public void Check()
    {
        if (isSpent)
            return;
        foreach (var result in passive)
        {
            if (!IsMet(result))
                continue;
            isSpent = repeatMode != HpThresholdRepeatMode.EveryTime;
            if (isSpent)
                Unit.CastPassive(result); // must not be lost, since it is the only one
            else
                Unit.CastPassiveInResponse(result, Unit);
        }
    }

    protected internal override void OnReset() => isSpent &= repeatMode == HpThresholdRepeatMode.OncePerLife;

    protected internal override void OnSetUp() =>
        (passive, isSpent) = (Unit.FindPassive(PassiveResultsType.Result_HpReduceListen, ResultSelection, filter), false);

    private bool IsMet(PassiveResults result) =>
        Unit.CheckHpOnce(result._percent_c, result._compare_c)
        && (result._needIdentifiers == 0 || Unit.IsHaveAttributeType(result._needIdentifiers))
        && (result._needNoIdentifiers == 0 || !Unit.IsHaveAttributeType(result._needNoIdentifiers));
}
