using System.Collections;
using System.Globalization;
using Engine;

namespace GameHost;

// Skill casts: validation, immunity, action and the timing of the effect units.
public abstract partial class SoldierBase
{
    /// <summary>Returns false if the cast is rejected. A skill on cooldown is not cast either, but returns true.</summary>
    public override bool UseSkill_Unit(int sid, CUnit? unit, int nSelect, bool iAction, string? nActionName)
    {
        var own = Book.GetSkillsMapContainsKey(sid);
        if (!CanCast(sid, own) || !unit.Exists() || (own ?? Book.GetCommonSkill_Addition()) is not { _sid: > 0 } skill)
            return false;
        var speedFactor = skill._utype == (int)SkillsType.Initiative_Addition ? m_Speed_Action : 1f;
        if (speedFactor == 0f)
            return false;
        if (Profile.ResetsKillCountsPerCast)
            m_skillStruckDownCount.Clear();
        if (!IsCoolingDown(skill))
            StartCast(AdjustCast(new SkillCastPlan(skill, sid, unit, nSelect, speedFactor)), withAction: iAction);
        return true;
    }

    /// <summary>Whether the unit can cast a skill from its skill book while a control effect, such as a stun, immobilises it.</summary>
    protected virtual bool CanCastWhileHeld(BattleSequenceSkillInfo skill) => false;

    /// <summary>
    /// Lets a unit type change the target or the timing of a cast. Called before the cast takes effect; returns
    /// the cast that is carried out.
    /// </summary>
    protected virtual SkillCastPlan AdjustCast(in SkillCastPlan plan) => plan;

    /// <summary>
    /// Records the skill of a cast as the current one in the skill book. If the
    /// skill has a clip, also plays it and schedules the end of the action.
    /// </summary>
    protected virtual void PlayCast(in SkillCastPlan plan)
    {
        Book.SetSkillIDCur(plan.Sid);
        if (!plan.HasClip)
            return;
        var windUp = ClipTimeOf(plan);
        Status.ChangeAnimation(plan.Skill._actionName, windUp);
        EndCastAfter(plan.Release + windUp, plan);
    }

    protected float ClipTimeOf(in SkillCastPlan plan) =>
        plan.IsAddition && !Profile.AdditionUsesSkillTime ? Book.GetCommonAtkCD() / 1000f : plan.WindUp;

    /// <summary>
    /// Ends the action of a cast after a delay in seconds, so that the unit can act again. Does nothing if the action ends in another way:
    /// with the skill's move, or with the current common attack.
    /// </summary>
    protected void EndCastAfter(float delay, in SkillCastPlan plan)
    {
        var isActive = plan.Type is SkillsType.Initiative or SkillsType.Summon_Skill or SkillsType.forcibly;
        if ((isActive || (plan.IsAddition && !AttacksThroughCasts)) && !Profile.MovesThatExtendCast.Includes(plan.Skill))
            StopOnInterrupt(StartRoutine(EndingCast(delay, plan)));
    }

    /// <summary>Called when the time of a cast's action is over. The unit returns to its fighting stance and can act again.</summary>
    protected virtual void EndCast(in SkillCastPlan plan)
    {
        if (iActionSkilling)
            EnterFightStance();
        iActionSkilling = false;
    }

    /// <summary>
    /// Schedules the delivery of a cast's effect units to their targets; of an addition skill, only
    /// those that the profile selects. Those without a delay are delivered before this method returns.
    /// </summary>
    protected virtual void StartDeliveries(in SkillCastPlan plan)
    {
        if (plan.Type == SkillsType.Summon_Skill && Profile.SummonMode != SummonCastMode.None)
            StopOnInterrupt(SkillObjectDelivery.Place(this, plan));
        else if (!plan.IsAddition || Profile.AdditionEffectSelection == AdditionEffectSelectionMode.All)
            StartAllDeliveries(plan);
        else if (Profile.AdditionEffectSelection == AdditionEffectSelectionMode.Chosen && plan.AdditionIndex >= 0
            && plan.AdditionIndex < plan.Skill.Entries.Length)
            StopOnInterrupt(DeliverAfter(plan.FirstDeliveryTime, RequestFor(plan, plan.AdditionIndex) with { ShowsEffect = true }));
    }

