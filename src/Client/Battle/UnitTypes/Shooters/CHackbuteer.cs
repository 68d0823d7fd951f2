/*
 * Configures the inherited shooter behaviour through its combat profile alone.
 */
namespace GameHost;

/// <summary>Shooter without special abilities.</summary>
public sealed class CHackbuteer : CArmyShoot
{
    /// <summary>
    /// Static, so all instances share this one profile.
    /// </summary>
    private static readonly CombatBehaviourProfile Own = Shooter(ProjectileFlightProfile.Bullet(speed: 60, angle: 2));

    protected internal override CombatBehaviourProfile Profile => Own;
}
