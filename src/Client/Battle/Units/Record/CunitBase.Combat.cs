/*
 * Keeps the modifiers behind a soldier's critical hits, dodges, parries, life steal and shields as
 * public fields and dictionaries, which other code reads and writes directly, with no check here.
 * The object is pooled, so one instance serves soldier after soldier: init calls ClearCombatValues
 * at the start of each life, before ClearStates and ClearCounters. The dictionaries are created
 * with the object, and a new life empties them instead of replacing them.
 */
using SafeType;

namespace GameHost;

/// <summary>Modifiers that effects and passive skills add to the damage that the soldier deals and takes.</summary>
public partial class CunitBase
{
    public float m_critHarm, m_critHarmExt; // factors
    public double m_critValue_Mod;
    public bool m_critStatus; // the hit being processed is critical
    public Crit_Common_Satisfy m_Crit_Common_Satisfy;

    public float m_ArmorBreakValueAddition, m_ArmorBreakPercentAddition;
    public float m_ArmorBreakValueTroopCount, m_ArmorBreakPercentTroopCount;
    public SafeInt m_TroopCountUpdateDef, m_TroopCountATKExt;

    public SafeInt mPhySuckBloodPercent, mPhySuckBloodValue; // life steal
    public SafeFloat m_dodge_With_Long_Distance_Warrion, m_dodge_With_Near_Distance_Warrion;
    public SafeFloat m_dodge_With_Long_Distance_Warrion_Mod, m_dodge_With_Near_Distance_Warrion_Mod;
    public ParryStruct m_Parry_Info;
    public DeadlyStruct m_deadly_Info;
    public Discount_harm_Struct m_Discount_harm_Struct_Info;
    public int m_Probability_Buff;

    public SafeInt m_multipleTargetCount;
    public SafeFloat m_medusaAdditionATK, m_medusaAdditionHitRate, m_medusaAdditionHitRateAmend;
    public SafeInt SoulJudge;
    public int m_soulJudgeShow;
    public SafeInt doubleHitPoint;

    /// <summary>
    /// Storing under an existing key keeps that shield's place in the order; removing and adding it
    /// again moves it to the end. The indexer returns a copy of the struct, so a partly used shield
    /// has to be stored back.
    /// </summary>
    public readonly OrderedDictionary<StatusEffectKey, Shield_Struct> mShieldDataDic = []; // the oldest absorbs damage first
    public readonly Dictionary<int, SkillDamageOffsetStruct> mSkillDamageOffsetDic = []; // by skill id
    public readonly Dictionary<int, int> mATKAttributeModifyTimeDic = [];
    public readonly Dictionary<int, int> m_UidExtTypeBeforesAttributeDic = [];

    // By the type of buff that affects the target.
    public readonly Dictionary<SBuffType, float> mBufTypeDamagePercentDic = [];
    public readonly Dictionary<int, int> mPSBPercentForBufFTypeDic = [];
    public readonly Dictionary<int, int> mPSBValueForBuffTypeDic = [];
    public readonly Dictionary<int, int> mBlindnessForBuffTypeDic = [];

    /// <summary>
    /// A modifier added to this class needs its reset here, or the next soldier to use the pooled
    /// object starts with the previous one's value.
    /// </summary>
    private void ClearCombatValues()
    {
        // The double has to stand leftmost: the chain runs from right to left, and a float widens
        // to double but does not convert back implicitly.
        m_critValue_Mod = m_critHarm = m_critHarmExt = 0f;
        m_critStatus = false;
        m_ArmorBreakValueAddition = m_ArmorBreakPercentAddition = m_ArmorBreakValueTroopCount = m_ArmorBreakPercentTroopCount = 0f;
        m_TroopCountUpdateDef = m_TroopCountATKExt = mPhySuckBloodPercent = mPhySuckBloodValue = 0;
        m_dodge_With_Long_Distance_Warrion = m_dodge_With_Near_Distance_Warrion = 0f;
        m_dodge_With_Long_Distance_Warrion_Mod = m_dodge_With_Near_Distance_Warrion_Mod = 0f;
        m_Crit_Common_Satisfy = default;
        m_Parry_Info = default;
        m_deadly_Info = default;
        m_Discount_harm_Struct_Info = default;
        m_Probability_Buff = 0;
        m_multipleTargetCount = SoulJudge = doubleHitPoint = 0;
        m_medusaAdditionATK = m_medusaAdditionHitRate = m_medusaAdditionHitRateAmend = 0f;
        mShieldDataDic.Clear();
        mSkillDamageOffsetDic.Clear();
        mATKAttributeModifyTimeDic.Clear();
        m_UidExtTypeBeforesAttributeDic.Clear();
        mBufTypeDamagePercentDic.Clear();
        mPSBPercentForBufFTypeDic.Clear();
        mPSBValueForBuffTypeDic.Clear();
        mBlindnessForBuffTypeDic.Clear();
    }
}
