using System.Collections;
using Engine;

namespace GameHost;

/// <summary>
/// Delivery methods that target every living soldier in a part of the formations of both camps, whose slots are numbered alike. The effect
/// unit's own scope then decides which of them are affected.
/// </summary>
public static class FormationSlotSkillDelivery
{
    public static void Row(SoldierBase caster, in SkillDeliveryRequest request) =>
        caster.StartRoutine(Sweeping(caster, request, FormationAdjacency.IsSameRow));

    public static void Column(SoldierBase caster, in SkillDeliveryRequest request) =>
        caster.StartRoutine(Sweeping(caster, request, FormationAdjacency.IsSameColumn));

    /// <summary>
    /// Delivers an effect unit to the living soldiers of both camps whose troops were deployed in the
    /// caster's slot number or in one of the four next to it. Summoned casters have no slot and hit nothing.
    /// </summary>
    public static void AdjacentSlots(SoldierBase caster, in SkillDeliveryRequest request)
    {
        if (caster.m_placeID > 0)
            caster.StartRoutine(Sweeping(caster, request, FormationAdjacency.IsAdjacent));
    }

    private static IEnumerator Sweeping(SoldierBase caster, SkillDeliveryRequest request, Func<int, int, bool> covers)
    {
        yield return Wait.StepsFor(request.HitTime);
        if (caster.UnitIsDead())
            yield break;
        var slot = caster.m_placeID;
        foreach (var (_, unit) in CollectionSnapshot.Create(caster.BFLogic.GetBattleUnitMap()))
        {
            if (!unit.UnitIsDead() && covers(slot, unit.m_placeID))
                caster.HitAfter(0f, request.At(unit));
        }
    }
}
