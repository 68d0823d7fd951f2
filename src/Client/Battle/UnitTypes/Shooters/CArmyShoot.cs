using System.Numerics;

namespace GameHost;

/// <summary>Army kind of the shooters, whose attacks and skills fire projectiles.</summary>
public abstract class CArmyShoot : SoldierBase
{
    /// <summary>Returns the default profile of shooters. Their common attack and their skills launch the given projectile.</summary>
    internal static CombatBehaviourProfile Shooter(ProjectileFlightProfile shotProfile) =>
        new() { AttackShot = shotProfile, SkillShot = shotProfile, ShowsVisualEffects = true };

    public override bool Atk_Projectile_Callback(int sid, int m_additionID, CUnit? target, Vector3 targetPos)
    {
        DeliverAdditionEffect(m_additionID, target, targetPos);
        return true;
    }
}
