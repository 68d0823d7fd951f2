namespace GameHost;

/// <summary>While he carries the marker that his passive asks for, he answers every common attack that wounds him.</summary>
public sealed class CSphinx : CArmyDefensive
{
    private const float AnswerDelay = 0.01f;

    // From his second wave on he answers no more, and what he throws flies fast.
    private static readonly CombatProfile Fresh = Thrower(speed: 10) with { StrikeClips = AttackClips.Plain };
    private static readonly CombatProfile Veteran = Thrower(speed: 45) with { StrikeClips = AttackClips.Plain };

    private CombatProfile profile = Fresh;
    private Passive counterattack = Passive.None;

    protected internal override CombatProfile Profile => profile;

    public override void UpdateHiterCallback(CUnit sender, WarriorType nTypeS, int skillId)
    {
        if (skillId != sender.GetInitiativenessManager().GetCommonSkill()?._sid)
            return;
        foreach (var result in counterattack)
        {
            if (result is { _uidExtData: { } entry, _needIdentifiers: > 0 } && IsHaveAttributeType(result._needIdentifiers))
                InterruptWithCast(DeliverAfter(AnswerDelay, new AimedEntry(entry, sender)));
        }
    }

    protected override void OnReset() => (profile, counterattack) = (Veteran, Passive.None);

    protected override void OnSetUp() => (profile, counterattack) = (Fresh, FindPassive(PassiveResultsType.Result_Skill_Counterattack));
}
