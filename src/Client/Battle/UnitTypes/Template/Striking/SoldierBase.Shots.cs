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
        ShowVisualEffect(battleSkillInfo, unit, m_targetPos);
        return true;
    }

    /// <summary>
    /// Delivers an effect unit of the addition skill at the point that a projectile of the common attack has hit. Only projectiles launched
    /// by scripts request this.
    /// </summary>
    /// <param name="effectIndex">Index of the effect unit in the addition skill.</param>
    protected void DeliverAdditionEffect(int effectIndex, CUnit? target, Vector3 point)
    {
        var effects = Book.GetCommonSkill_Addition() is { } addition ? addition.Entries : [];
        if (effectIndex >= 0 && effectIndex < effects.Length)
            DeliverAfter(0f, new SkillDeliveryRequest(effects[effectIndex], target, point, effectIndex) { ShowsEffect = true });
    }

    /// <summary>Launches the projectile of an effect unit when its time in the caster's hand is over.</summary>
    protected internal void ShootFromHand(in ProjectileFlightProfile shotProfile, in SkillDeliveryRequest request) =>
        StartRoutine(Shooting(shotProfile, request));

    /// <summary>Launches the projectile of an effect unit now.</summary>
    protected internal void Launch(in ProjectileFlightProfile shotProfile, in SkillDeliveryRequest request) =>
        Launch(shotProfile, request, ProjectileOffset(request.Effect), null);

    /// <summary>Launches the projectile for one effect unit of the common attack, given by its index.</summary>
    protected void LaunchAttack(CUnit target, int index = 0)
    {
        if (index < AttackEntries.Length && Profile.AttackShot is { } shotProfile)
            Launch(
                shotProfile, new SkillDeliveryRequest(AttackEntries[index], target, index), ProjectileOffset(AttackEntries[index]),
                Book.GetCommonSkill());
    }

    /// <summary>Returns the point from which the projectile of an effect unit starts, relative to the soldier.</summary>
    protected virtual Vector3 ProjectileOffset(BattleSkillInfo effect) =>
        new(effect._senderPointX, effect._senderPointY, effect._senderPointZ);

    private void Launch(
        in ProjectileFlightProfile shotProfile, in SkillDeliveryRequest request, Vector3 muzzle, BattleSequenceSkillInfo? attack)
    {
        var payload = new ProjectilePayload(request.Effect._projectile, request.Effect, request.Index, muzzle, attack, Addition: -1);
        CProjectile.Shoot(shotProfile, this, request.Target.Unit, payload);
    }

    private IEnumerator Shooting(ProjectileFlightProfile shotProfile, SkillDeliveryRequest request)
    {
        yield return Wait.StepsFor(request.Effect._sDelay_takeHand);
        Launch(shotProfile, request);
    }
}