    protected void StartAllDeliveries(in SkillCastPlan plan)
    {
        var count = plan.Skill.Entries.Length;
        _skillTime = Math.Max(_skillTime, plan.Interval * count);
        for (var i = 0; i < count; i++)
            StopOnInterrupt(DeliverAfter(plan.DeliveryTimeOf(i, Profile.DeliversAtEvenIntervals), RequestFor(plan, i)));
    }

    /// <summary>
    /// Called when a cast has started: its effect units are scheduled, and its cooldown is running. Does nothing unless the unit type
    /// overrides it.
    /// </summary>
    protected virtual void AfterCast(in SkillCastPlan plan) { }

    /// <summary>
    /// Registers a routine of the current cast, which is stopped if the cast is interrupted. The next cast clears the list without stopping
    /// the routines.
    /// </summary>
    protected internal void StopOnInterrupt(Routine? routine)
    {
        if (routine is { IsDone: false })
            m_skillHiteList.Add(routine);
    }

    private static SkillDeliveryRequest RequestFor(in SkillCastPlan plan, int index) =>
        new(plan.Skill.Entries[index], plan.Target, index) { ShowsEffect = plan.Skill.ShowsEffectOf(index), Skill = plan.Skill };

    private bool CanCast(int sid, BattleSequenceSkillInfo? own)
    {
        if (m_Pause)
            return false;
        if (own is { _enable: false })
            return Refuse(Profile.RefusalMessages.Disabled, sid);
        var isForced = Book.ForceConjure(sid);
        if (Unmovable() && !isForced && !(own is not null && CanCastWhileHeld(own)))
            return false;
        if (iActionSkilling && !isForced)
            return Refuse(Profile.RefusalMessages.Busy, sid);
        return !IsUnavailable || Refuse(Profile.RefusalMessages.Dead, sid);
    }

    private bool Refuse(string text, int sid)
    {
        Log.Info(text.Contains('{') ? string.Format(CultureInfo.InvariantCulture, text, sid, uID) : text);
        return false;
    }

    private bool IsCoolingDown(BattleSequenceSkillInfo skill)
    {
        var key = SkillCooldownTable.KeyOf(skill);
        return key != 0 && !(Book.GetSkillsCDMap().TryGetValue(key, out var cooldown) && cooldown.curTime < 1);
    }

    private void StartCast(in SkillCastPlan plan, bool withAction)
    {
        m_skillHiteList.Clear();
        GrantImmunity(plan);
        iActionSkilling = withAction && (plan.HasClip || !Profile.CanActDuringCastWithoutClip);
        if (withAction)
            PlayCast(plan);
        StartDeliveries(plan);
        if (Book.GetSkillsMapContainsKey(plan.Sid) is { } own)
            ConsumeSkill(own);
        if (plan.Skill._moveType == (int)MoveType.SuddenStrike && Profile.SuddenStrikeSound is { } sound)
            GetUnitSoundManager()?.onHitSoundPlay3D(sound, 1);
        AfterCast(plan);
    }

    private void ConsumeSkill(BattleSequenceSkillInfo skill)
    {
        BattleSkillsLogic.UseSkill_Unit_Condition(skill, ref isAttacking, ref attackTime, this);
        BattleSkillsLogic.UseSkill_Unit_Strang(skill, this);
        Book.Update_Unit_CD_Time_Cur(skill._sid, 0f, 0f);
    }

    private void GrantImmunity(in SkillCastPlan plan)
    {
        var immunity = plan.Skill._immuneBufInfo;
        if (!immunity.IsResourceName())
            return;
        if (plan.Skill._immuneBufInfoAction == 1 || plan.WindUp <= 0f)
            SetImmuneBuf(immunity, true, plan.ImmuneTime, plan.Sid, 0, 0f);
        else
            StopOnInterrupt(StartRoutine(SetImmuneBuf(immunity, true, plan.WindUp, plan.Sid, plan.ImmuneTime)));
    }

    private IEnumerator EndingCast(float delay, SkillCastPlan plan)
    {
        yield return Wait.StepsFor(delay);
        EndCast(plan);
    }

    private void EndAction() => (iActionSkilling, _skillTime) = (false, 0f);
}
