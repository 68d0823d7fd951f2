/*
 * Answers from three values what a soldier is doing: its posture, the name of the last recorded
 * clip and the current kind of action. SetActionName keeps the name and its derived kind in step,
 * while Action can be set apart from them. Queries that compare both kinds therefore turn false
 * once a caller overrides Action, though the name is still recorded.
 */
using static GameHost.ActionName;

namespace GameHost;

/// <summary>Queries by the AI, the steering and the effects about what the soldier is doing.</summary>
public sealed partial class StatusManager
{
    /// <summary>
    /// Kind of the last recorded clip, derived from its name. <see cref="Action"/> is normally the same, but
    /// callers can set it to another kind.
    /// </summary>
    private ROLE_ANIMATION recordedClipKind = ROLE_ANIMATION.Nothing;

    public static ROLE_ANIMATION GetAnimation(string? name) => name switch
    {
        Transition_Name or Transition_Name_1 or Transition_Name_2 => ROLE_ANIMATION.Transition,
        Skill_Name or Skill_Name_1 or Skill_Name_2 or Skill_Name_4 or Skill_Name_5 => ROLE_ANIMATION.Skill,
        Skill_Name_End or Skill_Name_1_End or Skill_Name_2_End => ROLE_ANIMATION.Skill_End,
        Attack_Name or Attack_Name_1 or Attack_Name_2 or Attack_Name_3 => ROLE_ANIMATION.Attack,
        _ => ROLE_ANIMATION.Nothing,
    };

    /// <summary>
    /// A posture without a case of its own yields the idle clip's name instead of an exception.
    /// </summary>
    public static string GetActionName(ROLE_STATE status) => status switch
    {
        ROLE_STATE.Walk => Walk_Name,
        ROLE_STATE.Run => Run_Name,
        ROLE_STATE.FightIdle => FightIdle_Name,
        ROLE_STATE.Show => Show_Name,
        ROLE_STATE.Dead => Dead_Name,
        ROLE_STATE.Victory => Victory_Name,
        ROLE_STATE.Fail => Fail_Name,
        ROLE_STATE.Born => Born_Name,
        ROLE_STATE.Deaded => Deaded_Name,
        ROLE_STATE.Knee => Knee_Name,
        _ => Idle_Name,
    };

    public string GetActionName() => actionName;

    /// <summary>
    /// Leaves Action as it was; SetCombinationAction calls this first and then copies the new kind
    /// into Action.
    /// </summary>
    public void SetActionName(string str) => (actionName, recordedClipKind) = (str, GetAnimation(str));

    public void SetAnimation(ROLE_ANIMATION action) => Action = action;

    public bool JudgeStatus(ROLE_STATE nStatus) => state == nStatus;

    public bool UnitIsRun() => state is ROLE_STATE.Walk or ROLE_STATE.Run;

    /// <summary>
    /// Relies on the enum's numbers: 11 to 15 count as standing, which includes Dead (13), while
    /// Born (16) does not.
    /// </summary>
    public bool UnitIsStop() => state is ROLE_STATE.Idle or (>= ROLE_STATE.FightIdle and <= ROLE_STATE.Fail);

    /// <summary>
    /// The kind must be Nothing for a stance or walk clip, but a recorded run clip is enough by
    /// itself.
    /// </summary>
    public bool CanFindPathTarget() =>
        actionName == Run_Name || (Action == ROLE_ANIMATION.Nothing && actionName is FightIdle_Name or Walk_Name);

    public bool CanFindPathTargetSkillMove() =>
        actionName == Transition_Name || (IsOfSkill(recordedClipKind) && Action is ROLE_ANIMATION.Skill or ROLE_ANIMATION.Skill_End);

    public bool IsSkillEndAction() => recordedClipKind == ROLE_ANIMATION.Skill_End && Action == ROLE_ANIMATION.Skill_End;

    /// <summary>True during a common attack.</summary>
    public bool isInAction() => recordedClipKind == ROLE_ANIMATION.Attack && Action == ROLE_ANIMATION.Attack;

    /// <summary>True during any of the three clips of a skill.</summary>
    public bool isInSequenceSkill() => IsOfSkill(recordedClipKind) && IsOfSkill(Action);

    /// <summary>
    /// Goes by the recorded name alone, so SetAnimation does not change the answer;
    /// SetActionName_IE checks Action separately.
    /// </summary>
    public bool isInTransition() => recordedClipKind == ROLE_ANIMATION.Transition;

    public bool isInSkilling() => recordedClipKind == ROLE_ANIMATION.Skill;

    /// <summary>
    /// "Born" has no kind of its own, so only the name tells it from other clips of kind Nothing.
    /// </summary>
    public bool isInBornAction() => Action == ROLE_ANIMATION.Nothing && actionName == Born_Name;

    public bool isRoarsNameAction() => actionName == Roars_Name;

    private static bool IsOfSkill(ROLE_ANIMATION kind) =>
        kind is ROLE_ANIMATION.Transition or ROLE_ANIMATION.Skill or ROLE_ANIMATION.Skill_End;
}
