using System.Numerics;
using Engine;
using GameHost;

namespace Bench;

/// <summary>
/// Casts the hero's skill and those of the weapons as a player does who watches: where they reach the most, and weapons that belong
/// together at the same time.
/// </summary>
internal static class SteadyHand
{
    /// <summary>He waits until a skill reaches this share of an army.</summary>
    private const float Worthwhile = 0.04f;

    /// <summary>The skills count no more of a giant's health.</summary>
    private const float MostHealth = 40_000f;

    /// <summary>So many milliseconds a weapon waits for the one that belongs to it.</summary>
    private const int Patience = 5000;

    private const float Lane = 2f, AlmostDead = 0.4f;

    public static void CastWhatIsReady(TestBattle game)
    {
        if (!game.Logic.IsFighting || game.Logic.GetHeroScript(Camps.Self) is not { } commander)
            return;
        foreach (var skill in commander.MainSkillTree.Where(commander.IsReady).Where(skill => !IsKept(commander, skill)).ToArray())
        {
            var targets = Living(game, commander.GetSkillInfo_Nocuity(skill) == Camps.Self ? Camp.Self : Camp.Enemy);
            if (targets.Length == 0)
                continue;
            var (radius, isLane) = (commander.GetSkillInfo_Radius_Seq(skill), commander.GetSkillInfo_Rect_Seq(skill) != 0);
            var best = targets.Select(at => (at.Place, Worth: targets.Where(other => IsReached(at, other)).Sum(target => target.Worth))).MaxBy(choice => choice.Worth);
            if (best.Worth >= Worthwhile * targets.Sum(target => target.Strength))
                Cast(commander, skill, best.Place);

            bool IsReached(Target at, Target other) =>
                isLane ? Math.Abs(at.Place.Z - other.Place.Z) < Lane : Vector3.DistanceSquared(at.Place, other.Place) < radius * radius;
        }
    }

    private static bool IsKept(CHero commander, int weapon) =>
        commander.SequenceSkillsConditionDic.Values.SelectMany(ways => ways).Where(way => way.Skills.Contains(weapon))
            .SelectMany(way => way.Skills).Any(other => commander.Get_Hero_CD_Time_Cur(other) is > 0 and < Patience);

    private static Target[] Living(TestBattle game, Camp camp) =>
        [.. game.Soldiers(camp).Where(soldier => !soldier.UnitIsDead()).Select(soldier => Look(soldier, camp))];

    /// <summary>A friend is worth a cast for what he has lost, an enemy the more, the sooner he will fall.</summary>
    private static Target Look(CUnit soldier, Camp camp)
    {
        var (strength, health) = (soldier.Atk * Math.Min(1f, MostHealth / soldier.MaxHp), soldier.CurHp / (float)soldier.MaxHp);
        return new Target(soldier.Position, strength, camp == Camp.Self ? strength * (1f - health) : strength / Math.Max(AlmostDead, health));
    }

    /// <summary>With a goal of its own, as the player's finger has one: the hero's skill would move the camp's marker.</summary>
    private static void Cast(CHero commander, int skill, Vector3 place)
    {
        var goal = new SceneObject("Aim") { Position = place };
        if (SkillFamilies.Of(skill) == SkillFamily.God)
            commander.UseGodSkill_Hero(skill, goal);
        else
            commander.UseSkill_Hero(skill, goal);
        Game.Current.Objects.Destroy(goal);
    }

    private readonly record struct Target(Vector3 Place, float Strength, float Worth);
}
