using System.Numerics;

namespace GameHost;

/// <summary>The shooters: their attacks and their skills' bullets fly.</summary>
public abstract class CArmyShoot : UnitType
{
    /// <summary>The usual form of a shooter with this projectile.</summary>
    internal static CombatProfile Shooter(ShotProfile shotProfile) =>
        new() { AttackShot = shotProfile, SkillShot = shotProfile, ShowsCourse = true };

    public override bool Atk_Projectile_Callback(int sid, int m_additionID, CUnit? target, Vector3 targetPos)
    {
        AddToShot(m_additionID, target, targetPos);
        return true;
    }
}
