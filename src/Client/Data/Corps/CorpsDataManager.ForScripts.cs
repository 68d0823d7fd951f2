using Engine;

namespace GameHost;

/// <summary>What only scripts could call.</summary>
public sealed partial class CorpsDataManager
{
    // Opponents
    private readonly List<CorpsData> opponentCorps = [];
    private readonly List<WeaponData> opponentWeapons = [];

    public List<CorpsData> getCorpsOppDataList() => opponentCorps;
    public List<WeaponData> getWeaponOppDataList() => opponentWeapons;
    public Dictionary<int, CorpsData> getEnemyDictionaryCorpsData() => enemy.Corps.Records;
    public Dictionary<int, CorpsEquipData> getEnemyDictionaryCorpsEquipData() => enemy.Equips.Records;
    public CorpsEquipData? getEnemyCorpsEquipDataById(int equipId) => enemy.Equips.ById(equipId);
    public void clearEnemyCorpsData() => enemy.Corps.Records.Clear();
    public void clearEnemySoldierData() => enemy.Soldiers.Records.Clear();
    public void clearEnemyCorpsEquipData() => enemy.Equips.Records.Clear();
    public void clearEnemyCorpsSoulHeartsData() => enemy.SoulHearts.Records.Clear();
    public void addEnemyCorpsData(CorpsData data) => enemy.Corps.Records[data.CorpsId] = data;
    public void addEnemySoldierData(SoldierData data) => enemy.Soldiers.Records[data.SoldierId] = data;
    public void addEnemyCorpsEquipData(CorpsEquipData data) => enemy.Equips.Records[data.EquipId] = data;
    public void addEnemyCorpsSoulHeartsData(CorpsSoulHeartsData data) => enemy.SoulHearts.Records[data.SoulHeartId] = data;

    /// <summary>Makes the opponent of the next battle: the line-up of another player, or a group of monsters.</summary>
    public void OnUpdateCorpsOppDataList(int groupId, int battleType, int isAI)
    {
        if (config.GetCopyNPCGroupInfo(groupId) is not { } group)
            return;
        opponentCorps.Clear();
        opponentWeapons.Clear();
        if (battleType == BattleTypes.Arena || (battleType != BattleTypes.Rivals && isAI == 1))
            AddLineUp();
        else
            AddMonsters(group);
        BattleResourcesManager.AssignTroopIds(opponentCorps, BattleResourcesManager.Other_Tid);
    }

    public void OnUpdateReliefTroopsCorpData(int groupId, int battleType)
    {
        var relief = BattleReliefTroopsManager.Instance;
        relief.ClearCorpsDataList();
        if (config.GetCopyNPCGroupInfo(groupId) is { } group)
            relief.InitReliefTroopsData(group.reliefTroops);
    }

    public int getEmReliefTroopsTalkId() => FirstRelief?._talkId ?? -1;

    private void AddMonsters(CopyNpcGroupInfo group)
    {
        opponentCorps.AddRange(OpponentFactory.CorpsOf(group));
        if (opponentCorps.Count > 0)
            AddWeapons(OpponentFactory.WeaponsOf(group));
    }

    private void AddLineUp()
    {
        using var lineUp = ScriptTableReader.CallForTable("GlobalFunc", "GetPvpEmbattleData");
        opponentCorps.AddRange(OpponentFactory.CorpsOf(lineUp));
        AddWeapons(OpponentFactory.WeaponsOf(lineUp));
    }

    /// <summary>As the screens show them, all weapons of an opponent have the level of the first.</summary>
    private void AddWeapons((int Skill, int Level)[] slots) =>
        opponentWeapons.AddRange(OpponentFactory.CreateWeapons(slots.Select(place => (place.Skill, slots[0].Level))));

