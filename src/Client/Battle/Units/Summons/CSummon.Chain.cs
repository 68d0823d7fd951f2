/*
 * Searches for soldiers around summonState.Centre and runs chains on the results. LinkSkill_IE
 * harms a soldier, waits, asks NextInChain for another and moves Target and Centre to it, so the
 * next search starts from there. The soldiers hit are remembered in hitUnits, which the choice of
 * the next one consults and Begin clears.
 */
using System.Collections;
using System.Numerics;
using Engine;

namespace GameHost;

/// <summary>Finds the soldiers around the skill object, and casts chains that jump from one soldier to the next.</summary>
public sealed partial class CSummon
{
    /// <summary>The soldiers that the current chain has hit, by id. It does not hit them again.</summary>
    private readonly Dictionary<uint, CUnit> hitUnits = [];

    /// <summary>
    /// Reused by each search to avoid new dictionaries. A result is valid only until the next
    /// CollectSpaceUnit or CalLifeTimeEx, so use it up or take a snapshot before that.
    /// </summary>
    private readonly Dictionary<uint, CUnit> found = [];

    private IEnumerator LinkSkill_IE(CUnit? unit, BattleSkillInfo effect)
    {
        while (unit is not null && hitUnits.TryAdd(unit.uID, unit))
        {
            if (summonState.Parent is { } parent)
                summonState.Skills.HarmFunction(parent, unit, effect, unit.Position);
            else if (summonState.Hero.Exists())
                summonState.Skills.HarmFunction(summonState.Hero, unit, effect, unit.Position);
            // The first soldier counts too: an Acount of 3 allows one hit and two jumps. As the
            // check follows the harm, an Acount of 0 still hits once.
            if (hitUnits.Count >= effect.Acount)
                yield break;
            yield return Wait.StepsFor(summonState.Pause);
            if ((unit = NextInChain(effect)) is null)
                yield break;
            // The link is drawn from the previous target, so this has to happen before Target is
            // overwritten below.
            if (summonState.Target.Unit is { } last && KeepAliveForEffect(effect._modeName, effect._sustainTime))
                player.Link(effect._modeName, effect._sustainTime, last, unit);
            (summonState.Target, summonState.Centre) = (unit, unit.Position with { Y = 0f });
        }
    }

    private CUnit? NextInChain(BattleSkillInfo effect)
    {
        var enemy = CampIds.Other(summonState.Camp);
        var around = CollectSpaceUnit(effect.GetRadius(), effect._rect, enemy);
        return (DesType)effect._destinationType switch
        {
            DesType.Enemy => FirstNotLinked(around),
            DesType.Enemy_Farthes => BattleToolkits.FindUnit_Farthest(around, summonState.Centre, hitUnits),
            DesType.Opposite_Troop_Unit_Require_Leader => GetSkillTargetUnit(around, enemy, leastRank: 0),
            _ => null,
        };
    }

    /// <summary>
    /// Takes the first match in the order of the dictionary, without comparing distances.
    /// </summary>
    private CUnit? FirstNotLinked(Dictionary<uint, CUnit> units)
    {
        foreach (var (id, unit) in units)
            if (!unit.UnitIsDead() && !hitUnits.ContainsKey(id))
                return unit;
        return null;
    }

    private Dictionary<uint, CUnit> CollectSpaceUnit(float radius, int rect, int camp, uint troop = 0)
    {
        found.Clear();
        summonState.Skills.GetDestinationObjects(summonState.Centre, rect, radius, found, Owner, camp, troop, CollectionAnchors.Front);
        return found;
    }

    /// <summary>The nearest soldier of the minimum rank. A higher rank wins at any distance, until a nearer soldier is found.</summary>
    private CUnit? GetSkillTargetUnit(Dictionary<uint, CUnit> units, int camp, int leastRank)
    {
        var (chosen, nearest) = ((CUnit?)null, float.MaxValue);
        foreach (var (id, unit) in units)
        {
            if (unit.UnitIsDead() || unit.m_camp != camp || unit.m_leader < leastRank || hitUnits.ContainsKey(id))
                continue;
            var distance = Vector2.Distance(summonState.Centre.ToGround(), unit.Position.ToGround());
            // The rank is compared with leastRank, not with the soldier chosen so far, so the
            // order matters. With leastRank 0, a plain soldier at 3 gives way to a leader at 8,
            // who gives way to a plain soldier at 5 met later. At equal distance the later one
            // wins.
            if (unit.m_leader > leastRank || distance <= nearest)
                (chosen, nearest) = (unit, distance);
        }
        return chosen;
    }
}
