using System.Collections;
using Engine;

namespace GameHost;

/// <summary>How he stands before, at the beginning of and after the fight.</summary>
public partial class CUnit
{
    public bool ShowIdle(bool enbled, bool nSupport)
    {
        m_StatusManager.PlayIdle(iForce: false);
        m_goalPosition = Position;
        if (nSupport)
            DisableAvoidance();
        return true;
    }

    public bool ShowFightIdle(bool enbled, bool nSupport)
    {
        m_StatusManager.PlayFightIdle(iForce: nSupport);
        MoveToGround();
        if (!nSupport)
            return true;
        uiPanelManager?.ShowUiPanel(m_skipStatus);
        DisableAvoidance();
        return true;
    }

    public bool ShowBorn(bool enbled)
    {
        m_StatusManager.PlayBorn();
        MoveToGround();
        DisableAvoidance();
        return true;
    }

    public bool ShowFail() => LeaveTheFight() && m_StatusManager.PlayFail();

    public virtual bool ShowVictory() => LeaveTheFight() && m_StatusManager.PlayVictory();

    public bool PlayRoars(float intervalTime, string animantionName)
    {
        if (UnitIsDead() || !Activate())
            return false;
        StartRoutine(RoarAfter(intervalTime, animantionName));
        return true;
    }

    /// <summary>Who comes into a running fight must not push those aside who stand there.</summary>
    private void DisableAvoidance() => Navigation?.Radius = 0.000001f;

    /// <summary>False for one who is not in it. Who has outlived a skipped fight is seen again.</summary>
    private bool LeaveTheFight()
    {
        if (UnitIsDead() || !Activate())
            return false;
        EndSkip();
        uiPanelManager?.HideUiPanel(0f);
        StopSounds();
        RemoveLogicAI();
        RemoveSelfToGridManager();
        m_goalPosition = Position;
        return true;
    }

    private IEnumerator RoarAfter(float delay, string clip)
    {
        yield return Wait.StepsFor(delay);
        if (!UnitIsDead())
            m_StatusManager.PlayAnimation(clip);
    }
}
