namespace GameHost;

/// <summary>A passive that the unit casts on itself each time the damage it took adds up to a fraction of its maximum hit points.</summary>
public sealed class DamageTakenCastAbility : UnitAbility
{
    private const float CastDelay = 0.01f;

    private Passive passive = Passive.None;

    /// <summary>
    /// Casts the passive on the unit if the damage counted so far has reached the passive's fraction of the maximum hit points, and
    /// restarts the count. If the passive itself has led to the damage, the next other damage casts it. Call it from
    /// <see cref="CUnit.InjuredCallback"/>.
    /// </summary>
    public void Check()
    {
        foreach (var result in passive)
        {
            var isDue = Math.Abs(Unit.m_hp_reduce) >= Math.Abs((int)(result._percent_c * Unit.MaxHp));
            if (isDue && Unit.CastPassiveInResponse(result, Unit, CastDelay))
                Unit.m_hp_reduce = 0;
        }
    }

    protected internal override void OnSetUp() => passive = Unit.FindPassive(PassiveResultsType.Result_Injured_Callback);
}
