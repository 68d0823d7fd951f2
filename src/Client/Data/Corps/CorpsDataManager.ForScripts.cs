using Engine;

namespace GameHost;

/// <summary>Members called only by scripts.</summary>
public sealed partial class CorpsDataManager
{
    /// <summary>Corps of the next battle's opponent, in the order of their deployment slots.</summary>
    private readonly List<CorpsData> opponentCorps = [];

    /// <summary>Weapons of the next battle's opponent, in the order of their slots.</summary>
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

    /// <summary>Creates the opponent of the next battle: the line-up of another player, or a monster group.</summary>
    public void OnUpdateCorpsOppDataList(int groupId, int battleType, int isAI)
    {
        if (Config.GetCopyNPCGroupInfo(groupId) is not { } group)
            return;
        opponentCorps.Clear();
        opponentWeapons.Clear();
        if (battleType == BattleTypeIds.Arena || (battleType != BattleTypeIds.Rivals && isAI == 1))
            AddLineUp();
        else
            AddMonsters(group);
        BattleResourcesManager.AssignTroopIds(opponentCorps, BattleResourcesManager.Other_Tid);
    }

    public void OnUpdateReliefTroopsCorpData(int groupId, int battleType)
    {
        var relief = BattleReliefTroopsManager.Instance;
        relief.ClearCorpsDataList();
        if (Config.GetCopyNPCGroupInfo(groupId) is { } group)
            relief.InitReliefTroopsData(group.reliefTroops);
    }

    public int getEmReliefTroopsTalkId() => FirstRelief?._talkId ?? -1;

    private void AddMonsters(CopyNpcGroupInfo group)
    {
        opponentCorps.AddRange(OpponentCorpsFactory.CorpsOf(group));
        if (opponentCorps.Count > 0)
            AddOpponentWeapons(OpponentCorpsFactory.WeaponsOf(group));
    }

    private void AddLineUp()
    {
        using var lineUp = ScriptTableHelper.CallForTable("GlobalFunc", "GetPvpEmbattleData");
        opponentCorps.AddRange(OpponentCorpsFactory.CorpsOf(lineUp));
        AddOpponentWeapons(OpponentCorpsFactory.WeaponsOf(lineUp));
    }

    /// <summary>Adds weapons to the next battle's opponent. All get the level of the first one, because the screens show it so.</summary>
    private void AddOpponentWeapons((int Skill, int Level)[] slots) =>
        opponentWeapons.AddRange(OpponentCorpsFactory.CreateWeapons(slots.Select(slot => (slot.Skill, slots[0].Level))));

    // The player's army, by id or by position in the table.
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

    /// <summary>Returns all corps, including disabled ones, for any line-up.</summary>
    public List<CorpsData> getCanEmbattleCropsArg(int nEmbattleIndex) => [.. own.Corps.Records.Values];

    public CorpsRaceData? getCorpsRaceDataByRace(int race) => races.Records.Values.FirstOrDefault(r => r.Race == race);

    /// <summary>Permanently reorders the corps: those in the line-up first, then by descending power.</summary>
    public Dictionary<int, CorpsData> getDictionaryCorpsDataOrder() => ReorderCorps(c => c.Formation, c => c.power);

    /// <summary>Permanently reorders the corps by descending power.</summary>
    public Dictionary<int, CorpsData> getDictionaryCorpsDataOrderPower() => ReorderCorps(c => c.power, c => c.Formation);

    /// <summary>
    /// Sorts the player's corps by two keys, highest first, into a new dictionary, which replaces the previous one and is returned. Callers
    /// that hold the previous one no longer see which corps are added or removed.
    /// </summary>
    private Dictionary<int, CorpsData> ReorderCorps(Func<CorpsData, int> first, Func<CorpsData, int> second) =>
        own.Corps.Records = own.Corps.Records
            .OrderByDescending(entry => first(entry.Value))
            .ThenByDescending(entry => second(entry.Value))
            .ToDictionary();

    // Models of corps for the screens. A sliding window keeps the neighbours of the one that is shown.
    public const string CorpsPoolName = "CorpsPic";

    /// <summary>The models in the sliding window by name, with their index.</summary>
    public Dictionary<string, int> m_poolNameMap = [];

    private const int NeighboursReady = 3;
    private const int NoneShown = -1;
    private ObjectPoolManager pools = null!;
    private ObjectLimitManager? windows;
    private int lastShown = NoneShown;

    /// <summary>Does nothing: the server stores line-ups. Kept for scripts that call it, like <see cref="SaveEmbattleToConfig"/>.</summary>
    public void InitEmbattleFromConfig()
    {
    }

    public void SaveEmbattleToConfig()
    {
    }

    /// <summary>Fills the sliding window with the images of all visible corps loaded so far.</summary>
    public void preloadCorpsShowModelTemp()
    {
        var shown = Config.getBaseCorpsConfig().Values.Where(corps => corps.enable);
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

    /// <summary>Returns a show model, moving the sliding window to it, or else an object from the pool with this name.</summary>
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

    /// <summary>Does nothing: show models are released with their window. Kept for scripts that call it.</summary>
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

    /// <summary>Result of <see cref="getCorpsSkillData"/>, which fills and returns the same record in each call.</summary>
    private readonly CorpsSkillData shownSkill = new();

    /// <summary>Returns the name and description of a skill at the given levels. The returned record is reused by the next call.</summary>
    public CorpsSkillData getCorpsSkillData(int skillId, int level, int breakLevel, int star, int corpsId)
    {
        (shownSkill.Name, shownSkill.Des) = ("", "");
        if (SkillDisplayInfo.Create(skillId, level, breakLevel, star) is not { } skill)
            return shownSkill;
        using var texts = ScriptTableHelper.CallForTable("CorpsDataMgr", "GetSkillDes", skill.Id, level, breakLevel, star, corpsId);
        if (texts is null)
            return shownSkill;
        shownSkill.Name = Util.GetLuaTableValue<string>(texts, "name") ?? "";
        shownSkill.Des = Util.GetLuaTableValue<string>(texts, "des") ?? "";
        return shownSkill;
    }

    /// <summary>Soldiers that have survived the last battle in the magic tower, on both sides.</summary>
    private readonly MagicTowerSurvivors survivors = new();

    public void OnUpdateWin_MagicBattleData(int battleType)
    {
        if (battleType == BattleTypeIds.MagicTower)
            survivors.Read();
    }

    /// <summary>Prepares the corps of one side for a battle. In the magic tower, corps that were wiped out before are disabled.</summary>
    public void UpdateCorpsData(int camp, int battleType)
    {
        var army = camp == (int)Camp.Self ? own.Corps.Records.Values : (IEnumerable<CorpsData>)opponentCorps;
        foreach (var corps in army)
        {
            corps.DoBattle = false;
            corps.Enable = true;
            corps.Loadeded = true;
        }
        if (battleType == BattleTypeIds.MagicTower)
            survivors.DisableFallen(army, camp);
    }
}
