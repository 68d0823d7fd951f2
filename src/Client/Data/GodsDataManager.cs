using System.Text.Json.Nodes;
using Engine;

namespace GameHost;

/// <summary>The player's heroes and their skills.</summary>
public sealed class GodsDataManager : Manager
{
    /// <summary>Preference key of the ids of the skills that the player's heroes use in battle, separated by commas.</summary>
    internal const string BattleSkillsKey = "lockGodSkills";

    private readonly Dictionary<int, GodData> gods = [];
    private readonly List<int> skills = [];
    private readonly GodSkillData shownSkill = new();

    public int CurGodId { get; set; }

    /// <summary>Level shared by all heroes.</summary>
    public int MainSkillLv { get; set; }

    private static ConfigManager Config => InstanceManager.Config;

    public GodData? GetGodCur() => GetGodDataById(CurGodId);

    public GodData? GetGodDataById(int godId) => gods.GetValueOrDefault(godId);

    public Dictionary<int, GodData> GetGodsData() => gods;

    public List<int> GetSkillList() => skills;

    /// <summary>Returns a hero's skill at a level, for display. The returned record is reused by the next call.</summary>
    public GodSkillData GetGodSkillData(int skillId, int level)
    {
        var skill = SkillDisplayInfo.Create(skillId, level, breakLevel: 0, star: 0);
        if (skill is not { Kind: SkillsType.Initiative or SkillsType.Passive })
            skill = null;
        shownSkill.Name = skill?.Name ?? "";
        shownSkill.Des = skill?.Des ?? "";
        shownSkill.CD = skill?.Cooldown ?? 0;
        return shownSkill;
    }

    protected override void OnCreate()
    {
        ServerMessageSubscriptions.Listen(ServerMessageIds.Heroes, data =>
        {
            // A batch update may contain this message without the heroes.
            if (data["heroInfo"] is JsonObject heroes)
                ReadHeroes(heroes);
        });
    }

    private void ReadHeroes(JsonObject data)
    {
        CurGodId = data.Read<int>("curHero");
        MainSkillLv = data.Read<int>("mainSkillLv");
        gods.Clear();
        if (data["herosList"] is JsonArray heroes)
        {
            foreach (var id in heroes.Select(h => h.Int()))
                gods[id] = CreateHero(id);
            SaveBattleSkills();
        }
        if (data["skillsList"] is JsonArray ids)
        {
            skills.Clear();
            skills.AddRange(ids.Select(s => s.Int()).Distinct());
        }
    }

    private GodData CreateHero(int id)
    {
        var hero = Config.getBaseHeroInfoById(id);
        return new GodData
        {
            GodId = id,
            passiveSkill = hero?.passiveSkill ?? 0,
            Skill = hero is null ? 0 : Config.getBaseHeroSkillById(hero.skill)?.affectBattle ?? 0,
        };
    }

    /// <summary>
    /// Stores the skills that the heroes use in battle in the preferences, so that the next start of the game can preload their effects.
    /// </summary>
    private void SaveBattleSkills() =>
        Preferences.Set(BattleSkillsKey, string.Concat(gods.Values.Select(g => $"{g.Skill},")));
}
