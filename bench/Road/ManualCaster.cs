using System.Numerics;
using Engine;
using GameHost;

namespace Bench;

/// <summary>Casts the hero's skill and those of the weapons as a <see cref="ManualCastingSkill"/> does.</summary>
/// <param name="chance">Not the battle's, which draws the same lots as without a hand.</param>
internal sealed class ManualCaster(TestBattle game, ManualCastingSkill hand, Random chance)
{
    /// <summary>The shrewd wait until a skill reaches this share of an army.</summary>
    private const float MinArmyFraction = 0.04f;

    /// <summary>With less than this share of its health a wave falls by itself.</summary>
    private const float DefeatedFraction = 0.15f;

    /// <summary>The skills count no more of a giant's health.</summary>
    private const float MaxCountedHealth = 40_000f;

    /// <summary>So many milliseconds a weapon waits for the one that belongs to it.</summary>
    private const int ComboWaitMilliseconds = 5000;

    /// <summary>Those who strike from afar do so all the time, and nobody reaches them.</summary>
    private const float ShooterValue = 2f;

    private const float Lane = 2f;

    private (int Skill, Vector3 Place)? chosen;
    private float nextAction;

    private CHero Commander => game.Logic.GetHeroScript(CampIds.Self)!;

    /// <summary>Called again and again while the battle runs.</summary>
    public void Act()
    {
        if (!game.Logic.IsFighting || Time.Now < nextAction)
            return;
        if (chosen is { } aim)
        {
            var (z, x) = MathF.SinCos(RandomBetween(0f, MathF.Tau));
            Cast(aim.Skill, aim.Place + hand.Miss * new Vector3(x, 0f, z));
            (chosen, nextAction) = (null, Time.Now + RandomBetween(hand.Pause, hand.LongestPause) - hand.Delay);
        }
        else if (ChooseCast() is { } choice)
            (chosen, nextAction) = (choice, Time.Now + hand.Delay);
    }

    private float RandomBetween(float min, float max) => min + (max - min) * chance.NextSingle();

    private (int Skill, Vector3 Place)? ChooseCast()
    {
        if (hand.IsShrewd && SavesForNextWave())
            return null;
        var ready = Commander.MainSkillTree.Where(Commander.IsReady);
        // A combo falls where its last weapon does, so that is not the one which crosses the whole field.
        if (hand.IsShrewd)
            ready = ready.Where(skill => !IsReservedForCombo(skill)).OrderByDescending(MakesCombo).ThenByDescending(IsLane);
        foreach (var skill in ready)
            if (FindTargetPoint(skill) is { } position)
                return (skill, position);
        return null;
    }

    private bool IsLane(int skill) => Commander.GetSkillInfo_Rect_Seq(skill) != 0;

    private bool MakesCombo(int weapon) =>
        Partners(weapon).Any(other => Commander.SequenceSkillsDic.Values.Any(uses => uses.Exists(use => use._sid == other)));

    private bool IsReservedForCombo(int weapon) =>
        Partners(weapon).Any(other => Commander.Get_Hero_CD_Time_Cur(other) is > 0 and < ComboWaitMilliseconds);

    private IEnumerable<int> Partners(int weapon) =>
        Commander.SequenceSkillsConditionDic.Values.SelectMany(ways => ways).Where(way => way.Skills.Contains(weapon))
            .SelectMany(way => way.Skills).Where(other => other != weapon);

    /// <summary>With a goal of its own, as the player's finger has one: the hero's skill would move the camp's marker.</summary>
    private void Cast(int skill, Vector3 position)
    {
        var goal = new SceneObject("Aim") { Position = position };
        if (SkillFamilies.Of(skill) == SkillFamily.God)
            Commander.UseGodSkill_Hero(skill, goal);
        else
            Commander.UseSkill_Hero(skill, goal);
        Game.Current.Objects.Destroy(goal);
    }

    private Target LookAt(CUnit soldier, Camp camp)
    {
        if (!hand.IsShrewd)
            return new Target(soldier.Position, 1f, camp == Camp.Self && soldier.CurHp == soldier.MaxHp ? 0f : 1f);
        var strength = soldier.Atk * Math.Min(1f, MaxCountedHealth / soldier.MaxHp);
        var worth = camp == Camp.Self ? 1f - soldier.CurHp / (float)soldier.MaxHp
            : (WarriorType)soldier.m_uType == WarriorType.Long_Distance_Warrior ? ShooterValue : 1f;
        return new Target(soldier.Position, strength, strength * worth);
    }

    private bool SavesForNextWave() => game.Director.GetCurBattleIndex() < game.Director.GetMaxBattleCount()
        && Living(Camp.Enemy).Sum(soldier => (float)soldier.CurHp) < DefeatedFraction * game.Director.TroopOpTotalHp;

    private IEnumerable<CUnit> Living(Camp camp) => game.Soldiers(camp).Where(soldier => !soldier.UnitIsDead());

    /// <summary>Null when no place is worth the cast.</summary>
    private Vector3? FindTargetPoint(int skill)
    {
        var camp = Commander.GetSkillInfo_Nocuity(skill) == CampIds.Self ? Camp.Self : Camp.Enemy;
        var targets = Living(camp).Select(soldier => LookAt(soldier, camp)).ToArray();
        var (radius, isLane, min) = (Commander.GetSkillInfo_Radius_Seq(skill), IsLane(skill), hand.IsShrewd ? MinArmyFraction : 0f);
        var best = targets.Select(at => (at.Place, Worth: targets.Where(other => IsReached(at, other)).Sum(target => target.Worth)))
            .DefaultIfEmpty().MaxBy(choice => choice.Worth);
        return best.Worth > 0f && best.Worth >= min * targets.Sum(target => target.Strength) ? best.Place : null;

        bool IsReached(Target at, Target other) =>
            isLane ? Math.Abs(at.Place.Z - other.Place.Z) < Lane : Vector3.DistanceSquared(at.Place, other.Place) < radius * radius;
    }

    /// <param name="Worth">A friend is worth a cast for what he has lost.</param>
    private readonly record struct Target(Vector3 Place, float Strength, float Worth);
}
