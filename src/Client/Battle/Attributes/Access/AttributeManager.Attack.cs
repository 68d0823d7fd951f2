/*
 * Reads and writes the attack side of the unit's record, mUnit, converting between the fractions
 * that callers use and the whole numbers that the record stores. Rates and percentages go through
 * Hundredths and FromHundredths, attack speed is kept in tenths, and critical damage is a plain
 * factor. Set methods replace a value, while Update methods add an offset, so a caller can end a
 * bonus by adding its negative.
 */
namespace GameHost;

/// <summary>Values that determine the strength of the unit's hits and heals.</summary>
public sealed partial class AttributeManager
{
    private const float CritHarmScale = 10000f;

    public float GetBaseAtkSpeed() => mUnit.BaseATKSpeed / 10f;
    /// <summary>
    /// Stored in tenths, and the cast drops the rest: 1.25 becomes 12, which GetBaseAtkSpeed
    /// returns as 1.2.
    /// </summary>
    public void SetBaseAtkSpeed(float value) => mUnit.BaseATKSpeed = (int)(value * 10f);
    public float GetMagicUniqueSkillPercent() => FromHundredths(mUnit.MagicPercentUS);
    public void SetMagicUniqueSkillPercent(float value) => mUnit.MagicPercentUS = Hundredths(value);

    // Hit rate
    public float GetBaseHitRate() => FromHundredths(mUnit.BaseHitRate);
    public void SetBaseHitRate(float value) => mUnit.BaseHitRate = Hundredths(value);
    public float GetHitRate() => FromHundredths(mUnit.HitRate);
    public void SetHitRate(float value) => mUnit.HitRate = Hundredths(value);
    public void UpdateHitRate(float offset) => mUnit.HitRate += Hundredths(offset);
    public float GetHitRateMod() => FromHundredths(mUnit.HitRateMod);
    public void SetHitRateMod(float value) => mUnit.HitRateMod = Hundredths(value);
    public void UpdateHitRateMod(float offset) => mUnit.HitRateMod += Hundredths(offset);

    // Critical hits
    public void SetBaseCritValue(float value) => mUnit.BaseCritValue = Hundredths(value);
    public float GetCritValue() => FromHundredths(mUnit.CritValue);
    public void SetCritValue(float value) => mUnit.CritValue = Hundredths(value);
    public void UpdateCritValue(float offset) => mUnit.CritValue += Hundredths(offset);
    public float GetTenacityBite() => FromHundredths(mUnit.TenacityBite);
    public void SetTenacityBite(float value) => mUnit.TenacityBite = Hundredths(value);

    // Armour penetration
    public float GetArmorBreakValue() => FromHundredths(mUnit.ArmorBreakValue);
    public void SetArmorBreakValue(float value) => mUnit.ArmorBreakValue = Hundredths(value);
    public void UpdateArmorBreakValue(float offset) => mUnit.ArmorBreakValue += Hundredths(offset);
    public float GetArmorBreakPercent() => FromHundredths(mUnit.ArmorBreakPercent);
    public void UpdateArmorBreakPercent(float offset) => mUnit.ArmorBreakPercent += Hundredths(offset);

    // Healing given
    public float GetCureToValueCorrect() => FromHundredths(mUnit.CureToValueCorrect);
    public float GetCureToProCorrect() => FromHundredths(mUnit.CureToProCorrect);

    /// <summary>
    /// Replaces the four values together; UpdateLordStruct_Info calls it with sums to add to them.
    /// </summary>
    public void SetLordStruct_Info(float power, float def, float intelligence, float mdef) =>
        mUnit.m_LordStruct_Info = new LordStruct { m_power = power, m_def = def, m_Intelligence = intelligence, m_mdef = mdef };

    public void SetBaseInfo(int nBaseATK, int nBaseDEF, int nBaseHP)
    {
        mUnit.BaseATK = nBaseATK;
        mUnit.BaseDEF = nBaseDEF;
        mUnit.BaseHP = nBaseHP;
    }

    public void SetAandD(int attack, int defense, int mdefense)
    {
        mUnit.Atk = attack;
        // Def keeps the value set here, while DefUpdate is the one that UpdateDef changes. Writing
        // both starts afresh, so calling this after UpdateDef discards its offsets.
        mUnit.Def = mUnit.DefUpdate = defense;
        mUnit.MDef = mUnit.MDefUpdate = mdefense;
    }

    /// <summary>Sets the damage factor of critical hits, given in ten-thousandths as in the tables; 0 keeps the current value.</summary>
    public void SetCritHarm(float value)
    {
        // A table value of 15000 gives a factor of 1.5. A 0 is skipped because it would otherwise
        // become the factor and wipe out the value already set.
        if (value != 0f)
            mUnit.m_critHarm = value / CritHarmScale;
    }
}
