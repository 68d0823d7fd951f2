using System.Collections;
using System.Numerics;
using Engine;

namespace GameHost;

// The way of one entry: it falls due, the carrier of its trajectory takes it to the target, and there it is applied.
public abstract partial class UnitType
{
    /// <summary>Attribute effects that his plain hits carry beside their entries' own.</summary>
    protected virtual List<SattributeData>? ExtraEffects => null;

    /// <summary>Lets an entry fall due after a delay. Without a delay that happens inside this call, and there is no routine.</summary>
    protected internal Routine? DeliverAfter(float delay, in AimedEntry aimed)
    {
        if (delay > 0f)
            return StartRoutine(DeliveringAfter(delay, aimed));
        DeliverNow(aimed);
        return null;
    }

    /// <summary>Hands an entry that has fallen due to the carrier of its trajectory.</summary>
    protected virtual void Deliver(in AimedEntry aimed) => Profile.DeliveryMethods[(Trajectory)aimed.Entry._trajectory](this, aimed);

    /// <summary>The plain way: the course shows when the entry leaves his hand, and the hit lands after its time on the way.</summary>
    protected internal void Hit(in AimedEntry aimed)
    {
        var inHand = aimed.Entry._sDelay_takeHand;
        Routine? hit = null;
        if (Profile.HitTiming == HitTiming.SingleWait)
            HitAfter(aimed.HitTime, aimed);
        else
            hit = StartRoutine(ShowingCourseAfterWindUp(inHand, aimed));
        var course = ShowCourseAfter(inHand, aimed);
        if (Profile.HitTiming != HitTiming.SeparateInterruptibleWaits)
            return;
        InterruptWithCast(hit);
        InterruptWithCast(course);
    }

    /// <summary>Lands an entry after a delay, whatever its trajectory, if its target is still there.</summary>
    protected internal void HitAfter(float delay, in AimedEntry aimed)
    {
        if (delay > 0f)
            StartRoutine(Hitting(delay, aimed));
        else
            HitNow(aimed);
    }

    /// <summary>Has the executor collect an entry's targets and queue its hits on them, now.</summary>
    protected internal void Apply(BattleSkillInfo entry, CUnit? target, Vector3 point, int index = 0) =>
        Executor.Skill_Logic_IE(target, point, entry, this, index);

    /// <summary>Applies the entry of a passive result, if it has one, with the soldier himself as its target.</summary>
    protected internal void CastPassive(PassiveResults result)
    {
        if (result._uidExtData is { } entry)
            Apply(entry, this, Position);
    }

    /// <summary>The same after a delay and at anybody, where he stands then, if he is still there.</summary>
    protected internal void CastPassiveAfter(float delay, PassiveResults result, CUnit target, bool showsCourse = false)
    {
        if (result._uidExtData is { } entry)
            StartRoutine(CastingPassive(delay, entry, target, showsCourse));
    }

    /// <summary>Casts the follow-ups of one type that hang on a skill's entries; the n-th of each entry comes n intervals later.</summary>
    protected internal void CastFollowUps(BattleSequenceSkillInfo? skill, UidExtType type, CUnit? target, Vector3 point)
    {
        foreach (var (followUp, index) in new SkillFollowUps(skill))
        {
            if (followUp._uidExtType == (int)type)
                CastFollowUp(skill!, new AimedEntry(followUp, target, point, index));
        }
    }

    /// <summary>Something has come of a skill: if it is one of his and he lives, its follow-ups of that type go to the target.</summary>
    protected void FollowUpOn(int sid, UidExtType type, CUnit? target)
    {
        if (target is not null && !UnitIsDead())
            CastFollowUps(Book.GetSkillsMapContainsKey(sid), type, target, target.Position);
    }

    protected internal void CastFollowUp(BattleSequenceSkillInfo skill, in AimedEntry followUp) =>
        DeliverAfter(skill._intervalTime * followUp.Index, followUp with { ShowsCourse = followUp.Index == 0 });

    /// <summary>Shows the course of an entry that is meant to show it, unless the battle is being skipped.</summary>
    protected internal Routine? ShowCourseAfter(float delay, in AimedEntry aimed) =>
        Profile.ShowsCourse && aimed.ShowsCourse && !m_skipStatus && aimed.Entry._modeName.IsResourceName()
            ? StartRoutine(ShowingCourse(delay, aimed))
            : null;

    /// <summary>Shows an entry's course now, if it has one and the battle is not being skipped.</summary>
    protected internal void ShowCourse(BattleSkillInfo entry, CUnit? target, Vector3 point)
    {
        if (!m_skipStatus && entry._modeName.IsResourceName())
            PlaySkill_TakeHand_Course(target, point, (STarget)entry._sTarget, entry._modeName, entry, 0f);
    }

    private void DeliverNow(in AimedEntry aimed)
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

    private void HitNow(in AimedEntry aimed)
    {
        if (aimed.Target.Unit is not { } target || (Profile.NeedsLivingTarget && target.UnitIsDead()))
            return;
        Executor.Skill_Logic_IE(target, aimed.Point, aimed.Entry, this, aimed.Index, ExtraEffects);
    }

    private IEnumerator DeliveringAfter(float delay, AimedEntry aimed)
    {
        yield return Wait.StepsFor(delay);
        DeliverNow(aimed);
    }

    private IEnumerator ShowingCourseAfterWindUp(float delay, AimedEntry aimed)
    {
        yield return Wait.StepsFor(delay);
        HitAfter(aimed.Entry._sDelay_hithand, aimed);
    }

    private IEnumerator Hitting(float delay, AimedEntry aimed)
    {
        yield return Wait.StepsFor(delay);
        HitNow(aimed);
    }

    private IEnumerator CastingPassive(float delay, BattleSkillInfo entry, UnitRef aimedAt, bool showsCourse)
    {
        yield return Wait.StepsFor(delay);
        if (aimedAt.Unit is not { } target)
            yield break;
        Apply(entry, target, target.Position);
        if (showsCourse)
            ShowCourse(entry, target, target.Position);
    }

    private IEnumerator ShowingCourse(float delay, AimedEntry aimed)
    {
        yield return Wait.StepsFor(delay);
        ShowCourse(aimed.Entry, aimed.Target.Unit, aimed.Point);
    }
}
