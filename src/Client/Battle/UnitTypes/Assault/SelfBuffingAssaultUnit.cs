namespace GameHost;

/// <summary>Assault units with passives that speed them up or heal them when their hits report back.</summary>
public abstract class SelfBuffingAssaultUnit : CArmyAggressivity
{
    private static readonly CombatBehaviourProfile PlainStrikes = Assault with { StrikeClips = AttackClipNames.Plain };

    private Passive haste = Passive.None;
    private Passive healing = Passive.None;

    protected internal override CombatBehaviourProfile Profile => PlainStrikes;

    public override void UpdateSenderStatus(CUnit victim) => ApplyToSelf(haste, victim);

    public override void UpdateSenderSenderUseUid(CUnit victim) => ApplyToSelf(healing, victim);

    protected override void OnSetUp()
    {
        haste = FindPassive(PassiveResultsType.Result_ADD_ATK_SPEED_SELF);
        healing = FindPassive(PassiveResultsType.Result_Harm_Recover_HP_Self);
    }

    /// <summary>
    /// Applies the effect unit of a passive to this unit. The victim of the hit that has triggered the passive counts as the sender.
    /// </summary>
    private void ApplyToSelf(Passive passive, CUnit victim)
    {
        if (passive.First?._uidExtData is { } effect)
            Executor.AssistFuntion(victim, this, effect, Position);
    }
}
