namespace GameHost;

/// <summary>Loads the battle's data tables from the scripts into their managers when the game starts.</summary>
public static class BattleTableLoader
{
    /// <summary>
    /// Returns the actions that load the battle's data tables, one per table, in the order in which they must run. An action throws if its
    /// table is missing.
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
