using System.Collections;
using Engine;
using static GameHost.ActionName;

namespace GameHost;

/// <summary>Controls the posture, which the animator gets as a number and blends to by itself.</summary>
public sealed partial class StatusManager
{
    private const string PostureParameter = "state";

    /// <summary>Seconds between the end of the clip "Born", with which a new soldier enters the field, and its fighting stance.</summary>
    private const float StanceDelayAfterBirth = 0.1f;

    /// <summary>Shows a posture without changing the current one. Postures that exist only as clips are ignored.</summary>
    public void SetAction(ROLE_STATE status)
    {
        switch (status)
        {
            case ROLE_STATE.Walk or ROLE_STATE.Run or ROLE_STATE.FightIdle:
                break;
            case ROLE_STATE.Idle or ROLE_STATE.Show or ROLE_STATE.Victory or ROLE_STATE.Fail:
                SetActionSpeed_Unit(1f);
                break;
            case ROLE_STATE.Dead:
                SetActionSpeed_Unit(1f);
                PlayAction(Dead_Name);
                return;
            default:
                return;
        }
        SetCombinationAction(GetActionName(status));
        ani?.SetInt(PostureParameter, (int)status);
    }

    /// <summary>Changes the posture, and shows it if <paramref name="isPlayAction"/> is set and the battle is not skipped.</summary>
    public void ChangeAction(ROLE_STATE status, bool isPlayAction)
    {
        state = status;
        if (isPlayAction && !unit.m_skipStatus)
            SetAction(status);
        else
            SetCombinationAction(GetActionName(status));
    }

    public bool PlayIdle(bool iForce) => EnterStatus(ROLE_STATE.Idle, iForce);

    public bool PlayFightIdle(bool iForce) => EnterStatus(ROLE_STATE.FightIdle, iForce);

    public bool PlayVictory() => EnterStatus(ROLE_STATE.Victory, atOnce: false);

    /// <summary>Shows the defeat of the soldier's side: it stays in its fighting stance.</summary>
    public bool PlayFail()
    {
        SetActionSpeed_Unit(1f);
        return EnterStatus(ROLE_STATE.FightIdle, atOnce: false);
    }

    /// <summary>Starts to run. Returns false unless the soldier was in its fighting stance or walking.</summary>
    public bool PlayRun(MoveType nMoveType)
    {
        if (state is not (ROLE_STATE.FightIdle or ROLE_STATE.Walk))
            return false;
        if (Action != ROLE_ANIMATION.Nothing)
        {
            Log.Error($"--------------------ActionName:{actionName} AniMation:{Action} moveType：{nMoveType} UID:{unit.uID}");
            Log.Error("------------------");
        }
        return EnterStatus(ROLE_STATE.Run, atOnce: false);
    }

    public void PlayDead(bool isPlayAction)
    {
        unit.Attributes.SetSpeed(0f, unit.m_maxSpeed);
        SetActionSpeed_Unit(1f);
        ChangeAction(ROLE_STATE.Dead, isPlayAction);
    }

    public bool PlayBorn()
    {
        var delay = StanceDelayAfterBirth;
        if (ClipLength(Born_Name) is { } birth)
        {
            state = ROLE_STATE.Born;
            PlayAction(Born_Name);
            delay += birth;
        }
        StartRoutine(PlayFightIdleIE(delay));
        StartRoutine(BornAnimationCallback(delay + 0.5f * (ClipLength(FightIdle_Name) ?? 0f)));
        return true;
    }

    private bool EnterStatus(ROLE_STATE status, bool atOnce)
    {
        if (!atOnce)
        {
            ChangeAction(status, isPlayAction: true);
            return true;
        }
        state = status;
        SetAction(status);
        PlayAction(GetActionName(status));
        return true;
    }

    private float? ClipLength(string clip) => ani?.Clips.LastOrDefault(c => c.Name == clip)?.Length;

    private IEnumerator PlayFightIdleIE(float delay)
    {
        yield return Wait.StepsFor(delay);
        if (state != ROLE_STATE.Dead)
            PlayFightIdle(iForce: true);
    }

    private IEnumerator BornAnimationCallback(float delay)
    {
        yield return Wait.StepsFor(delay);
        Owner.Get<SimpleAI>()?.SetSimpleAiIsStart(true);
    }
}
