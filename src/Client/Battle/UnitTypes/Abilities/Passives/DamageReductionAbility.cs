using Engine;

namespace GameHost;

/// <summary>Gives the unit a chance to reduce damage, at most to 0, and to cast the passive on itself when it does.</summary>
public sealed class DamageReductionAbility : UnitAbility
{
    private Passive passive = Passive.None;

    /// <summary>
    /// Reduces the damage in <paramref name="offset"/>, a negative number, with the passive's chance. Call from
    /// <see cref="CUnit.HarmReduceprobability"/>.
    /// </summary>
    public void Reduce(ref int offset)
    {
        // The passive's own cast arrives here again as a heal of 0. Rolling for it as well could recurse without end.
        if (offset > 0 || (offset == 0 && Unit.IsBeingHelped))
            return;
        foreach (var result in passive)
        {
            if (Game.Current.Random.NextFraction() >= result._percent_c)
                continue;
            var reduction = (int)(result._value + result._percent / 100f * offset);
            offset = Math.Abs(reduction) > Math.Abs(offset) ? 0 : offset - reduction;
            Unit.CastPassive(result);
        }
    }

    protected internal override void OnSetUp() => passive = Unit.FindPassive(PassiveResultsType.Result_Harm_Reduce_probability);
}
