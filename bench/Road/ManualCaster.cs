using System.Numerics;
using Engine;
using GameHost;

namespace Bench;

/// <summary>Casts the skills of the hero and the weapons like a human player of the given <see cref="ManualCastingSkill"/>.</summary>
/// <param name="random">Separate from the battle's random numbers, which must stay the same as without manual casting.</param>
internal sealed class ManualCaster(TestBattle game, ManualCastingSkill castingSkill, Random random)
{
    /// <summary>Smallest fraction of an army that a tactical player's skill must hit.</summary>
    private const float MinArmyFraction = 0.04f;

    /// <summary>
    /// A tactical player saves his skills for the next wave once the current one has less than this fraction of its health left.
    /// </summary>
    private const float DefeatedFraction = 0.15f;

    /// <summary>Soldiers with more health than this count less, since a skill takes only a small part of it.</summary>
    private const float MaxCountedHealth = 40_000f;

    /// <summary>How long a weapon waits for its combo partner.</summary>
    private const int ComboWaitMilliseconds = 5000;

    /// <summary>Value of a ranged enemy against 1 for others: it attacks all the time, and soldiers hardly reach it.</summary>
    private const float ShooterValue = 2f;

    private const float Lane = 2f;

    private (int Skill, Vector3 Position)? chosen;
    private float nextAction;

    private CHero Commander => game.Logic.GetHeroScript(CampIds.Self)!;

    /// <summary>Casts a skill if one is due. Must be called every frame while the battle runs.</summary>
    public void Act()
    {
        if (!game.Logic.IsFighting || Time.Now < nextAction)
            return;
        if (chosen is { } aim)
        {
            var (z, x) = MathF.SinCos(RandomBetween(0f, MathF.Tau));
            Cast(aim.Skill, aim.Position + castingSkill.AimError * new Vector3(x, 0f, z));
            (chosen, nextAction) = (null, Time.Now + RandomBetween(castingSkill.Pause, castingSkill.MaxPause) - castingSkill.Delay);
        }
        else if (ChooseCast() is { } choice)
            (chosen, nextAction) = (choice, Time.Now + castingSkill.Delay);
    }

    private float RandomBetween(float min, float max) => min + (max - min) * random.NextSingle();

    private (int Skill, Vector3 Position)? ChooseCast()
    {
        if (castingSkill.IsTactical && SavesForNextWave())
            return null;
        var ready = Commander.MainSkillTree.Where(Commander.IsReady);
        // A combo hits where its last weapon does, so weapons that hit a whole lane are cast first.
        if (castingSkill.IsTactical)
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
        Commander.SequenceSkillsConditionDic.Values.SelectMany(combos => combos).Where(combo => combo.Skills.Contains(weapon))
            .SelectMany(combo => combo.Skills).Where(other => other != weapon);

    /// <summary>
    /// Casts a skill at a position. Passes a target object, as the player's touch does. Without it, the hero's skill would move the camp's
    /// shared marker.
    /// </summary>
    private void Cast(int skill, Vector3 position)
    {
        var goal = new SceneObject("Aim") { Position = position };
        if (SkillSourceKindLookup.Of(skill) == SkillSourceKind.God)
            Commander.UseGodSkill_Hero(skill, goal);
        else
            Commander.UseSkill_Hero(skill, goal);
        Game.Current.Objects.Destroy(goal);
    }

    private Target CreateTarget(CUnit soldier, Camp camp)
    {
        if (!castingSkill.IsTactical)
            return new Target(soldier.Position, 1f, camp == Camp.Self && soldier.CurHp == soldier.MaxHp ? 0f : 1f);
        var strength = soldier.Atk * Math.Min(1f, MaxCountedHealth / soldier.MaxHp);
        var worth = camp == Camp.Self ? 1f - soldier.CurHp / (float)soldier.MaxHp
            : (WarriorType)soldier.m_uType == WarriorType.Long_Distance_Warrior ? ShooterValue : 1f;
        return new Target(soldier.Position, strength, strength * worth);
    }

    private bool SavesForNextWave() => game.Director.GetCurBattleIndex() < game.Director.GetMaxBattleCount()
        && Living(Camp.Enemy).Sum(soldier => (float)soldier.CurHp) < DefeatedFraction * game.Director.TroopOpTotalHp;

    private IEnumerable<CUnit> Living(Camp camp) => game.Soldiers(camp).Where(soldier => !soldier.UnitIsDead());

    /// <summary>The position at which a skill hits the most valuable soldiers; null if none is worth the cast.</summary>
    private Vector3? FindTargetPoint(int skill)
    {
        var camp = Commander.GetSkillInfo_Nocuity(skill) == CampIds.Self ? Camp.Self : Camp.Enemy;
        var targets = Living(camp).Select(soldier => CreateTarget(soldier, camp)).ToArray();
        var radius = Commander.GetSkillInfo_Radius_Seq(skill);
        var isLane = IsLane(skill);
        var min = castingSkill.IsTactical ? MinArmyFraction : 0f;
        var best = targets.Select(at => (at.Position, Worth: targets.Where(other => IsReached(at, other)).Sum(target => target.Worth)))
            .DefaultIfEmpty().MaxBy(choice => choice.Worth);
        return best.Worth > 0f && best.Worth >= min * targets.Sum(target => target.Strength) ? best.Position : null;

        bool IsReached(Target at, Target other) => isLane
            ? Math.Abs(at.Position.Z - other.Position.Z) < Lane
            : Vector3.DistanceSquared(at.Position, other.Position) < radius * radius;
    }

    /// <param name="Worth">Value of hitting this soldier. For friends it is the health that they have lost.</param>
    private readonly record struct Target(Vector3 Position, float Strength, float Worth);
}
