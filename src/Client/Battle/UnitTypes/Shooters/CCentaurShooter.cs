namespace GameHost;

/// <summary>His arrows fly to where the target stood, and his skills can send one at each of several enemies before him.</summary>
public sealed class CCentaurShooter : CArmyShoot
{
    private static readonly CombatProfile Own = Shooter(ShotProfile.Arrow(speed: 45, angle: 7, follows: false)) with
    {
        DeliveryMethods = new() { [Trajectory.MultipleBullet] = ProjectileVolley.ShootAhead },
    };

    protected internal override CombatProfile Profile => Own;
}
