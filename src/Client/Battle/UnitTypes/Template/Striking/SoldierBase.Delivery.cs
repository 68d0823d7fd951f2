using System.Collections;
using System.Numerics;
using Engine;

namespace GameHost;

// Delivery: an effect unit becomes due, the delivery method of its trajectory takes it to the target, and there it is applied.
public abstract partial class SoldierBase
{
    /// <summary>Status effects that the unit's direct hits apply in addition to those of the effect unit; null for none.</summary>
    protected virtual List<SattributeData>? ExtraEffects => null;

    /// <summary>
    /// Delivers an effect unit after a delay; if the caster has died by then, only if its profile allows
    /// that. Returns the routine that waits; with no delay, delivers synchronously and returns null.
    /// </summary>
    protected internal Routine? DeliverAfter(float delay, in SkillDeliveryRequest request)
    {
        if (delay > 0f)
            return StartRoutine(DeliveringAfter(delay, request));
        DeliverNow(request);
        return null;
    }

    /// <summary>Takes an effect unit to its target, by the delivery method that the profile gives for its trajectory.</summary>
    protected virtual void Deliver(in SkillDeliveryRequest request) =>
        Profile.DeliveryMethods[(Trajectory)request.Effect._trajectory](this, request);

    /// <summary>
    /// Delivers an effect unit as a direct hit, which is the default: shows its visual effect when it leaves the hand, and hits after the
    /// travel time.
    /// </summary>
    protected internal void Hit(in SkillDeliveryRequest request)
    {
        var inHand = request.Effect._sDelay_takeHand;
        Routine? hit = null;
        if (Profile.HitDelayScheduling == HitDelaySchedulingMode.SingleWait)
            HitAfter(request.HitTime, request);
        else
            hit = StartRoutine(HittingAfterWindUp(inHand, request));
        var visualEffect = ShowVisualEffectAfter(inHand, request);
        if (Profile.HitDelayScheduling != HitDelaySchedulingMode.SeparateInterruptibleWaits)
            return;
        StopOnInterrupt(hit);
        StopOnInterrupt(visualEffect);
    }

    /// <summary>
    /// Applies an effect unit to its target after a delay, regardless of its trajectory. Does nothing
    /// if the target no longer exists, or if it is dead and the profile requires a living one.
    /// </summary>
    protected internal void HitAfter(float delay, in SkillDeliveryRequest request)
    {
        if (delay > 0f)
            StartRoutine(Hitting(delay, request));
        else
            HitNow(request);
    }

    /// <summary>Applies an effect unit immediately: selects the units that it affects, and queues a hit on each of them.</summary>
    protected internal void Apply(BattleSkillInfo effect, CUnit? target, Vector3 point, int index = 0) =>
        Executor.Skill_Logic_IE(target, point, effect, this, index);

    /// <summary>
    /// Applies the effect unit of a passive result, if any, to a unit in response to the running hit. Returns false, and does nothing, if
    /// the passive has caused that hit itself.
    /// </summary>
    protected internal bool CastPassiveInResponse(PassiveResults result, CUnit target, float delay = 0f)
    {
        if (result._uidExtData is not { } effect)
            return true;
        if (FollowUpChain.Extend(effect, this) is not { } chain)
            return false;
        using var cause = new RoutineContext(chain);
        if (delay > 0f)
            CastPassiveAfter(delay, result, target);
        else
            Apply(effect, target, target.Position);
        return true;
    }

    /// <summary>
    /// Applies the effect unit of a passive result, if any, to the unit itself. Passives that can respond to any number of hits must use
    /// <see cref="CastPassiveInResponse"/> instead.
    /// </summary>
    protected internal void CastPassive(PassiveResults result)
    {
        if (result._uidExtData is { } effect)
            Apply(effect, this, Position);
    }

    /// <summary>
    /// Applies the effect unit of a passive result to a target after a delay, at the position that the target has then. Does nothing if the
    /// target no longer exists.
    /// </summary>
    protected internal void CastPassiveAfter(float delay, PassiveResults result, CUnit target, bool showsVisualEffect = false)
    {
        if (result._uidExtData is { } effect)
            StartRoutine(CastingPassive(delay, effect, target, showsVisualEffect));
    }

