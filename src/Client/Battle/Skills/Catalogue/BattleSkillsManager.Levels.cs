using Lua;

namespace GameHost;

/// <summary>
/// Applies level, break and star upgrades to copies of skills, as described by the level-up texts in the skills. At level 1, without breaks
/// and stars, a copy equals the catalogue's skill.
/// </summary>
public sealed partial class BattleSkillsManager
{
    private readonly SkillLevelUpTextParser<ActiveSkillLevelUpChange> skillChanges = new(ActiveSkillLevelUpChange.Read);
    private readonly SkillLevelUpTextParser<PassiveSkillLevelUpChange> passiveChanges = new(PassiveSkillLevelUpChange.Read);

    /// <summary>
    /// Returns a copy of an active skill with its upgrades applied. If the catalogue has no such skill, logs an error and returns null.
    /// <paramref name="applyLevels"/> can replace the upgrade rule for soldiers' skills.
    /// </summary>
    internal BattleSequenceSkillInfo? CopyAtLevel(
        int sid, SkillUpgradeLevels levels, Func<BattleSequenceSkillInfo, int, int, int, bool>? applyLevels = null)
    {
        var skill = new BattleSequenceSkillInfo { _lev = levels.Level, IntensifyLev = levels.Break, EvolutionLev = levels.Star };
        if (!GetSequenceSkillInfo(sid, skill))
        {
            Engine.Log.Error($"Skill {sid} does not exist.");
            return null;
        }
        (applyLevels ?? UpdateSkillInfo)(skill, levels.Level, levels.Break, levels.Star);
        return skill;
    }

    /// <summary>Returns a copy of a passive skill with its upgrades applied, or null if the catalogue has no such skill.</summary>
    internal BattleSequenceSkillInfo_Pas? CopyPassiveAtLevel(int psid, SkillUpgradeLevels levels)
    {
        var passive = new BattleSequenceSkillInfo_Pas { _lev = levels.Level, _intensifyLev = levels.Break, _evolutionLev = levels.Star };
        if (!GetSequencePassiveSkillInfo(psid, passive))
            return null;
        UpdateSkillPasInfo(passive, levels.Level, levels.Break, levels.Star);
        return passive;
    }

    /// <summary>Applies level, break and star upgrades to a copy of a soldier's skill. Always returns true.</summary>
    public bool UpdateSkillInfo([InOut] BattleSequenceSkillInfo info, int lev, int intensifyLev, int starLev) =>
        ApplyLevels(info, BattleAlgorithm.GetSkillLvCoefficient(Math.Max(lev, 0)), intensifyLev, starLev);

    /// <summary>Applies level, break and star upgrades to a copy of a hero's skill. Always returns true.</summary>
    public bool UpdateSkillInfoGod([InOut] BattleSequenceSkillInfo info, int lev, int intensifyLev, int starLev) =>
        ApplyLevels(info, BattleAlgorithm.GetSkillLvCoefficientExt(Math.Max(lev, 0)), intensifyLev, starLev);

    /// <summary>Applies level, break and star upgrades to a copy of a weapon's skill. Always returns true.</summary>
    public bool UpdateSkillInfoWeapon([InOut] BattleSequenceSkillInfo info, int lev, int intensifyLev, int starLev) =>
        ApplyLevels(info, BattleAlgorithm.GetSkillLvCoefficientExt2(Math.Max(lev, 0)), intensifyLev, starLev);

    /// <summary>Applies level, break and star upgrades to a copy of a passive skill. Always returns true.</summary>
    public bool UpdateSkillPasInfo([InOut] BattleSequenceSkillInfo_Pas info, int lev, int intensifyLev, int starLev)
    {
        var coefficient = BattleAlgorithm.GetSkillLvCoefficient(Math.Max(lev, 0));
        var rises = SelectLevelUpTexts(
            coefficient, info._levAnalysis, intensifyLev, info._intensifyLevAnalysis, starLev, info._starLevAnalysis);
        foreach (var (kind, text, factor) in rises)
            foreach (var up in passiveChanges[text])
                up.Apply(info, factor, kind);
        return true;
    }

    private bool ApplyLevels(BattleSequenceSkillInfo info, float coefficient, int intensifyLev, int starLev)
    {
        var rises = SelectLevelUpTexts(
            coefficient, info._levAnalysis, intensifyLev, info._intensifyLevAnalysis, starLev, info._starLevAnalysis);
        foreach (var (kind, text, factor) in rises)
            foreach (var up in skillChanges[text])
                up.Apply(info, factor, kind);
        return true;
    }

    /// <summary>
    /// Returns the level-up texts that apply to a skill with these upgrades, in the order level, breaks, star. The amounts in each text
    /// must be multiplied by the returned factor.
    /// </summary>
    private static IEnumerable<(SkillUpgradeKind Kind, string Text, float Factor)> SelectLevelUpTexts(
        float level, string? levelText, int breaks, string? breakText, int star, string? starText)
    {
        var broken = (float)BattleAlgorithm.GetSkillBreakLvCoefficient(Math.Max(breaks, 0));
        if (level > 0f && levelText is not null)
            yield return (SkillUpgradeKind.Level, levelText, level);
        if (broken > 0f && breakText is not null)
            yield return (SkillUpgradeKind.Break, breakText, broken);
        if (star >= 2 && starText is not null)
            yield return (SkillUpgradeKind.Star, starText, star - 1);
    }
}
