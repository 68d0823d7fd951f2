/*
 * Stores configuration that scripts register and that is later looked up by id. Records go in
 * through TryAdd, so the order of calls decides which duplicate stays. Getters for a single record
 * return null for an unknown id, except the one for god skill charges, which falls back to a
 * default. Getters for a whole dictionary return the stored collection itself, so edits by a
 * caller change the configuration. Gap tables and preload lists have a second level, created when
 * its key is first used.
 */
namespace GameHost;

/// <summary>Configuration records created and added by scripts. If an id is added twice, the first record is kept.</summary>
public sealed partial class ConfigManager
{
    private readonly Dictionary<int, BattleEndingCondition> endingConditions = [];
    private readonly Dictionary<int, BattleVictoryCondition> victoryConditions = [];
    private readonly Dictionary<int, MilitaryDeployment> deployments = [];
    private readonly Dictionary<int, BattleMap> maps = [];
    private readonly Dictionary<int, Ambush> ambushes = [];
    private readonly Dictionary<int, BuildingsData> buildings = [];
    private readonly Dictionary<int, RefreshMonsterData> waves = [];
    private readonly Dictionary<int, SpecialBattlesData> specialBattles = [];
    private readonly Dictionary<int, BattleCGData> cutScenes = [];
    private readonly Dictionary<int, BaseWeaponComboInfo> weaponCombos = [];
    private readonly Dictionary<int, GodSkillsChargedData> godCharges = [];
    /// <summary>
    /// The outer key selects a table and the inner key a row in it, so the same row key can occur
    /// in several tables.
    /// </summary>
    private readonly Dictionary<int, Dictionary<int, DespicableData>> levelGaps = [];
    private readonly Dictionary<int, Dictionary<int, DespicableData>> powerGaps = [];
    private readonly Dictionary<string, List<BattlePreloadData>> preloads = [];
    /// <summary>
    /// GetBattleResPathDic returns this instance, so an entry that a caller writes there is stored
    /// here.
    /// </summary>
    private readonly Dictionary<string, string> battleResources = [];

    /// <summary>
    /// The result of TryAdd is ignored, so a second record with the same conditionID is dropped
    /// without an error. The id is read at this moment: set it before adding, because changing it
    /// later does not move the record to another key.
    /// </summary>
    public void AddBattleEndCondition(BattleEndingCondition data) => endingConditions.TryAdd(data.conditionID, data);

    public BattleEndingCondition? GetBattleEndingConditionInfo(int GroupId) => endingConditions.GetValueOrDefault(GroupId);

    public void AddBattleVictoryConditions(BattleVictoryCondition data) => victoryConditions.TryAdd(data.conditionID, data);

    public BattleVictoryCondition? GetBattleVictoryCondition(int conditionID) => victoryConditions.GetValueOrDefault(conditionID);

    public void AddBattleBaseTdot(MilitaryDeployment data) => deployments.TryAdd(data.embattle_id, data);

    public MilitaryDeployment? GetMilitaryDeploymentInfo(int GroupId) => deployments.GetValueOrDefault(GroupId);

    public void AddBattleTerrain(BattleMap data) => maps.TryAdd(data.mapid, data);

    public BattleMap? GetBattleMapInfo(int GroupId) => maps.GetValueOrDefault(GroupId);

    public void AddBattleAmbush(Ambush data) => ambushes.TryAdd(data.ambush_id, data);

    public Ambush? GetAmbushInfo(int GroupId) => ambushes.GetValueOrDefault(GroupId);

    /// <summary>
    /// Keyed by map and not by building, so a map has at most one record here.
    /// </summary>
    public void AddBattleBuilding(BuildingsData data) => buildings.TryAdd(data.mapid, data);

    public BuildingsData? GetBuildingsData(int mapID) => buildings.GetValueOrDefault(mapID);

    public void AddBattleRefreshMonster(RefreshMonsterData data) => waves.TryAdd(data.refreshID, data);

    public RefreshMonsterData? GetRefreshMonsterData(int refreshID) => waves.GetValueOrDefault(refreshID);

    public void AddSpecialBattleConfig(SpecialBattlesData data) => specialBattles.TryAdd(data.specialID, data);

    /// <summary>
    /// Assigning to the returned dictionary replaces a record directly and so bypasses the rule
    /// that the first one is kept.
    /// </summary>
    public Dictionary<int, SpecialBattlesData> GetSpecialBattleData() => specialBattles;

    public void AddBattleCGData(BattleCGData data) => cutScenes.TryAdd(data.mapID, data);

    public Dictionary<int, BattleCGData> GetCGBattleDataDic() => cutScenes;

    public void AddBaseWeaponComboInfo(BaseWeaponComboInfo data) => weaponCombos.TryAdd(data.id, data);

    public Dictionary<int, BaseWeaponComboInfo> getBaseWeaponComboInfo() => weaponCombos;

    /// <summary>
    /// A record added with mMapId 0 becomes the default for maps that have none of their own.
    /// </summary>
    public void AddGodSkillsChargeData(GodSkillsChargedData data) => godCharges.TryAdd(data.mMapId, data);

    /// <summary>Returns the record of the map, else that of map 0, else an empty one.</summary>
    public GodSkillsChargedData GetGodSkillsChargedData(int mapID) =>
        godCharges.GetValueOrDefault(mapID) ?? godCharges.GetValueOrDefault(0) ?? new GodSkillsChargedData();

    /// <summary>
    /// Adding row 10 to table 1 twice keeps the first record, while adding row 10 to table 2 stores
    /// a separate one.
    /// </summary>
    public void AddLvDespicableConfig(int tmpKey, int despicableKey, DespicableData data) => AddGap(levelGaps, tmpKey, despicableKey, data);

    /// <summary>
    /// Null until the first row of the table is added; after that, the live rows.
    /// </summary>
    public Dictionary<int, DespicableData>? GetBattleLvDespicableDic(int id) => levelGaps.GetValueOrDefault(id);

    public void AddPowerDespicableConfig(int tmpKey, int despicableKey, DespicableData data) =>
        AddGap(powerGaps, tmpKey, despicableKey, data);

    public Dictionary<int, DespicableData>? GetBattlePowDespicableDic(int id) => powerGaps.GetValueOrDefault(id);

    /// <summary>Appends a row to the list with this key; duplicates are allowed.</summary>
    public void AddBattlePreloadData(string tmpKey, BattlePreloadData data)
    {
        // The chained assignment stores the new list and also points rows at it, so the row added
        // next lands in the stored list.
        if (!preloads.TryGetValue(tmpKey, out var rows))
            preloads[tmpKey] = rows = [];
        rows.Add(data);
    }

    public Dictionary<string, List<BattlePreloadData>> GetBattlePrealoadDataDic() => preloads;

    public Dictionary<string, string> GetBattleResPathDic() => battleResources;

    /// <summary>
    /// Shared by the level and power tables, which differ only in the dictionary passed in.
    /// </summary>
    private static void AddGap(Dictionary<int, Dictionary<int, DespicableData>> tables, int table, int row, DespicableData data)
    {
        if (!tables.TryGetValue(table, out var rows))
            tables[table] = rows = [];
        // The first record is kept for each row within its table, matching the behaviour of the
        // single-level dictionaries.
        rows.TryAdd(row, data);
    }
}
