using System.Numerics;
using SafeType;

namespace GameHost;

/// <summary>What every hit message says of its skill, and of its sender as he was when he sent it.</summary>
public abstract class BattleFightInfo : PooledRecord
{
    public BATTLEFIGHT_TYPE type = BATTLEFIGHT_TYPE.Harm;
    public HitSender Sender;
    public int _skillSid;
    public int _isShowNum; // 0 no floating number, 1 an ordinary one, 2 a hero's
    public int _isShowHpBar;
    public int _uTypeS; // the sender's WarriorType; 0 when he is no soldier
    public Quaternion _targetRotation = Quaternion.Identity; // the sender's, by which the hit effect is turned
    public int _identifiersRequire;
    public SafeFloat _additionalDamagePercent_Phy;
    public SafeFloat _additionalDamagePercent_Mag;
    public SafeFloat _armorBreakValue;
    public SafeFloat _armorBreakPercent; // a share of the receiver's defence
    public SafeFloat _hitRate;
    public SafeFloat _hitRateCorrect;

    protected internal override void Reset()
    {
        (type, Sender, _targetRotation) = (BATTLEFIGHT_TYPE.Harm, default, Quaternion.Identity);
        _skillSid = _isShowNum = _isShowHpBar = _uTypeS = _identifiersRequire = 0;
        _additionalDamagePercent_Phy = _additionalDamagePercent_Mag = default;
        _armorBreakValue = _armorBreakPercent = _hitRate = _hitRateCorrect = default;
    }
}
