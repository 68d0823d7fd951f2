namespace GameHost;

/// <summary>Defender that hits back at every common attack while it has the marker that its passive requires.</summary>
public sealed class CSphinx : CArmyDefensive
{
    private const float CounterattackDelay = 0.01f;

    /// <summary>
    /// Profile of the unit in its first wave. In later waves <see cref="LaterWaveProfile"/> replaces it: the projectiles are faster, and
    /// the unit no longer hits back.
    /// </summary>
    private static readonly CombatBehaviourProfile FirstWaveProfile = Thrower(speed: 10) with { StrikeClips = AttackClipNames.Plain };
    private static readonly CombatBehaviourProfile LaterWaveProfile = Thrower(speed: 45) with { StrikeClips = AttackClipNames.Plain };

    private CombatBehaviourProfile profile = FirstWaveProfile;
    private Passive counterattack = Passive.None;

    protected internal override CombatBehaviourProfile Profile => profile;

    public override void UpdateHiterCallback(CUnit sender, WarriorType nTypeS, int skillId)
    {
        if (skillId != sender.GetInitiativenessManager().GetCommonSkill()?._sid)
            return;
        foreach (var result in counterattack)
        {
            if (result is { _uidExtData: { } effect, _needIdentifiers: > 0 } && IsHaveAttributeType(result._needIdentifiers))
                StopOnInterrupt(DeliverAfter(CounterattackDelay, new SkillDeliveryRequest(effect, sender)));
        }
    }

    protected override void OnReset() => (profile, counterattack) = (LaterWaveProfile, Passive.None);

    protected override void OnSetUp() =>
        (profile, counterattack) = (FirstWaveProfile, FindPassive(PassiveResultsType.Result_Skill_Counterattack));
}
