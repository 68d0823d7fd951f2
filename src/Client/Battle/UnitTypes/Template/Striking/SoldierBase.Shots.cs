using System.Collections;
using System.Numerics;
using Engine;

namespace GameHost;

// Launches projectiles, and applies the effect units that they carry on arrival.
public abstract partial class SoldierBase
{
    public override bool UseSkill_Projectile_Callback(BattleSkillInfo battleSkillInfo, CUnit? unit, Vector3 m_targetPos, int nIndex)
    {
        if (Profile.ProjectilesAreHarmless)
            return true;
        Apply(battleSkillInfo, unit, m_targetPos, nIndex);
        ShowEntryEffect(battleSkillInfo, unit, m_targetPos);
        return true;
    }

    /// <summary>
    /// Delivers an effect unit of the addition skill where a shot of the common attack has hit. The unit's own shots never request this,
    /// but shots of scripts can.
    /// </summary>
    /// <param name="index">Index of the effect unit in the addition skill.</param>
    protected void DeliverAdditionEntry(int index, CUnit? target, Vector3 point)
    {
        var effects = Book.GetCommonSkill_Addition() is { } addition ? addition.Entries : [];
        if (index >= 0 && index < effects.Length)
            DeliverAfter(0f, new SkillDeliveryRequest(effects[index], target, point, index) { ShowsEffect = true });
    }

    /// <summary>Launches the projectile of an effect unit when its time in the caster's hand is over.</summary>
    protected internal void ShootFromHand(in ProjectileFlightProfile shotProfile, in SkillDeliveryRequest aimed) =>
        StartRoutine(Shooting(shotProfile, aimed));

    /// <summary>Launches the projectile of an effect unit now.</summary>
    protected internal void Launch(in ProjectileFlightProfile shotProfile, in SkillDeliveryRequest aimed) =>
        Launch(shotProfile, aimed, ProjectileOffset(aimed.Entry), null);

    /// <summary>Launches the projectile for one effect unit of the common attack, given by its index.</summary>
    protected void LaunchAttack(CUnit target, int index = 0)
    {
        if (index < AttackEntries.Length && Profile.AttackShot is { } shotProfile)
            Launch(shotProfile, new SkillDeliveryRequest(AttackEntries[index], target, index), ProjectileOffset(AttackEntries[index]),
                Book.GetCommonSkill());
    }

    /// <summary>Returns the point from which the projectile of an effect unit starts, relative to the soldier.</summary>
    protected virtual Vector3 ProjectileOffset(BattleSkillInfo effect) =>
        new(effect._senderPointX, effect._senderPointY, effect._senderPointZ);

    private void Launch(in ProjectileFlightProfile shotProfile, in SkillDeliveryRequest aimed, Vector3 muzzle,
        BattleSequenceSkillInfo? attack)
    {
        var payload = new ProjectilePayload(aimed.Entry._projectile, aimed.Entry, aimed.Index, muzzle, attack, Addition: -1);
        CProjectile.Shoot(shotProfile, this, aimed.Target.Unit, payload);
    }

    private IEnumerator Shooting(ProjectileFlightProfile shotProfile, SkillDeliveryRequest aimed)
    {
        yield return Wait.StepsFor(aimed.Entry._sDelay_takeHand);
        Launch(shotProfile, aimed);
    }
}
