namespace GameHost;

/// <summary>Smites who is near and hurls fire at who is not; whom his skills kill, more of them falls upon.</summary>
public sealed class CRagnaros : Colossus
{
    private const int NearEntry = 0;
    private const int FarEntry = 1;

    private static readonly CombatProfile Own = Rooted with
    {
        AttackShot = Homing,
        MeleeRange = 14f,
        ShotClips = new AttackClips(ActionName.Attack_Name_1),
    };

    protected internal override CombatProfile Profile => Own;

    public override void UpdateStructDown(CUnit victim, int sid) =>
        KillRewards.FollowUpOnVictim(this, victim, sid, UidExtType.UidExtType_TargetDead);

    /// <summary>The two entries of his attack are a choice, not a sequence.</summary>
    protected override void QueueHits(CUnit target, int addition) => QueueHit(target, addition, Shoots(target, null));

    protected override void Strike(CUnit target)
    {
        if (AttackEntries.Length > FarEntry)
            StrikeWith(AttackEntries[NearEntry], target);
    }

    protected override void Shoot(CUnit target) => LaunchAttack(target, FarEntry);
}
