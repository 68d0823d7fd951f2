namespace GameHost;

/// <summary>The plain shooter.</summary>
public sealed class CHackbuteer : CArmyShoot
{
    private static readonly UnitForm Own = Shooter(Shot.Bullet(speed: 60, angle: 2));

    protected internal override UnitForm Form => Own;
}
