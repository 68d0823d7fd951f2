using Engine;

namespace GameHost;

/// <summary>Gives the unit a chance to reduce damage, at most to 0, and to cast the passive on itself when it does.</summary>
public sealed class DamageReductionAbility : UnitAbility
{
    private Passive passive = Passive.None;

    /// <summary>
    /// Reduces the damage of a hit and casts the passive's effect unit on the unit, if the
    /// passive's random chance succeeds. Call it from <see cref="CUnit.HarmReduceprobability"/>.
    /// </summary>
    /// <param name="hpChange">Change of the unit's hit points by the hit, negative for damage. Receives the reduced value.</param>
    public void Reduce(ref int hpChange)
    {
        // Helpful effect units without healing, such as the passive's own, arrive here as a change of 0.
        if (hpChange > 0 || (hpChange == 0 && Unit.IsBeingHelped))
            return;
        foreach (var result in passive)
        {
            if (Game.Current.Random.NextFraction() >= result._percent_c)
                continue;
            var reduction = (int)(result._value + result._percent / 100f * hpChange);
            hpChange = Math.Abs(reduction) > Math.Abs(hpChange) ? 0 : hpChange - reduction;
            Unit.CastPassiveInResponse(result, Unit);
        }
    }

    protected internal override void OnSetUp() => passive = Unit.FindPassive(PassiveResultsType.Result_Harm_Reduce_probability);
}
