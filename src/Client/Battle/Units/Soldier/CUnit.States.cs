using System.Collections;
using Engine;

namespace GameHost;

/// <summary>Whether the soldier is in play and free to act, and its death.</summary>
public partial class CUnit
{
    /// <summary>Seconds for which a dead soldier's HP bar remains visible, with the numbers of the last hit.</summary>
    private const float HpBarSecondsAfterDeath = 1.5f;

    /// <summary>True when the soldier is about to be revived, so that its troop keeps the body.</summary>
    public bool iResurgence;

    /// <summary>
    /// Whether the soldier is its troop's companion: a unit that is inactive until other soldiers of the troop merge into it.
    /// </summary>
    internal bool IsCompanion => m_summon >= 1;

    public bool Forbidden_magic() => m_forbidden_magic;

    /// <summary>Unable to move, but able to attack.</summary>
    public bool Immobilize() => m_binding;

    /// <summary>Unable to act at all.</summary>
    public bool Unmovable() => IsIn(SoldierStateFlags.Stunned | SoldierStateFlags.Afraid) || Suppress();

    public bool UnAffect() => m_attract;

    public bool UnUseSkill() => m_TauntInfo.IsActive;

    public bool Suppress() => m_impact || Aerially();

    public bool Aerially() => m_strikeTofly_Info.m_strikeTofly || m_levitateStruct_Info.m_levitate_status;

    public bool Invincible() => m_Invincible;

    public bool Unit_Hide() => m_UnitHide;

    public bool Cooperate() => m_Cooperate;

    public bool Activate() => m_activate;

    /// <summary>True when the soldier cannot be targeted.</summary>
    public bool Unit_Void() => !m_activate || IsIn(SoldierStateFlags.Hidden | SoldierStateFlags.Invincible);

    /// <summary>Despite its name, true means that the soldier is out of play and does not act.</summary>
    public bool UnitIsEffective() => Unit_Hide() || !Activate();

    public bool CheckUnitIsCanMove() =>
        !(Immobilize() || Unmovable() || Suppress() || Aerially() || Unit_Hide() || Cooperate()) && Activate();

    /// <summary>Takes the soldier out of play, or brings it back. Its AI is paused or resumed after the delay.</summary>
    public virtual bool SetVoidUnit(bool nVoid, float nDelayAI)
    {
        if (nDelayAI > 0f)
            StartRoutine(SetAiPausedAfter(nDelayAI, nVoid));
        else
            m_BehaviorTreeReady = nVoid;
        m_Invincible = m_UnitHide = m_Cooperate = nVoid;
        m_activate = !nVoid;
        if (nVoid)
            Vanish();
        else
            Appear();
        return true;
    }

    public void SetPause(bool iPause)
    {
        if (m_StatusManager.ani is null)
            return;
        m_StatusManager.SetAnimatorSpeed(iPause || IsPetrifaction || IsFrozen ? 0f : m_Speed_Action);
        m_Pause = iPause;
    }

    public bool UnitIsDead() => CurHp < 1;

    /// <summary>True when the soldier is dead and will not be revived. Its troop then removes it.</summary>
    public bool UnitIsDestroy() => UnitIsDead() && !iResurgence;

    /// <summary>Called in every step while the soldier has no HP. Only the first call has an effect.</summary>
    public virtual void UnitDead() => Die(isPlayAction: true);

    public void UnitDeadNoAction() => Die(isPlayAction: false);

    /// <summary>Kills the soldier, whatever protects or would revive it. A dead soldier keeps its pose.</summary>
    public bool SetUnitDead(bool isPlayAction, float delayTime)
    {
        iResurgence = false;
        if (!UnitIsDead())
            StartRoutine(DieAfter(delayTime, isPlayAction));
        return true;
    }

    private IEnumerator DieAfter(float delay, bool isPlayAction)
    {
        yield return Wait.StepsFor(delay);
        Attributes.SetCurHp(0);
        if (isPlayAction)
            UnitDead();
        else
            UnitDeadNoAction();
    }

    /// <summary>Ends the soldier's life. Without the death clip, it also keeps its effects: if petrified, it remains stone.</summary>
    private void Die(bool isPlayAction)
    {
        if (m_StatusManager.JudgeStatus(ROLE_STATE.Dead))
            return;
        m_StatusManager.PlayDead(isPlayAction);
        uiPanelManager?.HideUiPanel(HpBarSecondsAfterDeath);
        StopSounds();
        m_goalPosition = Position;
        if (isPlayAction)
            CleanAllAttribute();
        capsule?.Enabled = false;
    }

    private IEnumerator SetAiPausedAfter(float delay, bool isHeld)
    {
        yield return Wait.StepsFor(delay);
        m_BehaviorTreeReady = isHeld;
    }
}
