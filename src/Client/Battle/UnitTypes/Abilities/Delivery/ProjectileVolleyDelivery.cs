using System.Collections;
using Engine;

namespace GameHost;

/// <summary>
/// Delivery methods that shoot at the target and at further enemies at once, up to the effect unit's multiple count in total.
/// </summary>
public static class ProjectileVolleyDelivery
{
    /// <summary>
    /// Shoots at the target and at further enemies in a sector in front of the caster. The effect unit gives the sector's angle.
    /// </summary>
    public static void ShootAhead(SoldierBase caster, in SkillDeliveryRequest request) =>
        caster.StartRoutine(Aiming(caster, request, allAround: false));

    public static void ShootAround(SoldierBase caster, in SkillDeliveryRequest request) =>
        caster.StartRoutine(Aiming(caster, request, allAround: true));

    /// <summary>
    /// Shoots at the target and at further enemies, either all around the caster or ahead of it. The time that the effect unit spends in
    /// the caster's hand passes twice: before the targets are selected, and before the launch.
    /// </summary>
    private static IEnumerator Aiming(SoldierBase caster, SkillDeliveryRequest request, bool allAround)
    {
        var effect = request.Effect;
        yield return Wait.StepsFor(effect._sDelay_takeHand);
        DeliveryMethodByTrajectory.Bullet(caster, request);
        var skill = caster.SkillForRange(effect);
        var reach = caster.SkillRange(skill);
        var left = effect.MultipleCount - 1;
        foreach (var other in (allAround ? caster.UnitsWithin(reach) : caster.UnitsAhead(reach, effect._sectorAngle)).Values)
        {
            if (caster.SpreadsTo(other, request.Target, skill) && left-- > 0)
                DeliveryMethodByTrajectory.Bullet(caster, request.At(other));
        }
    }
}
