using System.Collections;
using System.Numerics;
using Engine;

namespace GameHost;

/// <summary>One cast of a camp's own skill. It keeps its targets, and lives as long as its routines on the host do.</summary>
internal sealed class ArmySkillCast(
    Component host, TimedEffects effects, BattlefieldLogic battlefield, BattleSequenceSkillInfo skill, int camp)
{
    /// <summary>Aimed from behind the goal, as far as the commander stands from it.</summary>
    private const int AimFromBehind = 1;

    private readonly List<UnitRef> selectObj = [];
    private Vector3 goal;

    private BattleSkillsLogic Executor => battlefield.m_skillLogic!;

    /// <summary>Decides the colour of the marker.</summary>
    private int TargetCamp => (Nocuity)skill._nocuity switch
    {
        Nocuity.Opposite => CampIds.Other(camp),
        Nocuity.Friendly => camp,
        _ => CampIds.Both,
    };

    /// <summary>False when there is nobody to cast it at.</summary>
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

    /// <summary>The camp's marker goes to the soldier, to the middle of the last troop of a race, or unseen to a troop's end.</summary>
    private bool SelectTargetObject_Auto()
    {
        var code = skill._skills_auto_location;
        var isWholeTroop = ArmySkillTargeting.RuleOf(code)?.Pick == TroopMemberChoice.WholeTroop;
        foreach (var troop in ArmySkillTargeting.TroopsMeant(code, camp, battlefield.TroopObjDic))
        {
            var soldiers = ArmySkillTargeting.SoldiersMeant(code, troop).ToList();
            if (soldiers.Count == 0)
                continue;
            selectObj.AddRange(soldiers.Select(unit => new UnitRef(unit)));
            goal = (isWholeTroop ? soldiers[^1] : soldiers[soldiers.Count / 2]).Owner.Position;
        }
        if (selectObj.Count > 0)
            battlefield.SetGoalInfo(skill.GetRadius(), skill._rect, goal, !isWholeTroop, camp, TargetCamp);
        return selectObj.Count > 0;
    }

    private (Vector3 Point, Quaternion Rotation) GetGoldPos(int isBehined)
    {
        if (isBehined != AimFromBehind || battlefield.GetHero(camp) is not { } commander)
            return (goal, battlefield.GetGoal(camp)?.Rotation ?? Quaternion.Identity);
        return (goal - commander.Forward * Vector3.Distance(goal, commander.Position), commander.Rotation);
    }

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
        Logic_IE(new EffectDelivery(Caster.OfCamp(camp), effect, aim.Point, index));
    }

    /// <summary>Areas are not looked at: what has a place strikes those who were chosen.</summary>
    private void Logic_IE(in EffectDelivery delivery)
    {
        var chosen = selectObj.Select(kept => kept.Unit).OfType<CUnit>();
        switch ((ScopeType)delivery.Effect.Scope)
        {
            case ScopeType.Single or ScopeType.Part or ScopeType.MultipleSingle or ScopeType.MultiplePart or ScopeType.SelfOffsetPosPart:
                foreach (var unit in chosen.Where(unit => unit.IsAlive()))
                    Executor.Affect(delivery, unit);
                break;
            case ScopeType.FullField:
                Executor.AffectField(delivery);
                break;
            case ScopeType.Team when chosen.FirstOrDefault() is { } first:
                Executor.AffectTroop(delivery, Executor.TroopOf(first));
                break;
        }
    }

    private IEnumerator Show(string name, (Vector3 Point, Quaternion Rotation) place, float delay, float seconds, float scale = 0f)
    {
        yield return Wait.StepsFor(delay);
        if (!battlefield.GetSkip() && effects.Play(name, seconds, host.Owner, scale) is { } visual)
            (visual.Position, visual.Rotation) = place;
    }
}
