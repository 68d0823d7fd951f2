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
            StartCast(AdjustCast(new SkillCast(skill, sid, unit, nSelect, speedFactor)), withAction: iAction);
        return true;
    }

    /// <summary>Whether the unit can cast a skill from its skill book while a control effect, such as a stun, immobilises it.</summary>
    protected virtual bool CanCastWhileHeld(BattleSequenceSkillInfo skill) => false;

    /// <summary>
    /// Lets a unit type change the target or the timing of a cast. Called before the cast takes effect; returns
    /// the cast that is carried out.
    /// </summary>
    protected virtual SkillCast AdjustCast(in SkillCast cast) => cast;

    /// <summary>Plays the clip of a cast and schedules the end of the action.</summary>
    protected virtual void PlayCast(in SkillCast cast)
    {
        Book.SetSkillIDCur(cast.Sid);
        if (!cast.HasClip)
            return;
        var windUp = ClipTimeOf(cast);
        Status.ChangeAnimation(cast.Skill._actionName, windUp);
        EndCastAfter(cast.Release + windUp, cast);
    }

    protected float ClipTimeOf(in SkillCast cast) =>
        cast.IsAddition && !Profile.AdditionUsesSkillTime ? Book.GetCommonAtkCD() / 1000f : cast.WindUp;

    /// <summary>
    /// Ends the action of a cast after a delay in seconds, so that the unit can act again. Does nothing if the action ends in another way:
    /// with the skill's move, or with the current common attack.
    /// </summary>
    protected void EndCastAfter(float delay, in SkillCast cast)
    {
        var isActive = cast.Type is SkillsType.Initiative or SkillsType.Summon_Skill or SkillsType.forcibly;
        if ((isActive || (cast.IsAddition && !AttacksThroughCasts)) && !Profile.MovesThatExtendCast.Includes(cast.Skill))
            StopOnInterrupt(StartRoutine(EndingCast(delay, cast)));
    }

    /// <summary>Called when the time of a cast's action is over. The unit returns to its fighting stance and can act again.</summary>
    protected virtual void EndCast(in SkillCast cast)
    {
        if (iActionSkilling)
            EnterFightStance();
        iActionSkilling = false;
    }

    /// <summary>
    /// Schedules the delivery of a cast's effect units to their targets. Those without a delay are delivered before this method returns.
    /// </summary>
    protected virtual void StartDeliveries(in SkillCast cast)
    {
        if (cast.Type == SkillsType.Summon_Skill && Profile.SummonMode != SummonCastMode.None)
            StopOnInterrupt(SummonSkillDelivery.Place(this, cast));
        else if (!cast.IsAddition || Profile.AdditionScope == AdditionSkillDeliveryMode.AllEntries)
            StartAllDeliveries(cast);
        else if (Profile.AdditionScope == AdditionSkillDeliveryMode.ChosenEntry && cast.AdditionIndex >= 0
            && cast.AdditionIndex < cast.Skill.Entries.Length)
            StopOnInterrupt(DeliverAfter(cast.FirstDeliveryTime, RequestFor(cast, cast.AdditionIndex) with { ShowsEffect = true }));
    }

    protected void StartAllDeliveries(in SkillCast cast)
    {
        var count = cast.Skill.Entries.Length;
        _skillTime = Math.Max(_skillTime, cast.Interval * count);
        for (var i = 0; i < count; i++)
            StopOnInterrupt(DeliverAfter(cast.DeliveryTimeOf(i, Profile.DeliversAtEvenIntervals), RequestFor(cast, i)));
    }

    /// <summary>
    /// Called when a cast has started: its effect units are scheduled, and its cooldown is running. Does nothing unless the unit type
    /// overrides it.
    /// </summary>
    protected virtual void AfterCast(in SkillCast cast) { }

    /// <summary>
    /// Registers a routine of the current cast, which is stopped if the cast is interrupted. The next cast clears the list without stopping
    /// the routines.
    /// </summary>
    protected internal void StopOnInterrupt(Routine? routine)
    {
        if (routine is { IsDone: false })
            m_skillHiteList.Add(routine);
    }

    private static SkillDeliveryRequest RequestFor(in SkillCast cast, int index) =>
        new(cast.Skill.Entries[index], cast.Target, index) { ShowsEffect = cast.Skill.ShowsEffectOf(index), Skill = cast.Skill };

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

    private void StartCast(in SkillCast cast, bool withAction)
    {
        m_skillHiteList.Clear();
        GrantImmunity(cast);
        iActionSkilling = withAction && (cast.HasClip || !Profile.CanActDuringCastWithoutClip);
        if (withAction)
            PlayCast(cast);
        StartDeliveries(cast);
        if (Book.GetSkillsMapContainsKey(cast.Sid) is { } own)
            ConsumeSkill(own);
        if (cast.Skill._moveType == (int)MoveType.SuddenStrike && Profile.SuddenStrikeSound is { } sound)
            GetUnitSoundManager()?.onHitSoundPlay3D(sound, 1);
        AfterCast(cast);
    }

    private void ConsumeSkill(BattleSequenceSkillInfo skill)
    {
        BattleSkillsLogic.UseSkill_Unit_Condition(skill, ref isAttacking, ref attackTime, this);
        BattleSkillsLogic.UseSkill_Unit_Strang(skill, this);
        Book.Update_Unit_CD_Time_Cur(skill._sid, 0f, 0f);
    }

    private void GrantImmunity(in SkillCast cast)
    {
        var immunity = cast.Skill._immuneBufInfo;
        if (!immunity.IsResourceName())
            return;
        if (cast.Skill._immuneBufInfoAction == 1 || cast.WindUp <= 0f)
            SetImmuneBuf(immunity, true, cast.ImmuneTime, cast.Sid, 0, 0f);
        else
            StopOnInterrupt(StartRoutine(SetImmuneBuf(immunity, true, cast.WindUp, cast.Sid, cast.ImmuneTime)));
    }

    private IEnumerator EndingCast(float delay, SkillCast cast)
    {
        yield return Wait.StepsFor(delay);
        EndCast(cast);
    }

    private void EndAction() => (iActionSkilling, _skillTime) = (false, 0f);
}
