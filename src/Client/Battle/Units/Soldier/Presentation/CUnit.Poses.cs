using System.Collections;
using Engine;

namespace GameHost;

/// <summary>The soldier's poses before, at the start of and after the fight.</summary>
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

    /// <summary>
    /// Shrinks the soldier's avoidance radius to almost 0, so that it does not push others aside when it enters a running fight.
    /// </summary>
    private void DisableAvoidance() => Navigation?.Radius = 0.000001f;

    /// <summary>
    /// Removes a surviving soldier from the fight when the fight is over, and shows it again if the fight was skipped. Returns false for
    /// dead and inactive soldiers.
    /// </summary>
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
