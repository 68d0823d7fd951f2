namespace GameHost;

/// <summary>Shooter that takes part in joint casts. Its skills' projectiles can bounce between enemies.</summary>
public sealed class CElvenArcher : CArmyShoot
{
    private static readonly CombatBehaviourProfile Own = Shooter(ProjectileFlightProfile.Bullet(speed: 40, angle: 2)) with
    {
        DeliveryMethods = new() { [Trajectory.Disperse] = RicochetSkillDelivery.Shoot },
        GroupRole = JointCastRole.Full,
        HitDelayScheduling = HitDelaySchedulingMode.SeparateInterruptibleWaits,
    };

    protected internal override CombatBehaviourProfile Profile => Own;
}
