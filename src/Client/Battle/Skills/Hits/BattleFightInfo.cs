using System.Numerics;
using SafeType;

namespace GameHost;

/// <summary>Data that all hit messages have: the skill, and the sender's attributes at the time of sending.</summary>
public abstract class BattleFightInfo : PooledRecord
{
    public BATTLEFIGHT_TYPE type = BATTLEFIGHT_TYPE.Harm;
    public HitSenderRef Sender;

    /// <summary>The follow-ups that have led to the hit.</summary>
    internal FollowUpChain? Cause;

    public int _skillSid;
    public int _isShowNum; // 0: no floating number, 1: normal, 2: hero style
    public int _isShowHpBar;
    public int _uTypeS; // the sender's WarriorType; 0 when the sender is not a soldier
    public Quaternion _targetRotation = Quaternion.Identity; // rotation of the sender, applied to the hit effect
    public int _identifiersRequire;
    public SafeFloat _additionalDamagePercent_Phy;
    public SafeFloat _additionalDamagePercent_Mag;
    public SafeFloat _armorBreakValue;
    public SafeFloat _armorBreakPercent; // fraction of the receiver's defence
    public SafeFloat _hitRate;
    public SafeFloat _hitRateCorrect;

    protected internal override void Reset()
    {
        type = BATTLEFIGHT_TYPE.Harm;
        Sender = default;
        Cause = null;
        _targetRotation = Quaternion.Identity;
        _skillSid = _isShowNum = _isShowHpBar = _uTypeS = _identifiersRequire = 0;
        _additionalDamagePercent_Phy = _additionalDamagePercent_Mag = default;
        _armorBreakValue = _armorBreakPercent = _hitRate = _hitRateCorrect = default;
    }
}
