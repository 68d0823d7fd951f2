using Engine;

namespace GameHost;

/// <summary>Gives the unit a chance to reduce damage, at most to 0, and to cast the passive on itself when it does.</summary>
public sealed class DamageReductionAbility : UnitAbility
{
    private Passive passive = Passive.None;

    /// <summary>
    /// Reduces the damage in <paramref name="hpChange"/>, a negative number, with the passive's chance. Call from
    /// <see cref="CUnit.HarmReduceprobability"/>.
    /// </summary>
    public void Reduce(ref int hpChange)
    {
        // The passive's own cast arrives here again as a heal of 0. Rolling for it as well could recurse without end.
        if (hpChange > 0 || (hpChange == 0 && Unit.IsBeingHelped))
            return;
        foreach (var result in passive)
        {
            if (Game.Current.Random.NextFraction() >= result._percent_c)
                continue;
            var reduction = (int)(result._value + result._percent / 100f * hpChange);
            hpChange = Math.Abs(reduction) > Math.Abs(hpChange) ? 0 : hpChange - reduction;
            Unit.CastPassive(result);
        }
    }

    protected internal override void OnSetUp() => passive = Unit.FindPassive(PassiveResultsType.Result_Harm_Reduce_probability);
}
