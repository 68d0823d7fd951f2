/*
 * Hands out configuration records by id, fetching each from a Lua script function on first request
 * and keeping it in memory. A getter passes the id to its LazyRecordCache, which checks its loaded
 * records, then calls the script and stores a successful result. Caches built with FromTable copy
 * a Lua table into a new record, with ReadEffects and ReadSlots parsing what plain field copying
 * cannot; those built with FromRecord keep the object the script returns, after a preparation
 * step. Experience values bypass these caches and have their own dictionary. InstanceManager.Lua
 * must be usable before the first lookup that is not yet cached.
 */
namespace GameHost;

/// <summary>Configuration loaded on demand from scripts. Each record is created once and shared by all callers.</summary>
public sealed partial class ConfigManager : Manager
{
    /// <summary>
    /// ReadEffects runs before the record is stored, so if it throws, the exception reaches the
    /// caller, nothing is cached and the next request tries again.
    /// </summary>
    private readonly LazyRecordCache<BaseDataInfo> items =
        LazyRecordCache.FromTable<BaseDataInfo>("BaseOutfitDataMgr.FunGetById", ignoresZero: true, readMore: ReadEffects);

    private readonly LazyRecordCache<BaseCorpsInfo> corps =
        LazyRecordCache.FromTable<BaseCorpsInfo>("BaseCorpsDataMgr.FunGetById", ignoresZero: true);

    private readonly LazyRecordCache<CopyNpcGroupInfo> monsterGroups =
        LazyRecordCache.FromTable<CopyNpcGroupInfo>("BaseMonsterFormationDataMgr.FuncGetById", ignoresZero: true, readMore: ReadSlots);

    /// <summary>
    /// Without ignoresZero, id 0 is passed to the script like any other id.
    /// </summary>
    private readonly LazyRecordCache<BaseHeroInfo> heroes = LazyRecordCache.FromTable<BaseHeroInfo>("BaseHeroDataMgr.FunGetById");

    private readonly LazyRecordCache<BaseHeroSkill> heroSkills =
        LazyRecordCache.FromTable<BaseHeroSkill>("BaseHeroSkillDataMgr.FunGetById");

    private readonly LazyRecordCache<BaseDnfConfig> floors = LazyRecordCache.FromTable<BaseDnfConfig>("BaseDnfConfigDataMgr.FunGetById");

    private readonly LazyRecordCache<BaseWeaponInfo> weapons =
        LazyRecordCache.FromRecord<BaseWeaponInfo>("BaseWeaponDataMgr.GetBaseWeaponForCS", _ => { }, ignoresZero: true);

    /// <summary>
    /// Trans must run before the record is shared, and runs once because only the first successful
    /// lookup gets that far. Misses are not cached, so each repeated request for an unknown id logs
    /// the warning again; id 0 returns null silently.
    /// </summary>
    private readonly LazyRecordCache<BaseDnfRdmNodeCfgCS> nodes = LazyRecordCache.FromRecord<BaseDnfRdmNodeCfgCS>(
        "BaseDnfRdmNodeCfgDataMgr.GetBaseDnfRdmNodeCfgForCS", node => node.Trans(), ignoresZero: true,
        warning: ("BaseDnfRdmNodeCfgDataMgr.lua id=", "Not Find!"));

    private readonly LazyRecordCache<CopyJailConfigCS> jails =
        LazyRecordCache.FromRecord<CopyJailConfigCS>("BaseDnfJailDataMgr.GetBaseDnfJailForCS", jail => jail.Trans(), ignoresZero: true);

    private readonly LazyRecordCache<CopyClearConfigCS> clears = LazyRecordCache.FromRecord<CopyClearConfigCS>(
        "BaseDnfClearDataMgr.GetDnfClearCS", clear => clear.Trans(), warning: ("BaseDnfClearDataMgr()  id=", "Not Find! Ex"));

    private readonly LazyRecordCache<BaseCondition> conditions = LazyRecordCache.FromRecord<BaseCondition>(
        "BaseConditionDataMgr.GetBaseConditionForCS", condition => condition.Trans(),
        warning: ("GetBaseCondition() BaseCondition.lua id=", "Not Find! Ex"));

    private readonly LazyRecordCache<BaseDutyCS> duties = LazyRecordCache.FromRecord<BaseDutyCS>(
        "BaseDutyDataMgr.GetBaseDutyForCS", duty => duty.Trans(), warning: ("GetBaseDuty() BaseDuty.lua id=", "Not Find! Ex"));

    /// <summary>
    /// Keyed by type and level together, because the same level can need different experience for
    /// each type.
    /// </summary>
    private readonly Dictionary<(int Kind, int Level), int> experience = [];

    // Dictionaries that scripts access directly.
    public Dictionary<int, CopyClearConfigCS> ClearDic => clears.Loaded;

    /// <summary>
    /// This is the cache's live dictionary: it holds only duties already requested, and reading it
    /// loads nothing.
    /// </summary>
    public Dictionary<int, BaseDutyCS> m_BaseDuty => duties.Loaded;

    public Dictionary<int, Dictionary<int, BaseDutyCS>> m_NodeDuty { get; } = [];

    public BaseDataInfo? getBaseDataConfigByDefId(int nDefId) => items.Get(nDefId);

    public BaseCorpsInfo? getBaseCorpsConfigId(int nDefId) => corps.Get(nDefId);

