using System.Collections;
using Engine;

namespace GameHost;

/// <summary>Cleans up after a battle, before it is restarted with another army, and when its scene is left.</summary>
public sealed partial class BattlePrefabManager
{
    /// <summary>Value of a camp parameter that stands for both camps, as in <see cref="ClearBattlePreaLoadResDic"/>.</summary>
    private const int AllCamps = 0;

    /// <summary>
    /// On devices with at least this memory level, one model of each kind of the player's soldiers is kept until the next battle.
    /// </summary>
    private const int MinMemoryLevelForModels = 2;

    /// <summary>
    /// Called after a battle. Removes the player's parked soldiers, one pool per frame, and the objects of the commanders' skills.
    /// </summary>
    public IEnumerator ReturnPrefab()
    {
        var keepsModels = Preferences.GetInt(DevicePerformance.MemoryLevel) >= MinMemoryLevelForModels;
        while (parkedOwnUnits.RemovePool() is var (pool, soldiers))
        {
            if (keepsModels)
                soldiers.ForEach(soldier => ReturnModelToPool(pool, soldier, isNormalize: true));
            else if (soldiers.Count > 0)
                DestroyPools([pool]);
            yield return null;
        }
        ReturnGodObjects();
    }

    /// <summary>First step when the scene is left: destroys all objects that are parked or in use, and cleans up the pools.</summary>
    public void Clear()
    {
        parkedOtherUnits.Clear();
        RemoveAllParked();
        DestroyActiveObjects();
        foreach (var kept in storedObjects.Values)
            Game.Current.Objects.Destroy(kept);
        storedObjects.Clear();
        ClearBattlePreaLoadResDic(AllCamps);
    }

    /// <summary>Second step when the scene is left: the pools drop the objects that were not returned.</summary>
    public void ClearData()
    {
        parkedOwnUnits.Clear();
        reGodObjList.Clear();
        Pools.UpdateObjectPoolSize();
    }

    /// <summary>Returns all parked soldiers to their pools. The pools of <paramref name="returnCamp"/> shrink to one model.</summary>
    public void ReturnCacheUnitToPool(int returnCamp)
    {
        foreach (var (pool, unit) in parkedOtherUnits.RemoveAll())
            ReturnModelToPool(pool, unit, returnCamp == (int)Camp.Enemy);
        foreach (var (pool, unit) in parkedOwnUnits.RemoveAll())
            ReturnModelToPool(pool, unit, returnCamp == (int)Camp.Self);
    }

    /// <summary>Returns parked projectiles and effects to their pools, and destroys those that are still in use.</summary>
    public void ReturnCacheObjectToPool()
    {
        foreach (var (pool, parked) in RemoveAllParked())
            ReturnBattleObjectToPool(pool, parked, isNormalize: true);
        ReturnGodObjects();
        DestroyActiveObjects();
        Pools.UpdateObjectPoolSize();
    }

    /// <summary>Destroys or shrinks the pools of a camp, or of both for 0, and removes their records.</summary>
    public void ClearBattlePreaLoadResDic(int clearCamp)
    {
        var all = clearCamp == AllCamps;
        var (self, enemy) = (all || clearCamp == (int)Camp.Self, all || clearCamp == (int)Camp.Enemy);
        if (self)
            DestroyPools(ClearRecords(SelfSkillsPrefabResInfoDic).Where(name => all || !EnemySkillsPrefabResInfoDic.ContainsKey(name)));
        if (enemy)
        {
            DestroyPools(ClearRecords(EnemySkillsPrefabResInfoDic).Where(name => all || !SelfSkillsPrefabResInfoDic.ContainsKey(name)));
            DestroyPools(ClearRecords(EnemyUnitPrefabResInfoDic));
        }
        DestroyPools(ClearRecords(CorpsDataExtResInfoDic).Where(name => self && !IsEnemys(name)));
        if (self)
            ShrinkPools(ClearRecords(SelfUnitPrefabResInfoDic).Select(name => name + SelfSuffix));

        Action<IEnumerable<string>> giveUp = all ? DestroyPools : ShrinkPools;
        giveUp(ClearRecords(WeaponSkillsPrefabResInfoDic));
        ShrinkPools(ClearRecords(GodSkillsPrefabResInfoDic));
        DestroyPools(ClearRecords(DyMonsterPrefabResInfoDic));
        DestroyPools(ClearRecords(BattleExtRes));
        giveUp(all ? ClearRecords(BattleCommonRes) : BattleCommonRes.Keys);

        bool IsEnemys(string name) => EnemyUnitPrefabResInfoDic.ContainsKey(name) || EnemySkillsPrefabResInfoDic.ContainsKey(name);
    }

    /// <summary>
    /// Empties a table of counted objects, and returns the names of these objects, which are also the names of their pools.
    /// </summary>
    private static string[] ClearRecords(Dictionary<string, BattlePrefabResInfo> records)
    {
        string[] names = [.. records.Keys];
        records.Clear();
        return names;
    }

    /// <summary>
    /// Destroys the pools with these names. Skips those that no longer exist, because several records may name the same pool.
    /// </summary>
    private void DestroyPools(IEnumerable<string> names)
    {
        foreach (var name in names.Where(HasPool))
            DestroyBattleObjectToPool(name);
    }

    /// <summary>Shrinks each of these pools to a single object.</summary>
    private void ShrinkPools(IEnumerable<string> names)
    {
        foreach (var name in names)
            ReSetPoolSize(name, 1, BattlePoolDemandCounter.WideMargin);
    }

    private List<(string Pool, SceneObject Parked)> RemoveAllParked()
    {
        return
        [
            .. From(parkedProjectiles), .. From(parkedVisualProjectiles), .. From(parkedHitFlashes),
            .. From(parkedBuffEffects), .. From(parkedClipEffects), .. From(parkedSkillEffects),
        ];

        static IEnumerable<(string, SceneObject)> From<T>(OffscreenPool<T> pool) where T : Component =>
            pool.RemoveAll().Select(parked => (parked.Pool, parked.Instance.Owner));
    }

    private void ReturnGodObjects()
    {
        foreach (var handedOut in reGodObjList.Where(o => o.Exists()))
            ReturnBattleObjectToPool(handedOut.Name, handedOut, isNormalize: true);
        reGodObjList.Clear();
    }

    private void DestroyActiveObjects()
    {
        foreach (var handedOut in activityObjList)
            Game.Current.Objects.Destroy(handedOut);
        activityObjList.Clear();
    }
}
