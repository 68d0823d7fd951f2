using Engine;

namespace GameHost;

/// <summary>By chance a harm is lessened, never into a heal, and the soldier casts the passive on himself.</summary>
public sealed class DamageReduction : UnitAbility
{
    private Passive passive = Passive.None;

    /// <summary>For the kind's <see cref="CUnit.HarmReduceprobability"/>.</summary>
    public void Reduce(ref int offset)
    {
        // What the passive casts comes back here as help that heals nothing. If that drew a chance too, it might never end.
        if (offset > 0 || (offset == 0 && Unit.IsBeingHelped))
            return;
        foreach (var result in passive)
        {
            if (Game.Current.Random.NextFraction() >= result._percent_c)
                continue;
            var share = (int)(result._value + result._percent / 100f * offset);
            offset = Math.Abs(share) > Math.Abs(offset) ? 0 : offset - share;
            Unit.CastPassive(result);
        }
    }

    protected internal override void OnSetUp() => passive = Unit.FindPassive(PassiveResultsType.Result_Harm_Reduce_probability);
}
