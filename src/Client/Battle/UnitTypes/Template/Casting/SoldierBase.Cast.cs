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
        if (Profile.CountsKillsPerCast)
            m_skillStruckDownCount.Clear();
        if (!IsCoolingDown(skill))
            StartCast(AdjustCast(new SkillCast(skill, sid, unit, nSelect, speedFactor)), withAction: iAction);
        return true;
    }

    /// <summary>Whether the unit can cast a skill from its skill book while a control effect, such as a stun, immobilises it.</summary>
    protected virtual bool CanCastWhileHeld(BattleSequenceSkillInfo skill) => false;

    /// <summary>Returns the cast, with the target or timing that the unit type gives it. Called before the cast takes effect.</summary>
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

    /// <summary>Ends the action of a cast after a delay. Does nothing if the end of a move or of the current attack will end it.</summary>
    protected void EndCastAfter(float delay, in SkillCast cast)
    {
        var isActive = cast.Type is SkillsType.Initiative or SkillsType.Summon_Skill or SkillsType.forcibly;
        if ((isActive || (cast.IsAddition && !AttacksThroughCasts)) && !Profile.MovesThatHoldCast.Includes(cast.Skill))
            StopOnInterrupt(StartRoutine(EndingCast(delay, cast)));
    }

    /// <summary>Ends the action of a cast and returns the unit to its fighting stance. Called when the action's time is over.</summary>
    protected virtual void EndCast(in SkillCast cast)
    {
        if (iActionSkilling)
            EnterFightStance();
        iActionSkilling = false;
    }

    /// <summary>Starts to deliver the effect units of a cast. Those without a delay are delivered synchronously.</summary>
    protected virtual void StartEntries(in SkillCast cast)
    {
        if (cast.Type == SkillsType.Summon_Skill && Profile.SummonMode != SummonCastMode.None)
            StopOnInterrupt(SummonSkillDelivery.Place(this, cast));
        else if (!cast.IsAddition || Profile.AdditionMode == AdditionSkillDeliveryScope.AllEntries)
            StartAllEntries(cast);
        else if (Profile.AdditionMode == AdditionSkillDeliveryScope.ChosenEntry && cast.AdditionEntry >= 0
            && cast.AdditionEntry < cast.Skill.Entries.Length)
            StopOnInterrupt(DeliverAfter(cast.FirstEntryTime, EntryOf(cast, cast.AdditionEntry) with { ShowsEffect = true }));
    }

    protected void StartAllEntries(in SkillCast cast)
    {
        var count = cast.Skill.Entries.Length;
        _skillTime = Math.Max(_skillTime, cast.Interval * count);
        for (var i = 0; i < count; i++)
            StopOnInterrupt(DeliverAfter(cast.TimeOfEntry(i, Profile.EvenIntervals), EntryOf(cast, i)));
    }

    /// <summary>Lets the unit type react to a cast whose effect units are scheduled and whose cooldown has started.</summary>
    protected virtual void AfterCast(in SkillCast cast) { }

    /// <summary>Registers a routine that is stopped if the cast is interrupted. The next cast unregisters it without stopping it.</summary>
    protected internal void StopOnInterrupt(Routine? routine)
    {
        if (routine is { IsDone: false })
            m_skillHiteList.Add(routine);
    }

    private static SkillDeliveryRequest EntryOf(in SkillCast cast, int index) =>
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
            StopOnInterrupt(StartRoutine(SetImmuneBuf(immunity, true, cast.WindUp, cast.Sid, cast.ImmuneTime)));
    }

    private IEnumerator EndingCast(float delay, SkillCast cast)
    {
        yield return Wait.StepsFor(delay);
        EndCast(cast);
    }

    private void EndAction() => (iActionSkilling, _skillTime) = (false, 0f);
}
