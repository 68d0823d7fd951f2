using System.Collections;
using Engine;

namespace GameHost;

/// <summary>
/// Delivery methods that target every living soldier in a part of the formations of both camps, whose slots are numbered alike. The effect
/// unit's own scope then decides which of them are affected.
/// </summary>
public static class FormationAreaDelivery
{
    public static void Row(SoldierBase caster, in SkillDeliveryRequest aimed) =>
        caster.StartRoutine(Sweeping(caster, aimed, FormationAdjacency.IsSameRow));

    public static void Column(SoldierBase caster, in SkillDeliveryRequest aimed) =>
        caster.StartRoutine(Sweeping(caster, aimed, FormationAdjacency.IsSameColumn));

    /// <summary>
    /// Delivers an effect unit to the soldiers in the caster's formation slot and the four adjacent ones. Summoned casters have no slot and
    /// hit nothing.
    /// </summary>
    public static void Cross(SoldierBase caster, in SkillDeliveryRequest aimed)
    {
        if (caster.m_placeID > 0)
            caster.StartRoutine(Sweeping(caster, aimed, FormationAdjacency.IsAdjacent));
    }

    private static IEnumerator Sweeping(SoldierBase caster, SkillDeliveryRequest aimed, Func<int, int, bool> covers)
    {
        yield return Wait.StepsFor(aimed.HitTime);
        if (caster.UnitIsDead())
            yield break;
        var slot = caster.m_placeID;
        foreach (var (_, unit) in CollectionSnapshot.Create(caster.BFLogic.GetBattleUnitMap()))
        {
            if (!unit.UnitIsDead() && covers(slot, unit.m_placeID))
                caster.HitAfter(0f, aimed.At(unit));
        }
    }
}
