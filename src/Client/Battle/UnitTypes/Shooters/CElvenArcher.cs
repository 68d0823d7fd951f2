namespace GameHost;

/// <summary>Shooter that takes part in joint casts. Its skills' projectiles can bounce between enemies.</summary>
public sealed class CElvenArcher : CArmyShoot
{
    private static readonly CombatProfile Own = Shooter(ProjectileFlightProfile.Bullet(speed: 40, angle: 2)) with
    {
        DeliveryMethods = new() { [Trajectory.Disperse] = RicochetDelivery.Shoot },
        GroupRole = JointCastRole.Full,
        HitTiming = HitDelayMode.SeparateInterruptibleWaits,
    };

    protected internal override CombatProfile Profile => Own;
}
