using System.Collections;
using System.Numerics;
using Engine;

namespace GameHost;

// Delivery: an effect unit becomes due, the delivery method of its trajectory takes it to the target, and there it is applied.
public abstract partial class SoldierBase
{
    /// <summary>Attribute entries that direct hits apply in addition to those of their effect units; null for none.</summary>
    protected virtual List<SattributeData>? ExtraEffects => null;

    /// <summary>
    /// Delivers an effect unit after a delay, and returns the routine that waits. With no delay it is delivered synchronously, and null is
    /// returned.
    /// </summary>
    protected internal Routine? DeliverAfter(float delay, in SkillDeliveryRequest aimed)
    {
        if (delay > 0f)
            return StartRoutine(DeliveringAfter(delay, aimed));
        DeliverNow(aimed);
        return null;
    }

    /// <summary>Passes an effect unit that is due to the delivery method for its trajectory.</summary>
    protected virtual void Deliver(in SkillDeliveryRequest aimed) =>
        Profile.DeliveryMethods[(Trajectory)aimed.Entry._trajectory](this, aimed);

    /// <summary>
    /// Delivers an effect unit as a direct hit, which is the default: shows its visual effect when it leaves the hand, and hits after the
    /// travel time.
    /// </summary>
    protected internal void Hit(in SkillDeliveryRequest aimed)
    {
        var inHand = aimed.Entry._sDelay_takeHand;
        Routine? hit = null;
        if (Profile.HitTiming == HitDelayMode.SingleWait)
            HitAfter(aimed.HitTime, aimed);
        else
            hit = StartRoutine(HittingAfterWindUp(inHand, aimed));
        var course = ShowEntryEffectAfter(inHand, aimed);
        if (Profile.HitTiming != HitDelayMode.SeparateInterruptibleWaits)
            return;
        StopOnInterrupt(hit);
        StopOnInterrupt(course);
    }

    /// <summary>Makes an effect unit hit after a delay, regardless of its trajectory, if its target still exists.</summary>
    protected internal void HitAfter(float delay, in SkillDeliveryRequest aimed)
    {
        if (delay > 0f)
            StartRoutine(Hitting(delay, aimed));
        else
            HitNow(aimed);
    }

    /// <summary>Selects the targets of an effect unit and queues its hits on them immediately.</summary>
    protected internal void Apply(BattleSkillInfo effect, CUnit? target, Vector3 point, int index = 0) =>
        Executor.Skill_Logic_IE(target, point, effect, this, index);

    /// <summary>Applies the effect unit of a passive result, if any, to the unit itself.</summary>
    protected internal void CastPassive(PassiveResults result)
    {
        if (result._uidExtData is { } effect)
            Apply(effect, this, Position);
    }

    /// <summary>
    /// Applies the effect unit of a passive result to a target after a delay, at the position that the target has then. Does nothing if the
    /// target no longer exists.
    /// </summary>
    protected internal void CastPassiveAfter(float delay, PassiveResults result, CUnit target, bool showsCourse = false)
    {
        if (result._uidExtData is { } effect)
            StartRoutine(CastingPassive(delay, effect, target, showsCourse));
    }

    /// <summary>
    /// Casts all follow-up units of one type that a skill has. The n-th follow-up of each effect unit is delayed by n skill intervals.
    /// </summary>
    protected internal void CastFollowUps(BattleSequenceSkillInfo? skill, UidExtType type, CUnit? target, Vector3 point)
    {
        foreach (var (followUp, index) in new SkillFollowUpEnumerator(skill))
        {
            if (followUp._uidExtType == (int)type)
                CastFollowUp(skill!, new SkillDeliveryRequest(followUp, target, point, index));
        }
    }

    /// <summary>
    /// Casts the follow-up units of one type of the skill with this id on the target, if the unit lives and knows the skill.
    /// </summary>
    protected void CastFollowUpsOn(int sid, UidExtType type, CUnit? target)
    {
        if (target is not null && !UnitIsDead())
            CastFollowUps(Book.GetSkillsMapContainsKey(sid), type, target, target.Position);
    }

    protected internal void CastFollowUp(BattleSequenceSkillInfo skill, in SkillDeliveryRequest followUp) =>
        DeliverAfter(skill._intervalTime * followUp.Index, followUp with { ShowsEffect = followUp.Index == 0 });

    /// <summary>
    /// Shows the visual effect of an effect unit after a delay. Returns null if profile or effect unit disable it, or the battle is being
    /// skipped.
    /// </summary>
    protected internal Routine? ShowEntryEffectAfter(float delay, in SkillDeliveryRequest aimed) =>
        Profile.ShowsEntryEffects && aimed.ShowsEffect && !m_skipStatus && aimed.Entry._modeName.IsResourceName()
            ? StartRoutine(ShowingEntryEffect(delay, aimed))
            : null;

    /// <summary>Shows the visual effect of an effect unit now, if it has one and the battle is not being skipped.</summary>
    protected internal void ShowEntryEffect(BattleSkillInfo effect, CUnit? target, Vector3 point)
    {
        if (!m_skipStatus && effect._modeName.IsResourceName())
            PlaySkill_TakeHand_Course(target, point, (STarget)effect._sTarget, effect._modeName, effect, 0f);
    }

    private void DeliverNow(in SkillDeliveryRequest aimed)
    {
        if (UnitIsDead())
        {
            EndAction();
            if (!Profile.HitsSurviveDeath)
                return;
        }
        if (aimed.Target.Unit is not null || !aimed.Entry.IsForOneTarget)
            Deliver(aimed);
    }

    private void HitNow(in SkillDeliveryRequest aimed)
    {
        if (aimed.Target.Unit is not { } target || (Profile.NeedsLivingTarget && target.UnitIsDead()))
            return;
        Executor.Skill_Logic_IE(target, aimed.Point, aimed.Entry, this, aimed.Index, ExtraEffects);
    }

    private IEnumerator DeliveringAfter(float delay, SkillDeliveryRequest aimed)
    {
        yield return Wait.StepsFor(delay);
        DeliverNow(aimed);
    }

    private IEnumerator HittingAfterWindUp(float delay, SkillDeliveryRequest aimed)
    {
        yield return Wait.StepsFor(delay);
        HitAfter(aimed.Entry._sDelay_hithand, aimed);
    }

    private IEnumerator Hitting(float delay, SkillDeliveryRequest aimed)
    {
        yield return Wait.StepsFor(delay);
        HitNow(aimed);
    }

    private IEnumerator CastingPassive(float delay, BattleSkillInfo effect, UnitRef aimedAt, bool showsCourse)
    {
        yield return Wait.StepsFor(delay);
        if (aimedAt.Unit is not { } target)
            yield break;
        Apply(effect, target, target.Position);
        if (showsCourse)
            ShowEntryEffect(effect, target, target.Position);
    }

    private IEnumerator ShowingEntryEffect(float delay, SkillDeliveryRequest aimed)
    {
        yield return Wait.StepsFor(delay);
        ShowEntryEffect(aimed.Entry, aimed.Target.Unit, aimed.Point);
    }
}
