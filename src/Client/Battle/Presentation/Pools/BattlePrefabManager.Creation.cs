using Engine;

namespace GameHost;

/// <summary>Creates pools for the objects that were counted. A pool grows when a battle needs more.</summary>
public sealed partial class BattlePrefabManager
{
    /// <summary>
    /// The initial size of a pool for skills is the counted number of objects, divided by this. The count is the maximum that soldiers
    /// could need at once, but a typical fight needs only this part of it.
    /// </summary>
    private const int TypicalUseDivisor = 3;
    private const int MaxPrewarmed = 128;

    /// <summary>Component that runs the routines for creating pools. Created on first use, and destroyed with the current scene.</summary>
    private BattlePrefabCreateController Creator => field.Exists()
        ? field
        : field = new SceneObject(nameof(BattlePrefabCreateController)).Add<BattlePrefabCreateController>();

    public void CreateUnitPrefabToObjPool(int camp)
    {
        var number = 0;
        foreach (var record in SoldiersOf((Camp)camp).Records.Values)
            CreateSoldierPool(record, camp, initSize: 1, ++number);
    }

    /// <summary>
    /// Creates and fills the pools for the skills of a camp, because creating objects during the first clash would cause a stall. Both
    /// camps share these pools.
    /// </summary>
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

    /// <summary>Creates the pool for the cut-scene of the next opponent's map, if any.</summary>
    public void PreLoadBattleGCPrefab()
    {
        using var opponent = ScriptTableHelper.CallForTable("GlobalFunc", "GetCorpsOppData");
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

    /// <summary>
    /// Creates the pool for a counted object, or enlarges it to <paramref name="size"/> objects.
    /// Returns false if it is already large enough.
    /// </summary>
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

    /// <summary>
    /// Creates or enlarges the pool for an object that skills need, and returns false if it is already large enough. Summoned soldiers take
    /// too long to create during the fight: all of them are created in advance.
    /// </summary>
    private bool FillSkillPool(BattlePrefabResInfo record)
    {
        var isFigure = BattleWarriorManager.Instance.WarriorDataDic.Values.Any(kind => kind._modeName == record._modeName);
        return CreateOrFill(record, Math.Clamp(isFigure ? record._count : record._count / TypicalUseDivisor, 1, MaxPrewarmed));
    }

    /// <summary>
    /// Creates a pool for soldiers of one kind. If the pool remains from an earlier battle, only its limit is raised for this army.
    /// <paramref name="poolIndex"/> numbers the pools of the army.
    /// </summary>
    private void CreateSoldierPool(BattlePrefabResInfo record, int camp, int initSize, int poolIndex)
    {
        var poolName = PoolOf(record._modeName, camp);
        Creator.CreateBattleObjPool(Pools, poolName, record._modePath, initSize, record._maxCount, poolIndex);
        Pools.GetPool(poolName)?.RaiseMaxSize(record._maxCount);
    }
}
