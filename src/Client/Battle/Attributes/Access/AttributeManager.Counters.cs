/*
 * Maintains the unit's battle counters and the dictionaries in which effects add up their
 * modifiers. Updates of these sums pass through AddTo, which starts a missing key at zero.
 * AddOrRemove builds on it and drops sums below 1, so that a key in those dictionaries means an
 * active modifier. The dictionaries belong to mUnit, and the methods here change them in place.
 */
using System.Numerics;

namespace GameHost;

/// <summary>Statistics of the unit, and modifiers that effects store by skill or buff type.</summary>
public sealed partial class AttributeManager
{
    public void SetHarmValueDic_Clear() => mUnit.m_harmValueDic.Clear();

    public int GetIsUidExtTypeBeforesAttributeBySid(int sid) => mUnit.m_UidExtTypeBeforesAttributeDic.GetValueOrDefault(sid);
    /// <summary>
    /// The target is the key and sid the value: after a call with 7 and 12, looking up 12 returns
    /// 7, and an unknown key returns 0.
    /// </summary>
    public void SetUidExtTypeBeforesAttribute(int sid, int targetSid) => mUnit.m_UidExtTypeBeforesAttributeDic[targetSid] = sid;
    public int GeteATKAttributeModifyTimeDic(int targetAttributeID) =>
        mUnit.mATKAttributeModifyTimeDic.GetValueOrDefault(targetAttributeID);

    public void SetStruckDownCount(int value)
    {
        mUnit.m_struckDownCount = value;
        // Runs after the write, so listeners read the new count, and on every call, even one that
        // sets the same count.
        BattleEventsLister.Instance.NotifyEventsCallback(BattleEventsEnum.EKillUnit, mUnit);
    }

    public void UpdateFoeUnit(uint uid, uint tid, int leader, int camp, int sid) =>
        mUnit.m_Foe_Unit = new Foe_Unit { _uid = uid, _tid = tid, _leader = leader, _camp = camp, _sid = sid };

    public void SetSkillDamageOffsetDic(int sid, float phyDamagePercent, float magicDamagePercent) =>
        mUnit.mSkillDamageOffsetDic[sid] = new() { phyDamagePercent = phyDamagePercent, magicDamagePercent = magicDamagePercent };

    public void UpdateATKAttributeModifyTimeDic(int targetAttributeID, int value) =>
        AddTo(mUnit.mATKAttributeModifyTimeDic, targetAttributeID, value);

    public void UpdatePSBPercentForBufFTypeDic(int targetAttributeType, int value) =>
        AddOrRemove(mUnit.mPSBPercentForBufFTypeDic, targetAttributeType, value);

    public void UpdatePSBValueForBufFTypeDic(int targetAttributeType, int value) =>
        AddOrRemove(mUnit.mPSBValueForBuffTypeDic, targetAttributeType, value);

    public void UpdateBlindnessForBuffTypeDic(int targetAttributeType, int value) =>
        AddOrRemove(mUnit.mBlindnessForBuffTypeDic, targetAttributeType, value);

    public void UpdateBufTypeDamagePercent(SBuffType sBuffType, float offset)
    {
        if (sBuffType != SBuffType.Nothing)
            AddTo(mUnit.mBufTypeDamagePercentDic, sBuffType, offset);
    }

    private static T AddTo<TKey, T>(Dictionary<TKey, T> sums, TKey key, T value) where TKey : notnull where T : struct, INumber<T> =>
        sums[key] = sums.GetValueOrDefault(key) + value;

    /// <summary>Adds a value to the sum stored under a key. If the new sum is below 1, removes it from the dictionary.</summary>
    private static void AddOrRemove(Dictionary<int, int> sums, int key, int value)
    {
        // With 30 stored, adding −30 gives 0 and removes the key; a negative sum is not kept
        // either.
        if (AddTo(sums, key, value) < 1)
            sums.Remove(key);
    }
}
