using System.Collections;
using System.Globalization;
using Engine;

namespace GameHost;

// A cast: whether it may happen, its immunity and action, and when its entries fall due.
public abstract partial class UnitType
{
    /// <summary>False when he refuses. A skill that is still cooling down is not cast, and yet the answer is true.</summary>
    public override bool UseSkill_Unit(int sid, CUnit? unit, int nSelect, bool iAction, string? nActionName)
    {
        var own = Book.GetSkillsMapContainsKey(sid);
        if (!CanCast(sid, own) || !unit.Exists() || (own ?? Book.GetCommonSkill_Addition()) is not { _sid: > 0 } skill)
            return false;
        var pace = skill._utype == (int)SkillsType.Initiative_Addition ? m_Speed_Action : 1f;
        if (pace == 0f)
            return false;
        if (Profile.CountsKillsPerCast)
            m_skillStruckDownCount.Clear();
        if (!IsCoolingDown(skill))
            StartCast(AdjustCast(new SkillCast(skill, sid, unit, nSelect, pace)), withAction: iAction);
        return true;
    }

    /// <summary>Whether a skill of his book can be cast while an effect holds him.</summary>
    protected virtual bool CanCastWhileHeld(BattleSequenceSkillInfo skill) => false;

    /// <summary>The last word on a cast's target and times, before anything of it happens.</summary>
    protected virtual SkillCast AdjustCast(in SkillCast cast) => cast;

    /// <summary>Plays the cast's clip, and sees to the end of the action.</summary>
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

    /// <summary>Has the action end by the clock, unless a move or the running attack will end it.</summary>
    protected void EndCastAfter(float delay, in SkillCast cast)
    {
        var isActive = cast.Type is SkillsType.Initiative or SkillsType.Summon_Skill or SkillsType.forcibly;
        if ((isActive || (cast.IsAddition && !AttacksThroughCasts)) && !Profile.MovesThatHoldCast.Includes(cast.Skill))
            InterruptWithCast(StartRoutine(EndingCast(delay, cast)));
    }

    /// <summary>The time of the cast's action is over.</summary>
    protected virtual void EndCast(in SkillCast cast)
    {
        if (iActionSkilling)
            EnterFightStance();
        iActionSkilling = false;
    }

    /// <summary>Starts what the cast delivers. Entries without a delay are delivered inside this call.</summary>
    protected virtual void StartEntries(in SkillCast cast)
    {
        if (cast.Type == SkillsType.Summon_Skill && Profile.SummonMode != SummonMode.None)
            InterruptWithCast(SummonDelivery.Place(this, cast));
        else if (!cast.IsAddition || Profile.AdditionMode == AdditionMode.AllEntries)
            StartAllEntries(cast);
        else if (Profile.AdditionMode == AdditionMode.ChosenEntry && cast.Chosen >= 0 && cast.Chosen < cast.Skill.Entries.Length)
            InterruptWithCast(DeliverAfter(cast.FirstEntryTime, EntryOf(cast, cast.Chosen) with { ShowsCourse = true }));
    }

    protected void StartAllEntries(in SkillCast cast)
    {
        var count = cast.Skill.Entries.Length;
        _skillTime = Math.Max(_skillTime, cast.Interval * count);
        for (var i = 0; i < count; i++)
            InterruptWithCast(DeliverAfter(cast.TimeOfEntry(i, Profile.EvenIntervals), EntryOf(cast, i)));
    }

    /// <summary>The cast is on its way and its cooldown runs.</summary>
    protected virtual void AfterCast(in SkillCast cast) { }

    /// <summary>Makes a routine part of the running cast: a break-in stops it. The next cast lets go of it without stopping it.</summary>
    protected internal void InterruptWithCast(Routine? routine)
    {
        if (routine is { IsDone: false })
            m_skillHiteList.Add(routine);
    }

    private static AimedEntry EntryOf(in SkillCast cast, int index) =>
        new(cast.Skill.Entries[index], cast.Target, index) { ShowsCourse = cast.Skill.ShowsEffectOf(index), Skill = cast.Skill };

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
        var key = CooldownTable.KeyOf(skill);
        return key != 0 && !(Book.GetSkillsCDMap().TryGetValue(key, out var cooldown) && cooldown.curTime < 1);
    }

    private void StartCast(in SkillCast cast, bool withAction)
    {
        m_skillHiteList.Clear();
        GrantImmunity(cast);
        iActionSkilling = withAction && (cast.HasClip || !Profile.IsFreeWithoutClip);
        if (withAction)
            PlayCast(cast);
        StartEntries(cast);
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
            InterruptWithCast(StartRoutine(SetImmuneBuf(immunity, true, cast.WindUp, cast.Sid, cast.ImmuneTime)));
    }

    private IEnumerator EndingCast(float delay, SkillCast cast)
    {
        yield return Wait.StepsFor(delay);
        EndCast(cast);
    }

    private void EndAction() => (iActionSkilling, _skillTime) = (false, 0f);
}
