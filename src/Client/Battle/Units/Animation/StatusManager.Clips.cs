using System.Collections;
using System.Diagnostics.CodeAnalysis;
using Engine;
using static GameHost.ActionName;

namespace GameHost;

/// <summary>Plays clips by name over the posture: attacks and skills. The caller that starts a clip must also end it.</summary>
public sealed partial class StatusManager
{
    /// <summary>Records a clip as the current one without playing it.</summary>
    public void SetCombinationAction(string name)
    {
        SetActionName(name);
        Action = recordedClipKind;
    }

    /// <summary>Plays a clip without recording it, even in a skipped battle.</summary>
    public bool PlayAnimation(string? name)
    {
        if (!IsClip(name))
            return false;
        ani?.Play(name);
        return true;
    }

    /// <summary>Records a clip as the current one, and plays it unless the battle is skipped.</summary>
    public void PlayAction(string? name)
    {
        if (!IsClip(name))
            return;
        SetCombinationAction(name);
        if (!unit.m_skipStatus)
            ani?.Play(name);
    }

    /// <summary>
    /// Plays a clip. After a transition, records its skill's clip when <paramref name="delay"/> has passed; the animator moves on to that
    /// clip by itself.
    /// </summary>
    public void PlayAction(string? name, float delay)
    {
        PlayAction(name);
        if (delay > 0f && ClipsAfter(name) is var (skill, _))
            StartRoutine(SetActionName_IE(skill, delay));
    }

    /// <summary>
    /// Plays a clip. After a transition, records its skill's clip when the first delay has passed,
    /// and plays the skill's end after both delays.
    /// </summary>
    public void PlayAction(string? name, float delay1, float delay2)
    {
        PlayAction(name);
        if (delay1 <= 0f || delay2 <= 0f || ClipsAfter(name) is not var (skill, end))
            return;
        StartRoutine(SetActionName_IE(skill, delay1));
        StartRoutine(PlayAction_IE(end, delay1 + delay2));
    }

    public void ChangeAnimation(string? name, float delay)
    {
        SetAction(state);
        PlayAction(name, delay);
    }

    public void ChangeAnimation(string? name, float delay1, float delay2)
    {
        SetAction(state);
        PlayAction(name, delay1, delay2);
    }

    public bool PlayAttack(string? attack_name = Attack_Name)
    {
        PlayAction(attack_name);
        return true;
    }

    /// <summary>Stops the current clip: by a return to the fighting stance or, if compelled, without changing the posture.</summary>
    public void StopAction(bool isCompel)
    {
        if (!isCompel)
        {
            ChangeAction(ROLE_STATE.FightIdle, isPlayAction: true);
            return;
        }
        ani?.Play(FightIdle_Name);
        SetCombinationAction(FightIdle_Name);
    }

    private static bool IsClip([NotNullWhen(true)] string? name) => name is not (null or "" or "null");

    private static (string Skill, string End)? ClipsAfter(string? transition) => transition switch
    {
        Transition_Name => (Skill_Name, Skill_Name_End),
        Transition_Name_1 => (Skill_Name_1, Skill_Name_1_End),
        Transition_Name_2 => (Skill_Name_2, Skill_Name_2_End),
        _ => null,
    };

    /// <summary>
    /// Records a clip after a delay, if the transition before it is still playing. Waits for an additional step, even if the delay is a
    /// whole number of steps.
    /// </summary>
    private IEnumerator SetActionName_IE(string actionName, float delay)
    {
        yield return Wait.Steps((int)(delay / Time.FixedStep) + 1);
        if (isInTransition() && IsOfSkill(Action))
            SetCombinationAction(actionName);
    }

    public IEnumerator PlayAction_IE(string? name, float delay)
    {
        yield return Wait.StepsFor(delay);
        if (state != ROLE_STATE.Dead)
            PlayAction(name);
    }
}
