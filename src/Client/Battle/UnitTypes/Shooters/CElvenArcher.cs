namespace GameHost;

/// <summary>Casts together with his partners, and his skills' shots can jump from enemy to enemy.</summary>
public sealed class CElvenArcher : CArmyShoot
{
    private static readonly UnitForm Own = Shooter(Shot.Bullet(speed: 40, angle: 2)) with
    {
        Carriers = new() { [Trajectory.Disperse] = Ricochet.Shoot },
        Teamwork = Teamwork.Full,
        HitTiming = HitTiming.BreakableInHand,
    };

    protected internal override UnitForm Form => Own;
}
