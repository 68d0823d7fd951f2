using System.Text.Json.Nodes;
using Engine;
using ResManager;

namespace GameHost;

/// <summary>
/// The file "Config/ResPath": groups of resources that should be in memory before the first battle. Which of them are loaded depends on the
/// device and on the player's progress.
/// </summary>
internal static class PreloadConfigReader
{
    private const string FileName = "Config/ResPath";

    /// <summary>
    /// Group of resources that is never preloaded: only a new player's first battle needs it, and nothing is preloaded before that.
    /// </summary>
    private const string FirstBattleGroup = "specialBattleRes";

    /// <summary>Group with the effects of hero skills. Each of its rows belongs to a skill.</summary>
    private const string HeroSkillEffectsGroup = "battleGodEffect";

    /// <summary>Names of the resources to load, by group and in the order of the file.</summary>
    /// <exception cref="FormatException">A level in the file is not a whole number.</exception>
    public static Dictionary<string, List<string>> Read()
    {
        var groups = new Dictionary<string, List<string>>();
        var level = Preferences.GetInt(DevicePerformance.LoadLevel);
        var battles = Preferences.GetInt("specialBattleIsOver");
        if (battles < 2 || level < 2 || ResourceLoad.LoadTextAsset(FileName, bAfterRemove: true) is not { } file)
            return groups;
        var skills = HeroSkills();
        foreach (var (name, value) in JsonTextConverter.Parse(file.Bytes)!.AsObject())
        {
            if (name == FirstBattleGroup || value is not JsonArray rows)
                continue;
            var paths = rows.OfType<JsonObject>().Where(r => IsWanted(r, name, level, skills)).Select(r => r["path"].Text()).ToList();
            if (paths.Count > 0)
                groups.TryAdd(name, paths);
        }
        return groups;
    }

    private static bool IsWanted(JsonObject row, string group, int level, HashSet<string> skills)
    {
        if (level < (row["resLv"] is { } needed ? needed.Int() : 1))
            return false;
        if (group == HeroSkillEffectsGroup && row["key"] is { } skill && !skills.Contains(skill.Text()))
            return false;
        return row["path"] is not null;
    }

    /// <summary>The ids of the player's hero skills.</summary>
    private static HashSet<string> HeroSkills() =>
        [.. Preferences.GetText(GodsDataManager.BattleSkillsKey)
            .Split(',', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries)];
}