    /// <summary>The corps loaded so far.</summary>
    public Dictionary<int, BaseCorpsInfo> getBaseCorpsConfig() => corps.Loaded;

    public CopyNpcGroupInfo? GetCopyNPCGroupInfo(int groupId) => monsterGroups.Get(groupId);

    public BaseHeroInfo? getBaseHeroInfoById(int nId) => heroes.Get(nId);

    public BaseHeroSkill? getBaseHeroSkillById(int nId) => heroSkills.Get(nId);

    public BaseDnfConfig? getBaseDnfConfigById(int nId) => floors.Get(nId);

    public BaseWeaponInfo? getBaseWeaponInfoById(int nId) => weapons.Get(nId);

    public BaseDnfRdmNodeCfgCS? getBaseDnfRdmNodeCfgDicById(int id) => nodes.Get(id);

    public CopyJailConfigCS? getCopyJailById(int id) => jails.Get(id);

    public CopyClearConfigCS? GetCopyClearConfig(int clearId) => clears.Get(clearId);

    public BaseCondition? GetBaseCondition(int nConditionId) => conditions.Get(nConditionId);

    public BaseDutyCS? GetBaseDuty(int nDutyId) => duties.Get(nDutyId);

    /// <summary>Returns the duties that start, end or take place at a node, in a new dictionary.</summary>
    public Dictionary<int, BaseDutyCS> GetBaseDutyInNode(int nNodeId)
    {
        using var function = InstanceManager.Lua.GetLuaFunction("BaseDutyDataMgr.GetIdListAboutNodeForCS");
        var ids = function?.Invoke<int, List<int>?>(nNodeId) ?? [];
        // Each id goes through the duty cache, so unknown ids log a warning and are dropped here.
        // The ids must lead to distinct duty.id values, since ToDictionary throws on a repeated
        // key.
        return ids.Select(GetBaseDuty).OfType<BaseDutyCS>().ToDictionary(duty => duty.id);
    }

    /// <summary>Returns the experience needed for a level; 0 if scripts do not define it. Type 1 is the player, 2 a corps.</summary>
    public int getLevelUpExp(int nType, int nLevel)
    {
        if (experience.TryGetValue((nType, nLevel), out var known))
            return known;
        using var function = InstanceManager.Lua.GetLuaFunction("BaseLevelExpDataMgr.FunGetNeedExp");
        // A missing function gives 0 without storing it, so a later call looks again. Any
        // converted result is stored, even 0.
        return function is null
            ? 0
            : experience[(nType, nLevel)] = Util.ConvertScriptValue<int>(function.Invoke<int, int, object?>(nType, nLevel));
    }

    protected override void OnCreate() => Owner.SurvivesSceneLoads = true;

    private static void ReadEffects(BaseDataInfo item, IRecordFieldSource row)
    {
        for (var i = 1; i <= 3; i++)
        {
            // Both keys are read before the test, so an unused effect must still be present as 0.
            // Type 3 with value 50 adds 3 → 50; type 3 with value 0 adds nothing.
            var (type, value) = (Required(row, $"effectType{i}"), Required(row, $"effectValue{i}"));
            if (type != 0 && value != 0)
                item.dicEffect.Add(type, value);
        }

        static int Required(IRecordFieldSource row, string key) =>
            FieldValueParser.Int(row.Text(key) ?? throw new FormatException($"BaseDataInfo: \"{key}\" is missing"));
    }

    private static void ReadSlots(CopyNpcGroupInfo group, IRecordFieldSource row)
    {
        group.auraPaths = NotEmpty(row, "auraEffectInfo")?.Split(',');
        group.nextMonsters = NotEmpty(row, "nextMonsterID")?.Split(',').Select(FieldValueParser.Int).ToArray();
        for (var slot = 1; slot <= CopyNpcGroupInfo.Slots; slot++)
        {
            // An absent monster is stored as 0, so each slot from 1 to Slots gets an entry.
            group.MonsIdDic[slot] = FieldValueParser.Int(row.Text($"monster{slot}") ?? "0");
            // "5|3|2" gives level 5, star 3 and quality 2. Absent text splits into one empty part
            // and is rejected below, so even a slot without a monster needs its info.
            var info = (row.Text($"info{slot}") ?? "").Split('|');
            if (info.Length < 3)
                throw new FormatException($"CopyNpcGroupInfo {group._groupid}: \"info{slot}\" must have the form level|star|quality");
            group.LvDic[slot] = FieldValueParser.Int(info[0]);
            group.StarDic[slot] = FieldValueParser.Int(info[1]);
            group.QualityDic[slot] = FieldValueParser.Int(info[2]);
        }
        // Blank text or "0" leaves both delays at the values the record already has.
        if (NotEmpty(row, "delayAI") is not { } delays || delays == "0")
            return;
        var parts = delays.Split('|');
        // "1.5|2" sets the own delay to 1.5 and the enemy delay to 2; "1.5" alone leaves the enemy
        // delay untouched.
        group.selfDelayAI = FieldValueParser.Float(parts[0]);
        if (parts.Length > 1)
            group.enemyDelayAI = FieldValueParser.Float(parts[1]);
    }

    /// <summary>
    /// Treats absent, empty and whitespace-only text alike as null, so callers need one check;
    /// other text comes back trimmed.
    /// </summary>
    private static string? NotEmpty(IRecordFieldSource row, string key) => row.Text(key)?.Trim() is { Length: > 0 } text ? text : null;
}
