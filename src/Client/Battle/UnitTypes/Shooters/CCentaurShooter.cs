namespace GameHost;

/// <summary>Shooter whose arrows fly to the target's last position. Its skills can hit several enemies in front of it.</summary>
public sealed class CCentaurShooter : CArmyShoot
{
    private static readonly CombatBehaviourProfile Own = Shooter(ProjectileFlightProfile.Arrow(speed: 45, angle: 7, follows: false)) with
    {
        DeliveryMethods = new() { [Trajectory.MultipleBullet] = MultiTargetShotSkillDelivery.ShootAhead },
    };

    protected internal override CombatBehaviourProfile Profile => Own;
}
