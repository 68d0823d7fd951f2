/*
 * Lets scripts adjust a soldier's own skill copies, so the catalogue and other soldiers keep their
 * values. Chance and critical changes are added to the effect units in place: repeated calls add
 * up, and the negated value takes one back. A skill that is missing or has no effect units is
 * passed over silently.
 */
namespace GameHost;

/// <summary>Members that only scripts call.</summary>
public sealed partial class InitiativenessManager
{
    // Changes
    public void UpdateCommonProbability(int sid, int nValue) => AddProbability(MatchingSkill(sid, commonSkill), nValue);
    public void UpdateCommonAdditionProbability(int sid, int nValue) => AddProbability(MatchingSkill(sid, commonSkillAddition), nValue);
    public void UpdateCommonAdditionProbability(int nValue) => AddProbability(commonSkillAddition, nValue);
    /// <summary>
    /// Finds only skills in the skill map, so the common attack and its addition skill need the
    /// methods above.
    /// </summary>
    public void UpdateSkillProbability(int sid, int nValue) => AddProbability(GetSkillsMapContainsKey(sid), nValue);

    /// <summary>Raises the chance, the percentage and the value of all critical hits that the common attack can deal.</summary>
    public void UpdateCommonCrit(float probabilityOffset, int percentOffset, int valueOffset)
    {
        foreach (var effect in commonSkill._battleSkillInfoVec.AsSpanOrEmpty())
            foreach (var entry in effect._sattributeData.AsSpanOrEmpty())
                if (entry._attributesid == (int)SAttribute.Crit_Common)
                    RaiseTiers(entry, probabilityOffset, percentOffset, valueOffset);
    }

    /// <summary>
    /// Returns the live list, or null if the skill, the index or the list does not exist.
    /// </summary>
    public List<SattributeData>? GetSkillToAttributes(int sid, int index) =>
        GetBattleSkillInfos(sid)?.ElementAtOrDefault(index)?._sattributeData;

    /// <summary>Inserts an attribute entry before the others in each effect unit of a skill.</summary>
    public void UpdateSkillToAttributes(int sid, SattributeData data)
    {
        // All effect units receive the same data object, so a later change to it shows in each.
        foreach (var effect in GetBattleSkillInfos(sid).AsSpanOrEmpty())
            (effect._sattributeData ??= []).Insert(0, data);
    }

    private static void AddProbability(BattleSequenceSkillInfo? skill, int hundredths)
    {
        // An nValue of 25 adds 0.25.
        foreach (var effect in (skill?._battleSkillInfoVec).AsSpanOrEmpty())
            effect._probability += hundredths / 100f;
    }

    private static void RaiseTiers(SattributeData crit, float probability, int percent, int value)
    {
        foreach (var tier in crit._critInfoVec.AsSpanOrEmpty())
        {
            // Added as given, without the division by 100 in AddProbability.
            tier._probability += probability;
            tier._percent += percent;
            tier._value += value;
        }
    }

    // Common attack
    public bool IsInitiativenessExist() => commonSkill._battleSkillInfoVec is { Count: > 0 };
    /// <summary>
    /// Lasts until the next RefreshCommonAtkCD, which recalculates the interval from the speed
    /// offsets.
    /// </summary>
    public void SetCommonAtkCD(int milliseconds) => commonAtkCD = milliseconds;
    public int GetCommonAtkOffset() => commonAtkOffset;
    public int GetCommonAtkExtOffset() => commonAtkOffsetExt;
}
