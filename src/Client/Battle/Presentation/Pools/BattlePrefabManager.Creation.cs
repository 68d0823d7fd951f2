using Engine;

namespace GameHost;

/// <summary>Makes pools of what was counted. They grow as the battle asks.</summary>
public sealed partial class BattlePrefabManager
{
    /// <summary>What is counted for the soldiers is their greatest need; a usual fight takes one part in so many of it.</summary>
    private const int UsualNeedDivisor = 3;
    private const int MaxPrewarmed = 128;

    /// <summary>It goes with the scene that it was made in.</summary>
    private BattlePrefabCreateController Creator => field.Exists()
        ? field
        : field = new SceneObject(nameof(BattlePrefabCreateController)).Add<BattlePrefabCreateController>();

    public void CreateUnitPrefabToObjPool(int camp)
    {
        var number = 0;
        foreach (var record in SoldiersOf((Camp)camp).Records.Values)
            CreateSoldierPool(record, camp, initSize: 1, ++number);
    }

    /// <summary>Both camps share these pools. They are filled now, so that the first clash does not stall to make its effects.</summary>
    public void CreateSkillsPrefabToObjPool(int camp)
    {
        foreach (var record in LinkedOf((Camp)camp).Records.Values)
            FillSkillPool(record);
    }

    public void CreateCorpsDataExtPrefabToPoll()
    {
        foreach (var record in CorpsDataExtResInfoDic.Values)
            CreateOrFill(record, record._count);
    }

    public void CreateWeaponAndGodPrefabToPoll()
    {
        foreach (var record in WeaponSkillsPrefabResInfoDic.Values)
            CreateOrFill(record, record._count);
        foreach (var record in GodSkillsPrefabResInfoDic.Values)
            CreatePool(record, record._count);
    }

    /// <summary>The pool of the cut-scene of the map on which the next opponent stands, if it has one.</summary>
    public void PreLoadBattleGCPrefab()
    {
        using var opponent = ScriptTableReader.CallForTable("GlobalFunc", "GetCorpsOppData");
        if (opponent is null)
        {
            Log.Info("find not battleDataTable data ");
            return;
        }
        if (Config.GetCopyNPCGroupInfo(Util.GetLuaTableValue<int>(opponent, "monsterId")) is not { } group)
            return;
        if (Config.GetCGBattleDataDic().GetValueOrDefault(group.mapid) is { CGPrefab.Length: > 0, CGPrefabPath.Length: > 0 } cutScene)
            CreateBattleObjPool(cutScene.CGPrefab, cutScene.CGPrefabPath, initSize: 1, maxSize: 2);
    }

    private static bool HasPool(string poolName) => Pools.GetPool(poolName) is not null;

    private void CreatePool(BattlePrefabResInfo record, int initSize) =>
        CreateBattleObjPool(record._modeName, record._modePath, initSize, record._maxCount);

    /// <summary>False when the pool was there already, and large enough.</summary>
    private bool CreateOrFill(BattlePrefabResInfo record, int size)
    {
        var shared = Pools.GetPool(record._modeName);
        if (shared?.PoolSize >= size)
            return false;
        if (shared is null)
            CreatePool(record, size);
        else
            ReSetPoolSize(record._modeName, size, record._maxCount);
        return true;
    }

    /// <summary>Summoned figures are too dear to be made in the middle of the fight, so all of them are made ahead.</summary>
    private bool FillSkillPool(BattlePrefabResInfo record)
    {
        var isFigure = BattleWarriorManager.Instance.WarriorDataDic.Values.Any(kind => kind._modeName == record._modeName);
        return CreateOrFill(record, Math.Clamp(isFigure ? record._count : record._count / UsualNeedDivisor, 1, MaxPrewarmed));
    }

    /// <summary>A pool that is left from an earlier battle must have room for this army, however small that one was.</summary>
    private void CreateSoldierPool(BattlePrefabResInfo record, int camp, int initSize, int number)
    {
        var poolName = PoolOf(record._modeName, camp);
        Creator.CreateBattleObjPool(Pools, poolName, record._modePath, initSize, record._maxCount, number);
        Pools.GetPool(poolName)?.RaiseMaxSize(record._maxCount);
    }
}
