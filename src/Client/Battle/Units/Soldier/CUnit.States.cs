using System.Collections;
using Engine;

namespace GameHost;

/// <summary>Whether he is in play and free to act, and his death.</summary>
public partial class CUnit
{
    /// <summary>He is about to rise again, so his troop keeps his body.</summary>
    public bool iResurgence;

    public virtual bool Forbidden_magic() => m_forbidden_magic;

    /// <summary>Bound to the spot; he may still strike.</summary>
    public virtual bool Immobilize() => m_binding;

    /// <summary>Unable to act at all.</summary>
    public virtual bool Unmovable() => throw new NotImplementedException();

    public virtual bool UnAffect() => throw new NotImplementedException();

    public virtual bool UnUseSkill() => throw new NotImplementedException();

    public virtual bool Suppress() => throw new NotImplementedException();

    public virtual bool Aerially() => throw new NotImplementedException();

    public virtual bool Invincible() => m_Invincible;

    public virtual bool Unit_Hide() => m_UnitHide;

    public virtual bool Cooperate() => m_Cooperate;

    public virtual bool Activate() => m_activate;

    /// <summary>He is nobody's target.</summary>
    public virtual bool Unit_Void() => Unit_Hide() || !Activate() || Invincible();

    /// <summary>Mind the sense: true when he is out of play and does not act.</summary>
    public virtual bool UnitIsEffective() => Unit_Hide() || !Activate();

    public virtual bool CheckUnitIsCanMove() =>
        !(Immobilize() || Unmovable() || Suppress() || Aerially() || Unit_Hide() || Cooperate()) && Activate();

    /// <summary>Takes him out of play or brings him back; his AI follows after the delay.</summary>
    public virtual bool SetVoidUnit(bool nVoid, float nDelayAI) => throw new NotImplementedException();

    public virtual void SetPause(bool iPause) => throw new NotImplementedException();

    public virtual bool UnitIsDead() => CurHp < 1;

    /// <summary>Dead for good: his troop removes him.</summary>
    public virtual bool UnitIsDestroy() => UnitIsDead() && !iResurgence;

    /// <summary>Called in every step while he has no HP; he falls once.</summary>
    public virtual void UnitDead() => throw new NotImplementedException();

    public virtual void UnitDeadNoAction() => throw new NotImplementedException();

    /// <summary>Kills him whatever would have saved him.</summary>
    public virtual bool SetUnitDead(bool isPlayAction, float delayTime)
    {
        iResurgence = false;
        StartRoutine(DieAfter(delayTime, isPlayAction));
        return true;
    }

    private IEnumerator DieAfter(float delay, bool isPlayAction) => throw new NotImplementedException();
}
