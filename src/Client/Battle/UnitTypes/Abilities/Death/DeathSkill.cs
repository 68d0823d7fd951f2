namespace GameHost;

/// <summary>A death reaction: the soldier's dead skill goes off where he fell, and a moment later the body is let go.</summary>
public sealed class DeathSkill : UnitAbility
{
    private const float CastDelay = 0.1f;
    private const float BodyTime = 0.5f;

    private Passive passive = Passive.None;

    public PassiveMatchMode Match { get; init; }

    public bool ShowsCourse { get; init; } = true;

    /// <summary>For the kind's <see cref="CUnit.UpdateSenderStatus"/>.</summary>
    public void Start(CUnit victim)
    {
        foreach (var result in passive)
        {
            Unit.CastPassiveAfter(CastDelay, result, victim, ShowsCourse);
            Unit.ReleaseBodyAfter(BodyTime);
        }
    }

    protected internal override void OnSetUp() => passive = Unit.FindDeathReaction(PassiveResultsType.Result_Dead_Skill, Match);
}
