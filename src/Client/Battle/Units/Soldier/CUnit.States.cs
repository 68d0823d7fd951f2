using System.Collections;
using Engine;

namespace GameHost;

/// <summary>Whether he is in play and free to act, and his death.</summary>
public partial class CUnit
{
    /// <summary>Seconds that the numbers of his last blow are still seen.</summary>
    private const float BarSecondsAfterDeath = 1.5f;

    /// <summary>He is about to rise again, so his troop keeps his body.</summary>
    public bool iResurgence;

    /// <summary>He is the companion whom the other soldiers of his troop can become. Until they do he is not active.</summary>
    internal bool IsCompanion => m_summon >= 1;

    public bool Forbidden_magic() => m_forbidden_magic;

    /// <summary>Bound to the spot; he may still strike.</summary>
    public bool Immobilize() => m_binding;

    /// <summary>Unable to act at all.</summary>
    public bool Unmovable() => IsIn(SoldierStates.Stunned | SoldierStates.Afraid) || Suppress();

    public bool UnAffect() => m_attract;

    public bool UnUseSkill() => m_TauntInfo.IsActive;

    public bool Suppress() => m_impact || Aerially();

    public bool Aerially() => m_strikeTofly_Info.m_strikeTofly || m_levitateStruct_Info.m_levitate_status;

    public bool Invincible() => m_Invincible;

    public bool Unit_Hide() => m_UnitHide;

    public bool Cooperate() => m_Cooperate;

    public bool Activate() => m_activate;

    /// <summary>He is nobody's target.</summary>
    public bool Unit_Void() => !m_activate || IsIn(SoldierStates.Hidden | SoldierStates.Invincible);

    /// <summary>Mind the sense: true when he is out of play and does not act.</summary>
    public bool UnitIsEffective() => Unit_Hide() || !Activate();

    public bool CheckUnitIsCanMove() =>
        !(Immobilize() || Unmovable() || Suppress() || Aerially() || Unit_Hide() || Cooperate()) && Activate();

    /// <summary>Takes him out of play or brings him back; his AI follows after the delay.</summary>
    public virtual bool SetVoidUnit(bool nVoid, float nDelayAI)
    {
        if (nDelayAI > 0f)
            StartRoutine(HoldAiAfter(nDelayAI, nVoid));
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

    /// <summary>Dead for good: his troop removes him.</summary>
    public bool UnitIsDestroy() => UnitIsDead() && !iResurgence;

    /// <summary>Called in every step while he has no HP; he falls once.</summary>
    public virtual void UnitDead() => Die(isPlayAction: true);

    public void UnitDeadNoAction() => Die(isPlayAction: false);

    /// <summary>Kills him whatever would have saved him. One who has fallen stays as he lies.</summary>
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

    /// <summary>Who falls without his clip also keeps his effects: a soldier of stone stays stone.</summary>
    private void Die(bool isPlayAction)
    {
        if (m_StatusManager.JudgeStatus(ROLE_STATE.Dead))
            return;
        m_StatusManager.PlayDead(isPlayAction);
        uiPanelManager?.HideUiPanel(BarSecondsAfterDeath);
        StopSounds();
        m_goalPosition = Position;
        if (isPlayAction)
            CleanAllAttribute();
        capsule?.Enabled = false;
    }

    private IEnumerator HoldAiAfter(float delay, bool isHeld)
    {
        yield return Wait.StepsFor(delay);
        m_BehaviorTreeReady = isHeld;
    }
}
