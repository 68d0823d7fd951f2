/*
 * Replaces both shots of the shared caster profile with one bullet flight.
 */
namespace GameHost;

/// <summary>Caster with fast, straight projectiles.</summary>
public sealed class CPsykeeper : CArmyMagic
{
    private static readonly ProjectileFlightProfile Bolt = ProjectileFlightProfile.Bullet(speed: 60, angle: 0);
    /// <summary>
    /// Built on Caster, so Mage's row delivery is absent.
    /// </summary>
    private static readonly CombatBehaviourProfile Own = Caster with { AttackShot = Bolt, SkillShot = Bolt };

    protected internal override CombatBehaviourProfile Profile => Own;
}
