using Lua;

namespace GameHost;

/// <summary>
/// Raises copies of skills to the level, break and star of their owner, by the texts that stand in the skills. At level 1
/// without breaks and stars a skill is as the catalogue has it.
/// </summary>
public sealed partial class BattleSkillsManager
{
    private readonly LevelUpTextParser<SkillLevelUp> skillChanges = new(SkillLevelUp.Read);
    private readonly LevelUpTextParser<PassiveLevelUp> passiveChanges = new(PassiveLevelUp.Read);

    /// <summary>A soldier's own copy of a skill; null, and an error in the log, when the catalogue lacks it.</summary>
    /// <param name="raise">How a skill rises that is no soldier's.</param>
    internal BattleSequenceSkillInfo? CopyAtLevel(
        int sid, PackedLevel level, Func<BattleSequenceSkillInfo, int, int, int, bool>? raise = null)
    {
        var skill = new BattleSequenceSkillInfo { _lev = level.Level, IntensifyLev = level.Break, EvolutionLev = level.Star };
        if (!GetSequenceSkillInfo(sid, skill))
        {
            Engine.Log.Error($"There is no skill {sid}.");
            return null;
        }
        (raise ?? UpdateSkillInfo)(skill, level.Level, level.Break, level.Star);
        return skill;
    }

    /// <summary>A soldier's own copy of a passive skill; null when the catalogue lacks it.</summary>
    internal BattleSequenceSkillInfo_Pas? CopyPassiveAtLevel(int psid, PackedLevel level)
    {
        var passive = new BattleSequenceSkillInfo_Pas { _lev = level.Level, _intensifyLev = level.Break, _evolutionLev = level.Star };
        if (!GetSequencePassiveSkillInfo(psid, passive))
            return null;
        UpdateSkillPasInfo(passive, level.Level, level.Break, level.Star);
        return passive;
    }

    /// <summary>For the skill of a soldier.</summary>
    public bool UpdateSkillInfo([InOut] BattleSequenceSkillInfo info, int lev, int intensifyLev, int starLev) =>
        ApplyLevels(info, BattleAlgorithm.GetSkillLvCoefficient(Math.Max(lev, 0)), intensifyLev, starLev);

    /// <summary>For the skill of a hero.</summary>
    public bool UpdateSkillInfoGod([InOut] BattleSequenceSkillInfo info, int lev, int intensifyLev, int starLev) =>
        ApplyLevels(info, BattleAlgorithm.GetSkillLvCoefficientExt(Math.Max(lev, 0)), intensifyLev, starLev);

    /// <summary>For the skill of a weapon.</summary>
    public bool UpdateSkillInfoWeapon([InOut] BattleSequenceSkillInfo info, int lev, int intensifyLev, int starLev) =>
        ApplyLevels(info, BattleAlgorithm.GetSkillLvCoefficientExt2(Math.Max(lev, 0)), intensifyLev, starLev);

    public bool UpdateSkillPasInfo([InOut] BattleSequenceSkillInfo_Pas info, int lev, int intensifyLev, int starLev)
    {
        var coefficient = BattleAlgorithm.GetSkillLvCoefficient(Math.Max(lev, 0));
        var rises = LevelUpTexts(coefficient, info._levAnalysis, intensifyLev, info._intensifyLevAnalysis, starLev, info._starLevAnalysis);
        foreach (var (kind, text, count) in rises)
            foreach (var up in passiveChanges[text])
                up.Apply(info, count, kind);
        return true;
    }

    private bool ApplyLevels(BattleSequenceSkillInfo info, float coefficient, int intensifyLev, int starLev)
    {
        var rises = LevelUpTexts(coefficient, info._levAnalysis, intensifyLev, info._intensifyLevAnalysis, starLev, info._starLevAnalysis);
        foreach (var (kind, text, count) in rises)
            foreach (var up in skillChanges[text])
                up.Apply(info, count, kind);
        return true;
    }

    /// <summary>The texts that count, in their order, and how much.</summary>
    private static IEnumerable<(LevelUpKind Kind, string Text, float Count)> LevelUpTexts(
        float level, string? levelText, int breaks, string? breakText, int star, string? starText)
    {
        var broken = (float)BattleAlgorithm.GetSkillBreakLvCoefficient(Math.Max(breaks, 0));
        if (level > 0f && levelText is not null)
            yield return (LevelUpKind.Level, levelText, level);
        if (broken > 0f && breakText is not null)
            yield return (LevelUpKind.Break, breakText, broken);
        if (star >= 2 && starText is not null)
            yield return (LevelUpKind.Star, starText, star - 1);
    }
}
