using System.Collections;
using Engine;

namespace GameHost;

/// <summary>
/// Delivery methods that shoot at the target and at further enemies at once, up to the effect unit's multiple count in total.
/// </summary>
public static class MultiTargetShotSkillDelivery
{
    /// <summary>
    /// Shoots one projectile at the target and one at each further enemy in a sector in front of
    /// the caster. The effect unit gives the sector's angle and the maximum number of projectiles.
    /// </summary>
    public static void ShootAhead(SoldierBase caster, in SkillDeliveryRequest request) =>
        caster.StartRoutine(Aiming(caster, request, allAround: false));

    public static void ShootAround(SoldierBase caster, in SkillDeliveryRequest request) =>
        caster.StartRoutine(Aiming(caster, request, allAround: true));

    /// <summary>
    /// Routine that selects further enemies, up to the effect unit's maximum number of targets, and shoots at all of them. The time that
    /// the effect unit is held in hand passes twice: before the selection, and again before the launch.
    /// </summary>
    /// <param name="allAround">Whether enemies in all directions are selected, not only those in front of the caster.</param>
    private static IEnumerator Aiming(SoldierBase caster, SkillDeliveryRequest request, bool allAround)
    {
        var effect = request.Effect;
        yield return Wait.StepsFor(effect._sDelay_takeHand);
        TrajectoryDeliveryMap.Bullet(caster, request);
        var skill = caster.SkillForRange(effect);
        var reach = caster.SkillRange(skill);
        var left = effect.MultipleCount - 1;
        foreach (var other in (allAround ? caster.UnitsWithin(reach) : caster.UnitsAhead(reach, effect._sectorAngle)).Values)
        {
            if (caster.SpreadsTo(other, request.Target, skill) && left-- > 0)
                TrajectoryDeliveryMap.Bullet(caster, request.At(other));
        }
    }
}
