using System.Numerics;
using Engine;
using GameHost;

namespace Bench;

/// <summary>Casts the hero's skill and those of the weapons as a player does who watches: where they reach the most.</summary>
internal static class SteadyHand
{
    /// <summary>He waits until a skill reaches this share of all that is worth a cast.</summary>
    private const float Worthwhile = 0.06f;

    /// <summary>The skills count no more of a giant's health.</summary>
    private const float MostHealth = 40_000f;

    private const float Lane = 2f, ArmsLength = 3f;

    public static void CastWhatIsReady(TestBattle game)
    {
        if (!game.Logic.IsFighting || game.Logic.GetHeroScript(Camps.Self) is not { } commander)
            return;
        var (friends, enemies) = (Living(game, Camp.Self), Living(game, Camp.Enemy));
        foreach (var skill in commander.MainSkillTree.Where(commander.IsReady).ToArray())
        {
            var isForFriends = commander.GetSkillInfo_Nocuity(skill) == Camps.Self;
            var targets = isForFriends ? [.. friends.Where(friend => enemies.Any(enemy => IsWithin(ArmsLength, friend, enemy)))] : enemies;
            if (targets.Length == 0)
                continue;
            var (radius, isLane) = (commander.GetSkillInfo_Radius_Seq(skill), commander.GetSkillInfo_Rect_Seq(skill) != 0);
            var best = targets.Select(at => (at.Place, Worth: targets.Where(other => IsReached(at, other)).Sum(target => target.Worth))).MaxBy(choice => choice.Worth);
            if (best.Worth >= Worthwhile * (isForFriends ? friends : enemies).Sum(target => target.Worth))
                Cast(commander, skill, best.Place);

            bool IsReached(Target at, Target other) =>
                isLane ? Math.Abs(at.Place.Z - other.Place.Z) < Lane : IsWithin(radius, at, other);
        }
    }

    private static Target[] Living(TestBattle game, Camp camp) =>
        [.. game.Soldiers(camp).Where(soldier => !soldier.UnitIsDead()).Select(soldier => new Target(soldier.Position, soldier.Atk * Math.Min(1f, MostHealth / soldier.MaxHp)))];

    private static bool IsWithin(float radius, Target a, Target b) => Vector3.DistanceSquared(a.Place, b.Place) < radius * radius;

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

    private readonly record struct Target(Vector3 Place, float Worth);
}
