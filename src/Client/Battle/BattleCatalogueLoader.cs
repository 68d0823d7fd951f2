namespace GameHost;

/// <summary>Fills the catalogues of the battle from the scripts' tables, when the game is launched.</summary>
public static class BattleCatalogueLoader
{
    /// <summary>
    /// The tables, each to be loaded by a call of its own, in their order: what others refer to comes first. A missing one raises an error.
    /// </summary>
    public static IEnumerable<Action> LoadActions()
    {
        var skills = BattleSkillsManager.Instance;
        return
        [
            Load("SkillsConfigExt", skills.initConfig),
            Load("SkillsConfig", skills.initConfig),
            Load("SkillsConfigExt_1", skills.initConfig),
            Load("SequenceSkillsConfig", skills.initSequenceSkills),
            Load("MoraleConfig", skills.initSequenceSkills),
            Load("PassiveConditions", skills.initPassiveConditions),
            Load("PassiveResults", skills.initPassiveResults),
            Load("PassiveSkillsConfig", skills.initSequencePassiveSkills),
            Load("BaseSoldierDataMgr", _ => BattleWarriorManager.Instance.InitConfigs()),
        ];
    }

    private static Action Load(string table, Func<string, bool> load) => () =>
    {
        if (!load(table))
            throw new InvalidDataException($"The game cannot start without its table \"{table}\".");
    };
}
