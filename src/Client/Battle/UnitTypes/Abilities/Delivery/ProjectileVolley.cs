using System.Collections;
using Engine;

namespace GameHost;

/// <summary>Carriers that shoot at the target and at further enemies at once, up to the entry's multiple count in all.</summary>
public static class ProjectileVolley
{
    /// <summary>At enemies in the entry's sector before the shooter.</summary>
    public static void ShootAhead(UnitType caster, in AimedEntry aimed) => caster.StartRoutine(Aiming(caster, aimed, allAround: false));

    public static void ShootAround(UnitType caster, in AimedEntry aimed) => caster.StartRoutine(Aiming(caster, aimed, allAround: true));

    /// <summary>The entry's time in the hand passes twice: before the targets are chosen, and before the shots leave.</summary>
    private static IEnumerator Aiming(UnitType caster, AimedEntry aimed, bool allAround)
    {
        var entry = aimed.Entry;
        yield return Wait.StepsFor(entry._sDelay_takeHand);
        DeliveryMethods.Bullet(caster, aimed);
        var skill = caster.SkillForRange(entry);
        var reach = caster.SkillRange(skill);
        var left = entry.MultipleCount - 1;
        foreach (var other in (allAround ? caster.UnitsWithin(reach) : caster.UnitsAhead(reach, entry._sectorAngle)).Values)
        {
            if (caster.SpreadsTo(other, aimed.Target, skill) && left-- > 0)
                DeliveryMethods.Bullet(caster, aimed.At(other));
        }
    }
}
