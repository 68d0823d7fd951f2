using System.Collections;
using System.Numerics;
using Engine;

namespace GameHost;

/// <summary>Whom the object finds around it, and the bolt that leaps from one of them to the next.</summary>
public sealed partial class CSummon
{
    /// <summary>Those whom the chain has struck.</summary>
    private readonly Dictionary<uint, CUnit> struck = [];

    private readonly Dictionary<uint, CUnit> found = [];

    private IEnumerator LinkSkill_IE(CUnit? unit, BattleSkillInfo effect)
    {
        while (unit is not null && struck.TryAdd(unit.uID, unit))
        {
            if (life.Parent is { } parent)
                life.Skills.HarmFunction(parent, unit, effect, unit.Position);
            else if (life.Hero.Exists())
                life.Skills.HarmFunction(life.Hero, unit, effect, unit.Position);
            if (struck.Count >= effect.Acount)
                yield break;
            yield return Wait.StepsFor(life.Pause);
            if ((unit = NextInChain(effect)) is null)
                yield break;
            if (life.Target.Unit is { } last && Shows(effect._modeName, effect._sustainTime))
                effects.Link(effect._modeName, effect._sustainTime, last, unit);
            (life.Target, life.Centre) = (unit, unit.Position with { Y = 0f });
        }
    }

    private CUnit? NextInChain(BattleSkillInfo effect)
    {
        var enemy = Camps.Other(life.Camp);
        var around = CollectSpaceUnit(effect.GetRadius(), effect._rect, enemy);
        return (DesType)effect._destinationType switch
        {
            DesType.Enemy => FirstNotLinked(around),
            DesType.Enemy_Farthes => BattleToolkits.FindUnit_Farthest(around, life.Centre, struck),
            DesType.Opposite_Troop_Unit_Require_Leader => GetSkillTargetUnit(around, enemy, leastRank: 0),
            _ => null,
        };
    }

    private CUnit? FirstNotLinked(Dictionary<uint, CUnit> units)
    {
        foreach (var (id, unit) in units)
            if (!unit.UnitIsDead() && !struck.ContainsKey(id))
                return unit;
        return null;
    }

    private Dictionary<uint, CUnit> CollectSpaceUnit(float radius, int rect, int camp, uint troop = 0)
    {
        found.Clear();
        life.Skills.GetDestinationObjects(life.Centre, rect, radius, found, Owner, camp, troop, CollectionAnchors.Front);
        return found;
    }

    /// <summary>The nearest of the least rank. One of a higher rank is taken however far he is, until somebody nearer comes.</summary>
    private CUnit? GetSkillTargetUnit(Dictionary<uint, CUnit> units, int camp, int leastRank)
    {
        var (chosen, nearest) = ((CUnit?)null, float.MaxValue);
        foreach (var (id, unit) in units)
        {
            if (unit.UnitIsDead() || unit.m_camp != camp || unit.m_leader < leastRank || struck.ContainsKey(id))
                continue;
            var distance = Vector2.Distance(life.Centre.OnGround(), unit.Position.OnGround());
            if (unit.m_leader > leastRank || distance <= nearest)
                (chosen, nearest) = (unit, distance);
        }
        return chosen;
    }
}
