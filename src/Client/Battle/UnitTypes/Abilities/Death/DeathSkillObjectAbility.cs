namespace GameHost;

/// <summary>Death reaction: leaves the soldier's death skill behind as a summoned object and releases the body immediately.</summary>
public sealed class DeathSkillObjectAbility : UnitAbility
{
    private Passive passive = Passive.None;

    /// <summary>Summons the object. Call from <see cref="CUnit.UpdateSenderStatus"/>.</summary>
    public void Start(CUnit victim)
    {
        foreach (var result in passive)
        {
            if (result._uidExtData is { } effect)
                Unit.Executor.UseSkill_Summon(Unit, effect, victim, victim.Position, lifeTime: result._delayTime, Unit.m_skipStatus);
            Unit.ReleaseBodyAfter(0f);
        }
    }

    protected internal override void OnSetUp() =>
        passive = Unit.FindDeathReaction(PassiveResultsType.Result_Dead_Skill, PassiveResultSelectionMode.ByPosition);
}
