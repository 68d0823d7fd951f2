/*
 * Copies a soldier's combat attributes into plain fields, so later changes to the unit show up
 * only after another call of CopyUnitProperty. Values come from the unit itself, from its
 * Attributes and, for attack, from BattleToolkits. Common merges the two dodge pairs into one
 * field each.
 */
namespace GameHost;

/// <summary>Snapshot of a soldier's attributes, which the server compares with its own calculation.</summary>
public sealed class UnitPropertyInfo
{
    /// <summary>
    /// Reported in place of an attribute, such as dodge, that has different values against ranged and against melee attackers.
    /// </summary>
    private const float MixedValue = -1f;

    public int _camp;
    public uint _uid;
    public int _serverId;
    public int _maxHp;
    public int _atk;
    public int _def;
    public int _mDef;
    public float _crit;
    public float _defCrit;
    public float _hit;
    public float _dodge;
    public float _critRatio;
    public float _defCritRatio;
    public float _hitRatio;
    public float _dodgeRatio;
    public float _recoveryRate;
    /// <summary>
    /// Holds a magnitude, as does the field below: corrections of -0.15 and 0.15 are both stored as
    /// 0.15.
    /// </summary>
    public float _sDamageReduce;
    public float _pDamageReduce;
    public float _pPenetrability;

    public UnitPropertyInfo()
    {
    }

    public UnitPropertyInfo(CUnit? unit) => CopyUnitProperty(unit);

    public int ServerID => _serverId;

    public void CopyUnitProperty(CUnit? unit)
    {
        // Without a unit the fields keep what they held: zeros in a new object, the previous
        // soldier's values in a reused one.
        if (unit is null)
            return;
        var from = unit.Attributes;
        _camp = unit.m_camp;
        _uid = unit.uID;
        _serverId = unit.m_serverSoliderID;
        _maxHp = unit.MaxHp;
        _atk = BattleToolkits.AttackOf(unit);
        _def = unit.DefUpdate;
        _mDef = unit.MDef;
        _crit = from.GetCritValue();
        _defCrit = from.GetAntiriotValue();
        _hit = from.GetHitRate();
        _critRatio = (float)unit.m_critValue_Mod;
        _defCritRatio = from.GetAntiriotMod();
        _hitRatio = from.GetHitRateMod();
        // The comparison is exact: 0.2 for both distances gives 0.2, but 0.2 and 0.3 give -1,
        // which is no usable rate.
        _dodge = Common(unit.m_dodge_With_Long_Distance_Warrion, unit.m_dodge_With_Near_Distance_Warrion);
        _dodgeRatio = Common(unit.m_dodge_With_Long_Distance_Warrion_Mod, unit.m_dodge_With_Near_Distance_Warrion_Mod);
        (_recoveryRate, _pPenetrability) = (from.GetCureProCorrect(), from.GetArmorBreakValue());
        (_sDamageReduce, _pDamageReduce) = (Math.Abs(from.GetMagDamageCorrect()), Math.Abs(from.GetPhyDamageCorrect()));
    }

    private static float Common(float far, float near) => far == near ? far : MixedValue;
}
