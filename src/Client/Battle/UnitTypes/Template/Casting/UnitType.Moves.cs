using System.Collections;
using System.Numerics;
using Engine;

namespace GameHost;

// The second half of a cast with a move: the tree moves the soldier, and reports here whom he touched and where he arrived.
public abstract partial class UnitType
{
    /// <summary>Seconds from the end of a sudden strike to the end of its immunity.</summary>
    private const float StrikeRecovery = 1.001f;

    private bool AwaitsJumps => Profile.MovesThatHoldCast.HasFlag(SkillMoves.Jumps);

    /// <summary>An assault, raid or jump has arrived, or, with <paramref name="opreation"/> false, was given up.</summary>
    public override bool UseSkill_Unit_Callback(int id, CUnit? target, Vector3 targetPosition, int nSelect, bool opreation)
    {
        if (Profile.MovesWithArrivalClip == SkillMoves.None)
        {
            EndAwaitedCast(Book.GetSkillsMapContainsKey(id));
            return true;
        }
        if (MovingSkill(id) is not { } skill)
            return false;
        if (!opreation)
        {
            StartRoutine(EndingMove(skill));
            return true;
        }
        if (Profile.MovesWithArrivalClip.Includes(skill))
            Recover(skill, skill._actionTime_3, EndClip());
        else
            EndAwaitedCast(skill);
        CastFollowUps(skill, UidExtType.UidExtType_Normal, target, targetPosition);
        return true;
    }

    /// <summary>He passes somebody on his way.</summary>
    public override bool UseSkill_Unit_Useing(int id, CUnit? target, Vector3 targetPosition, int nSelect, bool iAction)
    {
        if (Profile.MovesWithArrivalClip == SkillMoves.None)
            return true;
        if (MovingSkill(id) is not { } skill)
            return false;
        if (!target.Exists())
        {
            Log.Info(" target is  null");
            return false;
        }
        CastFollowUps(skill, UidExtType.UidExtType_Useing, target, targetPosition);
        return true;
    }

    /// <summary>A jump has landed. Who waits for it says whether he did something about it.</summary>
    public override bool SkillEnd_Callback(int skillId)
    {
        if (!Profile.LandingRestartsCooldown || m_Pause)
            return !AwaitsJumps;
        Book.Update_Unit_CD_Time_Cur(skillId, 0f, 0f);
        return true;
    }

    /// <summary>A sudden strike has touched an enemy.</summary>
    public override bool SuddenStrikeCallbackSuccess(int id, CUnit? target, Vector3 targetPosition, int nSelect, bool opreation)
    {
        if (!Profile.SuddenStrikeHitsAllTouched)
            return true;
        if (MovingSkill(id) is not { } skill)
            return false;
        if (opreation)
            CastFollowUps(skill, UidExtType.UidExtType_End, target, targetPosition);
        return true;
    }

    public override bool SuddenStrikeCallbackEnd(int id, CUnit? target, Vector3 targetPosition, int nSelect, bool opreation)
    {
        if (!Profile.SuddenStrikeHitsAllTouched)
            return true;
        if (MovingSkill(id) is not { } skill)
            return false;
        if (skill._moveType == (int)MoveType.SuddenStrike)
            Recover(skill, StrikeRecovery, EndClip());
        CastFollowUps(skill, UidExtType.UidExtType_Normal, target, targetPosition);
        StartRoutine(EndingMove(skill));
        return true;
    }

    /// <summary>The skill that a move reports for; none while he is paused, or when he does not know it.</summary>
    protected BattleSequenceSkillInfo? MovingSkill(int sid)
    {
        if (m_Pause)
            return null;
        var skill = Book.GetSkillsMapContainsKey(sid);
        if (skill is null)
            Log.Info($" skill id {sid} is not exist");
        return skill;
    }

    /// <summary>The clip that closes the one he is playing.</summary>
    protected virtual string EndClip() => Status.GetActionName() switch
    {
        ActionName.Skill_Name => ActionName.Skill_Name_End,
        ActionName.Skill_Name_1 => ActionName.Skill_Name_1_End,
        _ => ActionName.Skill_Name_2_End,
    };

    /// <summary>Plays a move's last clip; after the delay the skill's immunity and its action are over.</summary>
    protected void Recover(BattleSequenceSkillInfo skill, float delay, string? clip)
    {
        Status.PlayAction(clip);
        StartRoutine(Recovering(skill, delay));
    }

    /// <summary>How a living soldier stands when the tree has finished with his move.</summary>
    protected virtual void ResumeStanceAfterMove(BattleSequenceSkillInfo skill)
    {
        Status.PlayFightIdle(true);
        StopBodyEffects();
    }

    protected void StopBodyEffects() => GetEffectManager()?.StopAllBodyEffect();

    /// <summary>A cast that waits for its move must end with it, also where the kind makes nothing of the arrival.</summary>
    private void EndAwaitedCast(BattleSequenceSkillInfo? skill)
    {
        if (skill is not null && Profile.MovesThatHoldCast.Includes(skill))
            StartRoutine(EndingMove(skill));
    }

    private IEnumerator Recovering(BattleSequenceSkillInfo skill, float delay)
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
