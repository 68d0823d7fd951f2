namespace GameHost;

/// <summary>
/// Shooter with straight shots, which can hit several enemies in front of it. Kills trigger follow-up effect units and a passive.
/// </summary>
public sealed class CThreeEyeDemon : CArmyShoot
{
    private static readonly CombatBehaviourProfile Own = Shooter(ProjectileFlightProfile.Bullet(speed: 45, angle: 0)) with
    {
        DeliveryMethods = new() { [Trajectory.MultipleBullet] = MultiTargetShotSkillDelivery.ShootAhead },
    };

    private Passive feast = Passive.None;

    protected internal override CombatBehaviourProfile Profile => Own;

    public override void UpdateStructDown(CUnit victim, int sid)
    {
        KillTriggeredEffects.CastFollowUpsOnKiller(this, victim, sid);
        if (KillTriggeredEffects.FindTriggeredResult(this, feast)?._uidExtData is { } effect)
            DeliverAfter(0f, new SkillDeliveryRequest(effect, this));
    }

    protected override void OnSetUp() =>
        feast = FindPassive(PassiveResultsType.Result_ADD_Attribute_By_Kill_Count, PassiveResultSelectionMode.Last);
}
