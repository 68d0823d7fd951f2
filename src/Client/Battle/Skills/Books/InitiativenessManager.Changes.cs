namespace GameHost;

/// <summary>
/// Changes that buffs, passives and unit types make to a soldier's active skills. Chances and damage are given in percent. A <c>sid</c>
/// other than that of the skill changes nothing.
/// </summary>
public sealed partial class InitiativenessManager
{
    public void UpdateCommonAssignedDamagePercent(int sid, int nValue) => AddDamage(MatchingSkill(sid, commonSkill), nValue);

    public void UpdateCommonAdditionAssignedDamagePercent(int nValue) => AddDamage(commonSkillAddition, nValue);

    /// <summary>Inserts an effect unit before all others of a skill.</summary>
    public void UpdateBattleSkillInfos(int sid, BattleSkillInfo info) => GetBattleSkillInfos(sid)?.Insert(0, info);

    /// <summary>Changes a skill's clip and timing. An interval parameter that is null leaves its value unchanged.</summary>
    public void UpdateBattleSequenceSkillInfo_Time(
        int sid, string? actionName, (float First, float Second, float Third) actionTimes, float delay_logic, float delay_takehand,
        float sustainTime, float? intervalTime = null, List<float>? intervalTimes = null)
    {
        if (GetSkillsMapContainsKey(sid) is not { } skill)
            return;
        skill._actionName = actionName;
        skill._actionTime_1 = actionTimes.First;
        skill._actionTime_2 = actionTimes.Second;
        skill._actionTime_3 = actionTimes.Third;
        skill._delay_logic = delay_logic;
        skill._delay_takehand = delay_takehand;
        skill._sustainTime = sustainTime;
        skill._intervalTime = intervalTime ?? skill._intervalTime;
        skill._intervalTimeList = SkillRecordListCloner.Copy(intervalTimes, skill._intervalTimeList);
        skill._sequenceCount = skill._battleSkillInfoVec?.Count ?? 0;
    }

    public static void SetSkillToBattleSkill_Radius(BattleSkillInfo effect, float nRadius, int nRect) =>
        (effect._radius, effect._rect) = (nRadius, nRect);

    public static void SetSkillToBattleSkill_Hit_Effect(BattleSkillInfo effect, string? nName, string? nPath, int nEndModeCategory)
    {
        effect._endMode = nName;
        effect._endModePath = nPath;
        effect._endModeCategory = nEndModeCategory;
    }

    public static void SetSkillToAttributes_EffectStr(BattleSkillInfo effect, string? nName, string? nPath)
    {
        foreach (var entry in effect._sattributeData.AsSpanOrEmpty())
            (entry._effectStr, entry._effectPath) = (nName, nPath);
    }

    private static BattleSequenceSkillInfo? MatchingSkill(int sid, BattleSequenceSkillInfo? skill) => skill?._sid == sid ? skill : null;

    private static void AddDamage(BattleSequenceSkillInfo? skill, int hundredths)
    {
        foreach (var effect in (skill?._battleSkillInfoVec).AsSpanOrEmpty())
        {
            effect._additionalDamagePercent_Phy += hundredths / 100f;
            effect._additionalDamagePercent_Mag += hundredths / 100f;
        }
    }
}
