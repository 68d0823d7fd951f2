using System.Text.Json.Nodes;
using Engine;

namespace GameHost;

/// <summary>The player's heroes and their skills.</summary>
public sealed class GodsDataManager : Manager
{
    /// <summary>A preference with what the player's heroes cast in a battle, separated by commas.</summary>
    internal const string BattleSkills = "lockGodSkills";

    private readonly Dictionary<int, GodData> gods = [];
    private readonly List<int> skills = [];
    private readonly GodSkillData shownSkill = new();

    private ConfigManager config = null!;

    public int CurGodId { get; set; }

    /// <summary>One level for all heroes.</summary>
    public int MainSkillLv { get; set; }

    public GodData? GetGodCur() => GetGodDataById(CurGodId);

    public GodData? GetGodDataById(int godId) => gods.GetValueOrDefault(godId);

    public Dictionary<int, GodData> GetGodsData() => gods;

    public List<int> GetSkillList() => skills;

    /// <summary>A hero's skill at a level, as the screens show it. The next call overwrites the record that this one gives.</summary>
    public GodSkillData GetGodSkillData(int skillId, int level)
    {
        var skill = SkillAtLevel.Create(skillId, level, breakLevel: 0, star: 0);
        if (skill is not { Kind: SkillsType.Initiative or SkillsType.Passive })
            skill = null;
        (shownSkill.Name, shownSkill.Des, shownSkill.CD) = (skill?.Name ?? "", skill?.Des ?? "", skill?.Cooldown ?? 0);
        return shownSkill;
    }

    protected override void OnCreate()
    {
        config = InstanceManager.Config;
        ServerMessageListener.Listen(ServerMessageId.Heroes, data =>
        {
            // A batch may bring the message without them.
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
        var hero = config.getBaseHeroInfoById(id);
        return new GodData
        {
            GodId = id,
            passiveSkill = hero?.passiveSkill ?? 0,
            Skill = hero is null ? 0 : config.getBaseHeroSkillById(hero.skill)?.affectBattle ?? 0,
        };
    }

    /// <summary>The next start makes what these skills need ready before the player asks for it.</summary>
    private void SaveBattleSkills() =>
        Preferences.Set(BattleSkills, string.Concat(gods.Values.Select(g => $"{g.Skill},")));
}
