namespace GameHost;

/// <summary>Death reaction: casts the soldier's death skill where it fell and releases the body shortly afterwards.</summary>
public sealed class DeathSkillAbility : UnitAbility
{
    private const float CastDelay = 0.1f;
    private const float BodyTime = 0.5f;

    private Passive passive = Passive.None;

    public PassiveResultSelectionMode ResultSelection { get; init; }

    public bool ShowsEffect { get; init; } = true;

    /// <summary>Casts the skill. Call from <see cref="CUnit.UpdateSenderStatus"/>.</summary>
    public void Start(CUnit victim)
    {
        foreach (var result in passive)
        {
            Unit.CastPassiveAfter(CastDelay, result, victim, ShowsEffect);
            Unit.ReleaseBodyAfter(BodyTime);
        }
    }

    protected internal override void OnSetUp() => passive = Unit.FindDeathReaction(PassiveResultsType.Result_Dead_Skill, ResultSelection);
}