    // Queries
    public Dictionary<int, CorpsData> getDictionaryCorpsData() => own.Corps.Records;
    public Dictionary<int, SoldierData> getDictionarySoldierData() => own.Soldiers.Records;
    public int getDictionarySoldierDataCount() => own.Soldiers.Records.Count;
    public SoldierData? getSoldierDataByIndex(int nIndex) => own.Soldiers.ByIndex(nIndex);
    public Dictionary<int, CorpsEquipData> getDictionaryCorpsEquipData() => own.Equips.Records;
    public int getDictionaryCorpsEquipDataCount() => own.Equips.Records.Count;
    public CorpsEquipData? getCorpsEquipDataById(int nId) => own.Equips.ById(nId);
    public CorpsEquipData? getCorpsEquipDataByIndex(int nIndex) => own.Equips.ByIndex(nIndex);
    public Dictionary<int, CorpsSoulHeartsData> getDictionaryCorpsSoulHeartsData() => own.SoulHearts.Records;
    public int getDictionaryCorpsSoulHeartsDataCount() => own.SoulHearts.Records.Count;
    public CorpsSoulHeartsData? getCorpsSoulHeartsDataById(int nId) => own.SoulHearts.ById(nId);
    public CorpsSoulHeartsData? getCorpsSoulHeartsDataByIndex(int nIndex) => own.SoulHearts.ByIndex(nIndex);
    public Dictionary<int, CorpsHeartsWashEvent> getDictionaryCorpsHeartsWashEvent() => washEvents.Records;
    public int getDictionaryCorpsHeartsWashEventCount() => washEvents.Records.Count;
    public CorpsHeartsWashEvent? getCorpsHeartsWashEventById(int nId) => washEvents.ById(nId);
    public CorpsHeartsWashEvent? getCorpsHeartsWashEventByIndex(int nIndex) => washEvents.ByIndex(nIndex);
    public bool GetCorpsIsEnable(int nId) => own.Corps.ById(nId) is { Enable: true };

    /// <summary>Every corps, disabled ones included, whatever the line-up.</summary>
    public List<CorpsData> getCanEmbattleCropsArg(int nEmbattleIndex) => [.. own.Corps.Records.Values];

    public CorpsRaceData? getCorpsRaceDataByRace(int race) => races.Records.Values.FirstOrDefault(r => r.Race == race);

    /// <summary>Puts the corps of the line-up first, the stronger before the weaker, and keeps this order.</summary>
    public Dictionary<int, CorpsData> getDictionaryCorpsDataOrder() => Reorder(c => c.Formation, c => c.power);

    /// <summary>Puts the stronger corps first and keeps this order.</summary>
    public Dictionary<int, CorpsData> getDictionaryCorpsDataOrderPower() => Reorder(c => c.power, c => c.Formation);

    /// <summary>Makes a new table: one that was handed out before no longer follows the roster.</summary>
    private Dictionary<int, CorpsData> Reorder(Func<CorpsData, int> first, Func<CorpsData, int> second) =>
        own.Corps.Records = own.Corps.Records
            .OrderByDescending(entry => first(entry.Value))
            .ThenByDescending(entry => second(entry.Value))
            .ToDictionary();

    // Show models
    public const string CorpsPoolName = "CorpsPic";

    /// <summary>Show models by name, with their place in the window.</summary>
    public Dictionary<string, int> m_poolNameMap = [];

    private const int NeighboursReady = 3;
    private const int NoneShown = -1;
    private ObjectPoolManager pools = null!;
    private ObjectLimitManager? windows;
    private int lastShown = NoneShown;

    /// <summary>The line-ups are kept by the server; these two exist for the scripts that call them.</summary>
    public void InitEmbattleFromConfig()
    {
    }

    public void SaveEmbattleToConfig()
    {
    }

    /// <summary>Lines up the pictures of all corps that were looked up and may be shown.</summary>
    public void preloadCorpsShowModelTemp()
    {
        var shown = config.getBaseCorpsConfig().Values.Where(corps => corps.enable);
        List<string> images = [.. shown.Select(corps => corps._picture).OfType<string>()];
        SetShowModels(images);
        CreateLimitPool(CorpsPoolName, images);
    }

    public void CreateLimitPool(string name, List<string> names) => Windows()?.GenerateLimitObjList(name, names, 0, NeighboursReady);