    /// <summary>
    /// Delivers all follow-up effect units of one type that a skill has. The n-th follow-up of each effect unit is delayed by n skill
    /// intervals, counted from 0.
    /// </summary>
    protected internal void CastFollowUps(BattleSequenceSkillInfo? skill, UidExtType type, CUnit? target, Vector3 point)
    {
        foreach (var (followUp, index) in new FollowUpEffectEnumerator(skill))
        {
            if (followUp._uidExtType != (int)type || FollowUpChain.Extend(followUp, this) is not { } chain)
                continue;
            using var cause = new RoutineContext(chain);
            CastFollowUp(skill!, new SkillDeliveryRequest(followUp, target, point, index));
        }
    }

    /// <summary>
    /// Delivers the follow-up effect units of one type that a skill has to the target. Does nothing if this unit is dead or does not know
    /// the skill.
    /// </summary>
    /// <param name="sid">Id of the skill.</param>
    protected void CastFollowUpsOn(int sid, UidExtType type, CUnit? target)
    {
        if (target is not null && !UnitIsDead())
            CastFollowUps(Book.GetSkillsMapContainsKey(sid), type, target, target.Position);
    }

    protected internal void CastFollowUp(BattleSequenceSkillInfo skill, in SkillDeliveryRequest followUp) =>
        DeliverAfter(skill._intervalTime * followUp.Index, followUp with { ShowsEffect = followUp.Index == 0 });

    /// <summary>
    /// Shows the visual effect of an effect unit after a delay, and returns the routine that waits. Returns null if nothing will be shown:
    /// the profile or the request disables it, the effect unit has none, or the battle is being skipped.
    /// </summary>
    protected internal Routine? ShowVisualEffectAfter(float delay, in SkillDeliveryRequest request) =>
        Profile.ShowsVisualEffects && request.ShowsEffect && !m_skipStatus && request.Effect._modeName.IsResourceName()
            ? StartRoutine(ShowingVisualEffect(delay, request))
            : null;

    /// <summary>Shows the visual effect of an effect unit now, if it has one and the battle is not being skipped.</summary>
    protected internal void ShowVisualEffect(BattleSkillInfo effect, CUnit? target, Vector3 point)
    {
        if (!m_skipStatus && effect._modeName.IsResourceName())
            PlaySkill_TakeHand_Course(target, point, (STarget)effect._sTarget, effect._modeName, effect, 0f);
    }

    private void DeliverNow(in SkillDeliveryRequest request)
    {
        if (UnitIsDead())
        {
            EndAction();
            if (!Profile.HitsSurviveDeath)
                return;
        }
        if (request.Target.Unit is not null || !request.Effect.IsForOneTarget)
            Deliver(request);
    }

    private void HitNow(in SkillDeliveryRequest request)
    {
        if (request.Target.Unit is not { } target || (Profile.HitsNeedLivingTarget && target.UnitIsDead()))
            return;
        Executor.Skill_Logic_IE(target, request.Point, request.Effect, this, request.Index, ExtraEffects);
    }

    private IEnumerator DeliveringAfter(float delay, SkillDeliveryRequest request)
    {
        yield return Wait.StepsFor(delay);
        DeliverNow(request);
    }

    private IEnumerator HittingAfterWindUp(float delay, SkillDeliveryRequest request)
    {
        yield return Wait.StepsFor(delay);
        HitAfter(request.Effect._sDelay_hithand, request);
    }

    private IEnumerator Hitting(float delay, SkillDeliveryRequest request)
    {
        yield return Wait.StepsFor(delay);
        HitNow(request);
    }

    private IEnumerator CastingPassive(float delay, BattleSkillInfo effect, UnitRef aimedAt, bool showsVisualEffect)
    {
        yield return Wait.StepsFor(delay);
        if (aimedAt.Unit is not { } target)
            yield break;
        Apply(effect, target, target.Position);
        if (showsVisualEffect)
            ShowVisualEffect(effect, target, target.Position);
    }

    private IEnumerator ShowingVisualEffect(float delay, SkillDeliveryRequest request)
    {
        yield return Wait.StepsFor(delay);
        ShowVisualEffect(request.Effect, request.Target.Unit, request.Point);
    }
}
