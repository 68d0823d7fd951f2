namespace GameHost;

/// <summary>While he carries the marker that his passive asks for, he answers every common attack that wounds him.</summary>
public sealed class CSphinx : CArmyDefensive
{
    private const float AnswerDelay = 0.01f;

    // From his second wave on he answers no more, and what he throws flies fast.
    private static readonly UnitForm Fresh = Thrower(speed: 10) with { StrikeClips = Clips.Plain };
    private static readonly UnitForm Veteran = Thrower(speed: 45) with { StrikeClips = Clips.Plain };

    private UnitForm form = Fresh;
    private Passive counterattack = Passive.None;

    protected internal override UnitForm Form => form;

    public override void UpdateHiterCallback(CUnit sender, WarriorType nTypeS, int skillId)
    {
        if (skillId != sender.GetInitiativenessManager().GetCommonSkill()?._sid)
            return;
        foreach (var result in counterattack)
        {
            if (result is { _uidExtData: { } entry, _needIdentifiers: > 0 } && IsHaveAttributeType(result._needIdentifiers))
                Breakable(DeliverAfter(AnswerDelay, new AimedEntry(entry, sender)));
        }
    }

    protected override void OnReset() => (form, counterattack) = (Veteran, Passive.None);

    protected override void OnSetUp() => (form, counterattack) = (Fresh, FindPassive(PassiveResultsType.Result_Skill_Counterattack));
}
