/*
 * Turns the scripts' battle request into the enemy's side of a fight, wave by wave.
 * OnloadingCopyData reads the request, queues the later monster groups, sets up the field through
 * BeginWave, and then fills CorpsOppDataList from a rival's line-up, the tower's line-up or the
 * monster group. OnLoadingNextMonsterData takes the next group from that queue and repeats the
 * field and army steps. Both ways end in SetEnemyArmy, which replaces the corps, weapons and lord
 * and draws troop ids from a counter that runs on across waves.
 */
using Engine;
using Lua;

namespace GameHost;

/// <summary>The battle that scripts request, and the enemy's army in each wave.</summary>
public sealed partial class BattleResourcesManager
{
    /// <summary>Id of the special battle, which has predefined armies, if the scripts' request specifies none.</summary>
    private const int DefaultSpecialBattle = 2;

    // Id of the table with the damage bonuses of the stronger side in the arena; TowerGapTable is the one for the tower. In other battles,
    // the monster group selects the table.
    private const int ArenaGapTable = 100;
    private const int TowerGapTable = 101;

    /// <summary>
    /// Next free troop id. It advances by 100 per corps and restarts only in ClearData: three corps
    /// get 200000, 200100 and 200200, and the next wave starts at 200300.
    /// </summary>
    private uint nextOtherTid = Other_Tid;

    /// <summary>Reads the battle that scripts request, and creates the enemy's first army.</summary>
    /// <exception cref="InvalidDataException">Scripts request no battle, or a battle against an unknown monster group.</exception>
    public void OnloadingCopyData()
    {
        using var request = CallScript("GetCorpsOppData");
        InitialSkillID = Util.GetLuaTableValue<string>(request, "initialSkill");
        SpecialBattleID = Util.GetLuaTableValue<int>(request, "specialBattleID") is >= 1 and var special ? special : DefaultSpecialBattle;
        BattleType = Util.GetLuaTableValue<int>(request, "battleType");
        MonsterGroupID = Util.GetLuaTableValue<int>(request, "monsterId");
        Log.Info($"-----------------cur MonsterID = {MonsterGroupID}");
        var group = Config.GetCopyNPCGroupInfo(MonsterGroupID)
            ?? throw new InvalidDataException($"Monster group {MonsterGroupID} does not exist.");
        mNextMonsterInfos.Clear();
        // Ids without a monster group are dropped here, so they shorten the queue instead of
        // failing later.
        mNextMonsterInfos.AddRange((group.nextMonsters ?? []).Select(Config.GetCopyNPCGroupInfo).OfType<CopyNpcGroupInfo>());

        // Must precede the army: it sets DespicableId from the group, which the arena and tower
        // tables then override.
        BeginWave(group);
        BattleCGManager.Instance.InitData(group.mapid);
        var isPlayer = Util.GetLuaTableValue<int>(request, "isAi") == 1;
        // The "or" alternatives form one pattern, so isPlayer is required for all three battle
        // types.
        if (isPlayer && BattleType is BattleTypeIds.Arena or BattleTypeIds.Rivals or BattleTypeIds.MagicTower)
            SetRivalArmy();
        else
            SetMonsterArmy(group, IsTower ? TowerCorps(group) : OpponentCorpsFactory.CorpsOf(group));
        // Runs after the army is filled, because DisableFallen works on its corps. SetCorpDate
        // later skips those that are disabled.
        if (IsTower)
        {
            DespicableId = TowerGapTable;
            survivors.Read();
            survivors.DisableFallen(CorpsOppDataList, (int)Camp.Enemy);
        }
    }

    /// <summary>Creates the enemy's army for the next wave, if any.</summary>
    public void OnLoadingNextMonsterData()
    {
        if (mNextMonsterInfos is not [var group, ..])
            return;
        mNextMonsterInfos.RemoveAt(0);
        BeginWave(group);
        SetMonsterArmy(group, OpponentCorpsFactory.CorpsOf(group));
    }

    private static LuaTable CallScript(string function) =>
        ScriptTableHelper.CallForTable("GlobalFunc", function)
        ?? throw new InvalidDataException($"find not battleDataTable data ({function})");

    private static IEnumerable<CorpsData> TowerCorps(CopyNpcGroupInfo group)
    {
        using var lineUp = ScriptTableHelper.CallForTable("GlobalFunc", "GetMagicBattleInfo");
        // Parts splits the strings into arrays before lineUp is disposed; only the creation of
        // corps is deferred. Zip stops at the shortest list, and idStr affects nothing but that
        // count: "7#8", "31#32" and "1#4" give base 31 in slot 1 and base 32 in slot 4.
        return Parts("idStr").Zip(Parts("baseIdStr"), Parts("slotStr"))
            .Select(corps => new CorpsData(FieldValueParser.Int(corps.Second), 0, FieldValueParser.Int(corps.Third), group));

        string[] Parts(string key) =>
            lineUp is null ? [] : Util.GetLuaTableValue<string>(lineUp, key)?.Split('#', StringSplitOptions.RemoveEmptyEntries) ?? [];
    }

    private void BeginWave(CopyNpcGroupInfo group)
    {
        (mCurNpcGroupInfo, DespicableId) = (group, group.despicableId);
        if (group.bosshp != 0)
            BattleMusicPlayer.Play("battleBossBgm");
        OnLoadingMapData(group.mapid, group.tdot, group.ambush, group.condition);
        BattleReliefTroopsManager.Instance.InitReliefTroopsData(group.reliefTroops);
    }

    private void SetMonsterArmy(CopyNpcGroupInfo group, IEnumerable<CorpsData> army)
    {
        var lord = new RoleData { Intelligence = group.intelligence, Knowledge = group.knowledge, Level = group.roleLv };
        SetEnemyArmy(army, OpponentCorpsFactory.WeaponsOf(group), lord);
        // Goes through the stored list, not the army parameter, whose deferred query could create
        // new corps when enumerated again.
        foreach (var factors in CorpsOppDataList.Select(corps => corps.baseMonsterFormationData!))
            (factors.knowledge, factors.intelligence) = (group.knowledge, group.intelligence);
    }

    private void SetRivalArmy()
    {
        using var lineUp = CallScript("GetPvpEmbattleData");
        var lord = new RoleData();
        // The last row wins; without rows, the lord keeps the defaults of RoleData.
        if (ScriptTableHelper.Rows(lineUp, "pvpTargetRoleData").LastOrDefault() is { } profile)
            RecordReader<RoleData>.Read(lord, new LuaTableRecordFieldSource(profile));
        // The army is enumerated inside this call, while lineUp is still open.
        SetEnemyArmy(OpponentCorpsFactory.CorpsOf(lineUp), OpponentCorpsFactory.WeaponsOf(lineUp), lord);
        DespicableId = ArenaGapTable;
        foreach (var corps in CorpsOppDataList)
            Roster.SetCorpsSkillsLv(corps, Roster.getEnemyCorpsDataById(corps.CorpsId));
    }

    private void SetEnemyArmy(IEnumerable<CorpsData> army, (int Skill, int Level)[] weapons, RoleData lord)
    {
        CorpsOppDataList.Clear();
        CorpsOppDataList.AddRange(army);
        nextOtherTid = AssignTroopIds(CorpsOppDataList, nextOtherTid);
        (enemyWeapons, enemyLord) = ([.. OpponentCorpsFactory.CreateWeapons(weapons)], lord);
    }
}
