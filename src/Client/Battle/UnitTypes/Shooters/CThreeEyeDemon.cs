namespace GameHost;

/// <summary>Shoots flat, at several enemies before him too, and feeds on his kills.</summary>
public sealed class CThreeEyeDemon : CArmyShoot
{
    private static readonly CombatProfile Own = Shooter(ShotProfile.Bullet(speed: 45, angle: 0)) with
    {
        DeliveryMethods = new() { [Trajectory.MultipleBullet] = ProjectileVolley.ShootAhead },
    };

    private Passive feast = Passive.None;

    protected internal override CombatProfile Profile => Own;

    public override void UpdateStructDown(CUnit victim, int sid)
    {
        KillRewards.CastFollowUps(this, victim, sid);
        if (KillRewards.FirstDue(this, feast)?._uidExtData is { } entry)
            DeliverAfter(0f, new AimedEntry(entry, this));
    }

    protected override void OnSetUp() => feast = FindPassive(PassiveResultsType.Result_ADD_Attribute_By_Kill_Count, PassiveMatchMode.Last);
}
