namespace GameHost;

/// <summary>His arrows fly to where the target stood, and his skills can send one at each of several enemies before him.</summary>
public sealed class CCentaurShooter : CArmyShoot
{
    private static readonly UnitForm Own = Shooter(Shot.Arrow(speed: 45, angle: 7, follows: false)) with
    {
        Carriers = new() { [Trajectory.MultipleBullet] = Volley.Ahead },
    };

    protected internal override UnitForm Form => Own;
}
