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
    /// Group of resources for a new player's first battle. It is never preloaded, because preloading only begins after that battle.
    /// </summary>
    private const string FirstBattleGroup = "specialBattleRes";

    /// <summary>Group of resources with the effects of heroes' skills. Only those of the player's own skills are preloaded.</summary>
    private const string HeroSkillEffectsGroup = "battleGodEffect";

    /// <summary>
    /// Returns the names of the resources to preload on this device, by group and in the order of the file.
    /// Empty if nothing is to be preloaded.
    /// </summary>
    /// <exception cref="FormatException">A level in the file is not a whole number.</exception>
    public static Dictionary<string, List<string>> Read()
    {
        var groups = new Dictionary<string, List<string>>();
        var level = Preferences.GetInt(DevicePerformance.LoadLevel);
        var battles = Preferences.GetInt("specialBattleIsOver");
        if (battles < 2 || level < 2 || ResourceLoad.LoadTextAsset(FileName, bAfterRemove: true) is not { } file)
            return groups;
        var skills = HeroSkills();
        foreach (var (name, value) in JsonText.Parse(file.Bytes)!.AsObject())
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

    /// <summary>Returns the ids of the skills that the player's heroes use in battle.</summary>
    private static HashSet<string> HeroSkills() =>
        [.. Preferences.GetText(GodsDataManager.BattleSkillsKey)
            .Split(',', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries)];
}