    public void UpdateLimitPrefList(string name, string[] names)
    {
        SetShowModels(names);
        Windows()?.UpdateLimitPrefList(CorpsPoolName, [.. names]);
    }

    public void CreateObjPool(string name, string path, int initSize, int maxSize) => pools.CreatePool(name, initSize, maxSize, path);

    /// <summary>A show model, for which the window moves along, or an object of the pool of this name.</summary>
    public SceneObject? GetPoolObject(string name)
    {
        if (!m_poolNameMap.TryGetValue(name, out var index))
            return pools.GetObject(name);
        var steps = lastShown == NoneShown ? int.MaxValue : index - lastShown;
        lastShown = index;
        switch (steps)
        {
            case 0: return windows?.CurObjectFromLimit(CorpsPoolName);
            case 1: return windows?.NextObjectFromLimit(CorpsPoolName);
            case -1: return windows?.LastObjectFromLimit(CorpsPoolName);
            default:
                windows?.InitLimitList(CorpsPoolName, index);
                return windows?.CurObjectFromLimit(CorpsPoolName);
        }
    }

    public void ReturnObjectToPool(string name, SceneObject held)
    {
        if (m_poolNameMap.ContainsKey(name))
            windows?.ReleaseObject(name, held);
        else
            pools.Release(name, held, false);
    }

    public void DestroyObjectToPool(string name)
    {
        if (m_poolNameMap.TryGetValue(name, out var index))
            windows?.DestoryObject(CorpsPoolName, index);
        else
            pools.DestroyObject(name);
    }

    /// <summary>Show models go with their window; this exists for the scripts that call it.</summary>
    public void DestroyCorpsShowModel()
    {
    }

    private void FindPools()
    {
        pools = Facade.AddManager<ObjectPoolManager>(ManagerName.ObjectPool);
        windows = Facade.GetManager<ObjectLimitManager>(ManagerName.ObjectLimitPool);
    }

    private ObjectLimitManager? Windows()
    {
        if (windows is null)
            Log.Error("objectLimitManager is null!");
        return windows;
    }

    private void SetShowModels(IEnumerable<string> names)
    {
        m_poolNameMap.Clear();
        foreach (var (slot, name) in names.Index())
            m_poolNameMap.TryAdd(name, slot);
    }

    // Skill texts
    private readonly CorpsSkillData shownSkill = new();

    /// <summary>Name and description of a skill at a level. The next call overwrites the record that this one gives.</summary>
    public CorpsSkillData getCorpsSkillData(int skillId, int level, int breakLevel, int star, int corpsId)
    {
        (shownSkill.Name, shownSkill.Des) = ("", "");
        if (SkillAtLevel.Create(skillId, level, breakLevel, star) is not { } skill)
            return shownSkill;
        using var texts = ScriptTableReader.CallForTable("CorpsDataMgr", "GetSkillDes", skill.Id, level, breakLevel, star, corpsId);
        if (texts is null)
            return shownSkill;
        shownSkill.Name = Util.GetLuaTableValue<string>(texts, "name") ?? "";
        shownSkill.Des = Util.GetLuaTableValue<string>(texts, "des") ?? "";
        return shownSkill;
    }

    // Survivors
    private readonly TowerSurvivors survivors = new();

    public void OnUpdateWin_MagicBattleData(int battleType)
    {
        if (battleType == BattleTypes.MagicTower)
            survivors.Read();
    }

    /// <summary>Makes the corps of one side ready for a battle; in the tower those that fell before stay out.</summary>
    public void UpdateCorpsData(int camp, int battleType)
    {
        var army = camp == (int)Camp.Self ? own.Corps.Records.Values : (IEnumerable<CorpsData>)opponentCorps;
        foreach (var corps in army)
            (corps.DoBattle, corps.Enable, corps.Loadeded) = (false, true, true);
        if (battleType == BattleTypes.MagicTower)
            survivors.DisableFallen(army, camp);
    }
}
