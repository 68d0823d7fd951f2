namespace GameHost;

/// <summary>A death reaction: the soldier's dead skill stays where he fell as a summoned object, and the body goes at once.</summary>
public sealed class DeathSummon : UnitAbility
{
    private Passive passive = Passive.None;

    /// <summary>For the kind's <see cref="CUnit.UpdateSenderStatus"/>.</summary>
    public void Start(CUnit victim)
    {
        foreach (var result in passive)
        {
            if (result._uidExtData is { } entry)
                Unit.Executor.UseSkill_Summon(Unit, entry, victim, victim.Position, lifeTime: result._delayTime, Unit.m_skipStatus);
            Unit.ReleaseBodyAfter(0f);
        }
    }

    protected internal override void OnSetUp() =>
        passive = Unit.FindDeathReaction(PassiveResultsType.Result_Dead_Skill, PassiveMatchMode.ByPosition);
}
