/*
 * Turns an effect unit into timed routines that apply its logic and play its visual. Launch starts
 * UseSkill__Base_IE, which waits, checks the target and branches by trajectory: a chain, several
 * targets, or a single Logic_IE. Logic_IE waits for the effect's own delays and then hands over to
 * the skill executor or the commander. The visual runs beside the logic, and PendingVisualEffects
 * in the shared summonState counts the visuals still running.
 */
using System.Collections;
using System.Numerics;
using Engine;

namespace GameHost;

/// <summary>Delivers the skill object's effect units: through the skill executor for a soldier, otherwise through the commander.</summary>
public sealed partial class CSummon
{
    private readonly record struct Part(BattleSkillInfo Effect, UnitRef Target, Vector3 Position, int Index = 0);

    /// <summary>Casts the object's own effect unit at its position.</summary>
    private void Summon_UseSkill_Unit(float delay, bool showsEffect)
    {
        if (summonState.Effect is not { } effect)
            return;
        summonState.HasCast = true;
        // The growth is added before the launch, so even the first cast has it: radius 3 with
        // growth 1 is cast with radius 4.
        effect.SetRadius(effect.GetRadius() + summonState.RadiusGrowth);
        Launch(new Part(effect, summonState.Target, Owner.Position), delay, showsEffect);
    }

    private void Launch(Part part, float delay, bool showsEffect) => StartRoutine(UseSkill__Base_IE(part, delay, showsEffect));

    private IEnumerator UseSkill__Base_IE(Part part, float delay, bool showsEffect)
    {
        yield return Wait.StepsFor(delay);
        var effect = part.Effect;
        // Checked after the wait, so that the target reference counts as it is at the moment of
        // casting. Other scopes can go on without a target.
        if ((ScopeType)effect.Scope is ScopeType.Single or ScopeType.MultipleSingle && part.Target.Unit is null)
            yield break;
        switch ((Trajectory)effect._trajectory)
        {
            // A chain draws its own links between soldiers, so the visual below is left out.
            case Trajectory.Link:
                StartRoutine(LinkSkill_IE(part.Target.Unit, effect));
                yield break;
            case Trajectory.Bullet or Trajectory.Disperse or Trajectory.MultipleBullet:
                yield break;
            case Trajectory.MultipleTarget:
                Multiple_Target_Skill(part);
                break;
            default:
                StartRoutine(Logic_IE(part));
                break;
        }
        if (!showsEffect || !effect._modeName.IsResourceName())
            yield break;
        // The logic, already started, waits for both delays, the visual only for the first. With
        // 0.3 and 0.2, the visual starts after about 0.3 and the hit follows at about 0.5.
        yield return Wait.StepsFor(effect._sDelay_takeHand);
        if (KeepAliveForEffect(effect._modeName, effect._sustainTime))
            player.Play(effect._modeName, effect._sustainTime, Owner, effect._modeResScale);
    }

    private IEnumerator Logic_IE(Part part)
    {
        var effect = part.Effect;
        yield return Wait.StepsFor(effect._sDelay_takeHand + effect._sDelay_hithand);
        if (summonState.OffsetAngle != 0f)
            effect._offsetAngle = summonState.OffsetAngle;
        // Without a target id, even a soldier's object takes the second branch, and does nothing
        // if there is no commander. The commander casts from the object's current position and
        // ignores the position and index of the part.
        if (summonState.Parent is { } parent && part.Target.Uid != 0)
            summonState.Skills.Skill_Logic_IE(part.Target.Unit, part.Position, effect, parent, part.Index);
        else if (summonState.Hero is { IsDestroyed: false } hero)
            hero.Logic_IE(hero, Owner.Position, hero.Owner.Rotation, iHit: false, effect, 0);
    }

    private void Multiple_Target_Skill(Part part)
    {
        var (effect, left) = (part.Effect, (int)part.Effect.MultipleCount);
        var (camp, troop) = ((Nocuity)effect._nocuity, (Impacts)effect._impacts) switch
        {
            (Nocuity.Opposite, Impacts.Harm) => (CampIds.Other(summonState.Camp), 0u),
            (Nocuity.Friendly or Nocuity.Self, Impacts.Assist) => (summonState.Camp, 0u),
            (Nocuity.Team, Impacts.Assist) => (summonState.Camp, summonState.Parent?.tID ?? 0u),
            _ => (CampIds.Both, 0u),
        };
        // The collection returned is the shared dictionary, which the next search clears, hence
        // the snapshot. Only living soldiers use up the count: with a count of 2 and A dead, B and
        // C are hit and D is not.
        foreach (var unit in CollectionSnapshot.Create(CollectSpaceUnit(effect.GetRadius(), effect._rect, camp, troop).Values))
            if (!unit.UnitIsDead() && left-- > 0)
                StartRoutine(Logic_IE(part with { Target = unit }));
    }

    /// <summary>Keeps the object alive for the duration of an effect. Returns whether the effect is to be shown.</summary>
    private bool KeepAliveForEffect(string? effectName, float seconds)
    {
        if (!effectName.IsResourceName())
            return false;
        // Started before the visibility check, so a skipped or inactive object is held for just as
        // long although nothing is drawn.
        StartRoutine(KeepingAlive(seconds));
        return !summonState.IsSkipped && isActive;
    }

    private IEnumerator KeepingAlive(float seconds)
    {
        // A counter lets visuals overlap: with durations of 2 and 5 seconds it goes from 2 to 1,
        // and reaches 0 only when the longer one ends.
        summonState.PendingVisualEffects++;
        yield return Wait.Seconds(seconds);
        summonState.PendingVisualEffects--;
    }
}
