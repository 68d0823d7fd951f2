namespace GameHost;

/// <summary>The plain shooter.</summary>
public sealed class CHackbuteer : CArmyShoot
{
    private static readonly CombatProfile Own = Shooter(ShotProfile.Bullet(speed: 60, angle: 2));

    protected internal override CombatProfile Profile => Own;
}
