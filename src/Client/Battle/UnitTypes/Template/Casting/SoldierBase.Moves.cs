using System.Collections;
using System.Numerics;
using Engine;

namespace GameHost;

// Casts that move the unit: its behaviour tree performs the move and reports contacts and arrival here.
public abstract partial class SoldierBase
{
    /// <summary>
    /// Seconds from the arrival of a sudden strike until the immunity that the skill grants
    /// ends. The unit can act again earlier, at the end of the frame in which it arrives.
    /// </summary>
    private const float StrikeRecovery = 1.001f;

    private bool AwaitsJumps => Profile.MovesThatExtendCast.HasFlag(SkillMoveTypeSet.Jumps);

    /// <summary>Called when an assault, raid or jump has arrived, or was aborted (<paramref name="opreation"/> is false).</summary>
    public override bool UseSkill_Unit_Callback(int id, CUnit? target, Vector3 targetPosition, int nSelect, bool opreation)
    {
        if (Profile.MovesWithArrivalClip == SkillMoveTypeSet.None)
        {
            EndCastExtendedByMove(Book.GetSkillsMapContainsKey(id));
            return true;
        }
        if (FindMoveSkill(id) is not { } skill)
            return false;
        if (!opreation)
        {
            StartRoutine(EndingMove(skill));
            return true;
        }
        if (Profile.MovesWithArrivalClip.Includes(skill))
            FinishMove(skill, skill._actionTime_3, ClosingClip());
        else
            EndCastExtendedByMove(skill);
        CastFollowUps(skill, UidExtType.UidExtType_Normal, target, targetPosition);
        return true;
    }

    /// <summary>Called when the moving unit touches another unit on its path.</summary>
    public override bool UseSkill_Unit_Useing(int id, CUnit? target, Vector3 targetPosition, int nSelect, bool iAction)
    {
        if (Profile.MovesWithArrivalClip == SkillMoveTypeSet.None)
            return true;
        if (FindMoveSkill(id) is not { } skill)
            return false;
        if (!target.Exists())
        {
            Log.Info(" target is  null");
            return false;
        }
        CastFollowUps(skill, UidExtType.UidExtType_Useing, target, targetPosition);
        return true;
    }

    /// <summary>Called when a jump has landed. For types whose casts wait for the landing, returns whether it was handled.</summary>
    public override bool SkillEnd_Callback(int skillId)
    {
        if (!Profile.LandingRestartsCooldown || m_Pause)
            return !AwaitsJumps;
        Book.Update_Unit_CD_Time_Cur(skillId, 0f, 0f);
        return true;
    }

    /// <summary>Called when a sudden strike has touched an enemy.</summary>
    public override bool SuddenStrikeCallbackSuccess(int id, CUnit? target, Vector3 targetPosition, int nSelect, bool opreation)
    {
        if (!Profile.SuddenStrikeHitsAllTouched)
            return true;
        if (FindMoveSkill(id) is not { } skill)
            return false;
        if (opreation)
            CastFollowUps(skill, UidExtType.UidExtType_End, target, targetPosition);
        return true;
    }

    public override bool SuddenStrikeCallbackEnd(int id, CUnit? target, Vector3 targetPosition, int nSelect, bool opreation)
    {
        if (!Profile.SuddenStrikeHitsAllTouched)
            return true;
        if (FindMoveSkill(id) is not { } skill)
            return false;
        if (skill._moveType == (int)MoveType.SuddenStrike)
            FinishMove(skill, StrikeRecovery, ClosingClip());
        CastFollowUps(skill, UidExtType.UidExtType_Normal, target, targetPosition);
        StartRoutine(EndingMove(skill));
        return true;
    }

    /// <summary>
    /// Returns the skill with this id, whose move the behaviour tree has reported; null if the unit is paused or does not know the skill.
    /// </summary>
    protected BattleSequenceSkillInfo? FindMoveSkill(int sid)
    {
        if (m_Pause)
            return null;
        var skill = Book.GetSkillsMapContainsKey(sid);
        if (skill is null)
            Log.Info($" skill id {sid} is not exist");
        return skill;
    }

    /// <summary>
    /// Returns the name of the clip that follows the skill clip being played and ends it, such as "Skill_End" after "Skill".
    /// </summary>
    protected virtual string ClosingClip() => Status.GetActionName() switch
    {
        ActionName.Skill_Name => ActionName.Skill_Name_End,
        ActionName.Skill_Name_1 => ActionName.Skill_Name_1_End,
        _ => ActionName.Skill_Name_2_End,
    };

    /// <summary>
    /// Finishes a skill that has moved the unit: plays the closing clip, and ends the action and the skill's
    /// immunity after a delay in seconds.
    /// </summary>
    protected void FinishMove(BattleSequenceSkillInfo skill, float delay, string? clip)
    {
        Status.PlayAction(clip);
        StartRoutine(FinishingMove(skill, delay));
    }

    /// <summary>
    /// Called after a skill that has moved the unit, if it is alive. Returns it to its fighting stance and stops its body effects.
    /// </summary>
    protected virtual void ResumeStanceAfterMove(BattleSequenceSkillInfo skill)
    {
        Status.PlayFightIdle(true);
        StopBodyEffects();
    }

    protected void StopBodyEffects() => GetEffectManager()?.StopAllBodyEffect();

    /// <summary>
    /// Called when a skill's move is over. Ends the cast if the profile extends it until then; other casts end after their action times.
    /// </summary>
    private void EndCastExtendedByMove(BattleSequenceSkillInfo? skill)
    {
        if (skill is not null && Profile.MovesThatExtendCast.Includes(skill))
            StartRoutine(EndingMove(skill));
    }

    private IEnumerator FinishingMove(BattleSequenceSkillInfo skill, float delay)
    {
        yield return Wait.StepsFor(delay);
        SetImmuneBuf(skill._immuneBufInfo, false, 0f, skill._sid, 0, 0f);
        if (iActionSkilling || Status.IsSkillEndAction())
            EnterFightStance();
        EndAction();
    }

    private IEnumerator EndingMove(BattleSequenceSkillInfo skill)
    {
        yield return Wait.EndOfFrame;
        EndAction();
        if (!UnitIsDead())
            ResumeStanceAfterMove(skill);
    }
}
