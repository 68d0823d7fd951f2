using System.Collections;
using Engine;

namespace GameHost;

/// <summary>
/// Carriers that make every living soldier in a part of the formations a target, in both camps: the places are counted alike on
/// either side. Whom the entry then affects is for its own scope to say.
/// </summary>
public static class FormationAreaDelivery
{
    public static void Row(UnitType caster, in AimedEntry aimed) =>
        caster.StartRoutine(Sweeping(caster, aimed, FormationGeometry.IsSameRow));

    public static void Column(UnitType caster, in AimedEntry aimed) =>
        caster.StartRoutine(Sweeping(caster, aimed, FormationGeometry.IsSameColumn));

    /// <summary>The caster's place and the four beside, before and behind it. A summoned caster has no place, and reaches nobody.</summary>
    public static void Cross(UnitType caster, in AimedEntry aimed)
    {
        if (caster.m_placeID > 0)
            caster.StartRoutine(Sweeping(caster, aimed, FormationGeometry.IsAdjacent));
    }

    private static IEnumerator Sweeping(UnitType caster, AimedEntry aimed, Func<int, int, bool> covers)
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
