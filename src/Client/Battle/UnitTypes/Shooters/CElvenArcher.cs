namespace GameHost;

/// <summary>Casts together with his partners, and his skills' shots can jump from enemy to enemy.</summary>
public sealed class CElvenArcher : CArmyShoot
{
    private static readonly CombatProfile Own = Shooter(ShotProfile.Bullet(speed: 40, angle: 2)) with
    {
        DeliveryMethods = new() { [Trajectory.Disperse] = Ricochet.Shoot },
        GroupRole = FetterGroupRole.Full,
        HitTiming = HitTiming.SeparateInterruptibleWaits,
    };

    protected internal override CombatProfile Profile => Own;
}
