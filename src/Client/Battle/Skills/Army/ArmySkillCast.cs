using System.Collections;
using System.Numerics;
using Engine;

namespace GameHost;

/// <summary>
/// A single cast of an army skill, which the camp itself casts rather than a soldier or commander. Keeps the targets that it selected; its
/// routines run on <c>host</c>.
/// </summary>
internal sealed class ArmySkillCast(
    Component host, TemporaryVisualEffectPlayer player, BattlefieldLogic battlefield, BattleSequenceSkillInfo skill, int camp)
{
    /// <summary>
    /// Value of the field <c>_isBehined</c> of a skill or effect unit: its visual effect starts behind the target point, as far away from
    /// it as the commander stands. With other values, the effect starts at the target point.
    /// </summary>
    private const int StartsBehindTarget = 1;

    private readonly List<UnitRef> targets = [];
    private Vector3 goal;

    private BattleSkillsLogic Executor => battlefield.m_skillLogic!;

    /// <summary>
    /// Camp whose soldiers the skill targets: the enemy's, the own one, or both. The target marker is coloured accordingly.
    /// </summary>
    private int TargetCamp => (Nocuity)skill._nocuity switch
    {
        Nocuity.Opposite => CampIds.Other(camp),
        Nocuity.Friendly => camp,
        _ => CampIds.Both,
    };

    /// <summary>
    /// Selects the targets and starts the cast. Returns false, without casting, if the skill is disabled or has no target.
    /// </summary>
    public bool Begin()
    {
        if (!skill._enable || !SelectTargetObject_Auto())
            return false;
        if (skill._effectMode.IsResourceName())
            host.StartRoutine(Show(skill._effectMode, GetGoldPos(skill._isBehined), skill._delay_takehand, skill._sustainTime));
        for (var index = 0; index < skill._battleSkillInfoVec?.Count; index++)
            host.StartRoutine(UseSkill__Base_IE(skill._battleSkillInfoVec[index], index));
        if (skill._shake >= 1f)
            host.StartRoutine(Executor.OnShakeHero(skill._delay_logic + skill._delay_shakeTime, skill._shake, skill._shakeAngle));
        return true;
    }

    /// <summary>
    /// Selects the targets by the skill's location code, and moves the camp's target marker to them. Returns false if there are no targets.
    /// </summary>
    private bool SelectTargetObject_Auto()
    {
        var code = skill._skills_auto_location;
        var isWholeTroop = ArmySkillTargetResolver.FindSupportedRule(code)?.MemberSelection == TroopMemberSelectionMode.WholeTroop;
        foreach (var troop in ArmySkillTargetResolver.SelectTroops(code, camp, battlefield.TroopObjDic))
        {
            var soldiers = ArmySkillTargetResolver.SelectSoldiers(code, troop).ToList();
            if (soldiers.Count == 0)
                continue;
            targets.AddRange(soldiers.Select(unit => new UnitRef(unit)));
            // The marker is moved to a single soldier, or to the middle one of the last selected troop. For a whole troop it is hidden.
            goal = (isWholeTroop ? soldiers[^1] : soldiers[soldiers.Count / 2]).Owner.Position;
        }
        if (targets.Count > 0)
            battlefield.SetGoalInfo(skill.GetRadius(), skill._rect, goal, !isWholeTroop, camp, TargetCamp);
        return targets.Count > 0;
    }

    /// <summary>
    /// Returns the position and rotation at which a visual effect starts: at the target point, or behind it if the parameter is
    /// <see cref="StartsBehindTarget"/>.
    /// </summary>
    private (Vector3 Point, Quaternion Rotation) GetGoldPos(int isBehined)
    {
        if (isBehined != StartsBehindTarget || battlefield.GetHero(camp) is not { } commander)
            return (goal, battlefield.GetGoal(camp)?.Rotation ?? Quaternion.Identity);
        return (goal - commander.Forward * Vector3.Distance(goal, commander.Position), commander.Rotation);
    }

    /// <summary>
    /// Routine that waits for the delays of an effect unit, shows its visual effect and applies it to the targets. Ignores effect units
    /// that would be delivered by a projectile.
    /// </summary>
    private IEnumerator UseSkill__Base_IE(BattleSkillInfo effect, int index)
    {
        if ((Trajectory)effect._trajectory is Trajectory.Bullet or Trajectory.Link or Trajectory.Disperse)
            yield break;
        var aim = GetGoldPos(effect._isBehined);
        yield return Wait.StepsFor(skill._delay_logic + skill.EvenDelayFor(index));
        if (effect._modeName.IsResourceName() && skill.ShowsEffectOf(index))
        {
            var place = effect._sTarget == (int)STarget.Other ? aim : (host.Owner.Position, host.Owner.Rotation);
            host.StartRoutine(Show(effect._modeName, place, effect._sDelay_takeHand, effect._sustainTime, effect._modeResScale));
        }
        yield return Wait.StepsFor(effect._sDelay_takeHand + effect._sDelay_hithand);
        Logic_IE(new SkillEffectContext(SkillCasterRef.OfCamp(camp), effect, aim.Point, index));
    }

    /// <summary>
    /// Applies an effect unit to the selected soldiers, to their troop or to the whole battlefield, depending on its scope. If the scope is
    /// an area, only the selected soldiers are affected.
    /// </summary>
    private void Logic_IE(in SkillEffectContext context)
    {
        var chosen = targets.Select(kept => kept.Unit).OfType<CUnit>();
        switch ((ScopeType)context.Effect.Scope)
        {
            case ScopeType.Single or ScopeType.Part or ScopeType.MultipleSingle or ScopeType.MultiplePart or ScopeType.SelfOffsetPosPart:
                foreach (var unit in chosen.Where(unit => unit.IsAlive()))
                    Executor.Affect(context, unit);
                break;
            case ScopeType.FullField:
                Executor.AffectField(context);
                break;
            case ScopeType.Team when chosen.FirstOrDefault() is { } first:
                Executor.AffectTroop(context, Executor.TroopOf(first));
                break;
        }
    }

    private IEnumerator Show(string name, (Vector3 Point, Quaternion Rotation) place, float delay, float seconds, float scale = 0f)
    {
        yield return Wait.StepsFor(delay);
        if (!battlefield.GetSkip() && player.Play(name, seconds, host.Owner, scale) is { } visual)
            (visual.Position, visual.Rotation) = place;
    }
}
