using System.Numerics;
using Engine;
using GameHost;

namespace Bench;

/// <summary>
/// Casts the hero's skill and those of the weapons as a good player does: one after the other, where they reach the most, weapons that
/// belong together at once, and none on the last of a wave when another one comes.
/// </summary>
internal sealed class SteadyHand(TestBattle game)
{
    /// <summary>From the button to the field and back.</summary>
    private const float SecondsPerCast = 1f;

    /// <summary>He waits until a skill reaches this share of an army.</summary>
    private const float Worthwhile = 0.04f;

    /// <summary>With less than this share of its health a wave falls by itself.</summary>
    private const float Beaten = 0.15f;

    /// <summary>The skills count no more of a giant's health.</summary>
    private const float MostHealth = 40_000f;

    /// <summary>So many milliseconds a weapon waits for the one that belongs to it.</summary>
    private const int Patience = 5000;

    /// <summary>Those who strike from afar do so all the time, and nobody reaches them.</summary>
    private const float WorthOfShooters = 2f;

    private const float Lane = 2f;

    private float nextCast;

    public void CastWhatIsReady()
    {
        if (!game.Logic.IsFighting || Time.Now < nextCast || SavesForNextWave())
            return;
        var commander = game.Logic.GetHeroScript(Camps.Self)!;
        // A combo falls where its last weapon does, so that is not the one which crosses the whole field.
        var ready = commander.MainSkillTree.Where(commander.IsReady).Where(skill => !IsKept(commander, skill))
            .OrderByDescending(skill => MakesCombo(commander, skill)).ThenByDescending(skill => IsLane(commander, skill));
        foreach (var skill in ready)
        {
            if (FindPlace(commander, skill) is not { } place)
                continue;
            Cast(commander, skill, place);
            nextCast = Time.Now + SecondsPerCast;
            return;
        }
    }

    private static bool IsLane(CHero commander, int skill) => commander.GetSkillInfo_Rect_Seq(skill) != 0;

    private static bool MakesCombo(CHero commander, int weapon) =>
        Partners(commander, weapon).Any(other => commander.SequenceSkillsDic.Values.Any(uses => uses.Exists(use => use._sid == other)));

    private static bool IsKept(CHero commander, int weapon) =>
        Partners(commander, weapon).Any(other => commander.Get_Hero_CD_Time_Cur(other) is > 0 and < Patience);

    private static IEnumerable<int> Partners(CHero commander, int weapon) =>
        commander.SequenceSkillsConditionDic.Values.SelectMany(ways => ways).Where(way => way.Skills.Contains(weapon))
            .SelectMany(way => way.Skills).Where(other => other != weapon);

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

    private static Target LookAt(CUnit soldier, Camp camp)
    {
        var strength = soldier.Atk * Math.Min(1f, MostHealth / soldier.MaxHp);
        var worth = camp == Camp.Self ? 1f - soldier.CurHp / (float)soldier.MaxHp
            : (WarriorType)soldier.m_uType == WarriorType.Long_Distance_Warrior ? WorthOfShooters : 1f;
        return new Target(soldier.Position, strength, strength * worth);
    }

    private bool SavesForNextWave() => game.Director.GetCurBattleIndex() < game.Director.GetMaxBattleCount()
        && Living(Camp.Enemy).Sum(soldier => (float)soldier.CurHp) < Beaten * game.Director.TroopOpTotalHp;

    private IEnumerable<CUnit> Living(Camp camp) => game.Soldiers(camp).Where(soldier => !soldier.UnitIsDead());

    /// <summary>Null when no place is worth the cast.</summary>
    private Vector3? FindPlace(CHero commander, int skill)
    {
        var camp = commander.GetSkillInfo_Nocuity(skill) == Camps.Self ? Camp.Self : Camp.Enemy;
        var targets = Living(camp).Select(soldier => LookAt(soldier, camp)).ToArray();
        var (radius, isLane) = (commander.GetSkillInfo_Radius_Seq(skill), IsLane(commander, skill));
        var best = targets.Select(at => (at.Place, Worth: targets.Where(other => IsReached(at, other)).Sum(target => target.Worth)))
            .DefaultIfEmpty().MaxBy(choice => choice.Worth);
        return best.Worth > 0f && best.Worth >= Worthwhile * targets.Sum(target => target.Strength) ? best.Place : null;

        bool IsReached(Target at, Target other) =>
            isLane ? Math.Abs(at.Place.Z - other.Place.Z) < Lane : Vector3.DistanceSquared(at.Place, other.Place) < radius * radius;
    }

    /// <param name="Worth">A friend is worth a cast for what he has lost.</param>
    private readonly record struct Target(Vector3 Place, float Strength, float Worth);
}
