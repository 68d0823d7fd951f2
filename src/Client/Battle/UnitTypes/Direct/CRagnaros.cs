namespace GameHost;

/// <summary>
/// Colossus that hits nearby enemies in melee and throws fire at distant ones. Killing skills apply follow-up effect units to victims.
/// </summary>
public sealed class CRagnaros : ImmobileBossUnit
{
    private const int NearEntry = 0;
    private const int FarEntry = 1;

    private static readonly CombatBehaviourProfile Own = Rooted with
    {
        AttackShot = Homing,
        MeleeRange = 14f,
        ShotClips = new AttackClipNames(ActionName.Attack_Name_1),
    };

    protected internal override CombatBehaviourProfile Profile => Own;

    public override void UpdateStructDown(CUnit victim, int sid) =>
        KillTriggeredEffects.CastFollowUpsOnVictim(this, victim, sid, UidExtType.UidExtType_TargetDead);

    /// <summary>
    /// Queues a single hit for each common attack. Its two effect units are alternatives, for near and for distant
    /// targets, not successive hits.
    /// </summary>
    protected override void QueueHits(CUnit target, int additionIndex) => QueueHit(target, additionIndex, Shoots(target, null));

    protected override void Strike(CUnit target)
    {
        if (AttackEntries.Length > FarEntry)
            StrikeWith(AttackEntries[NearEntry], target);
    }

    protected override void Shoot(CUnit target) => LaunchAttack(target, FarEntry);
}
