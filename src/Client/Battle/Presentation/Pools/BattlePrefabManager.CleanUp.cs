using System.Collections;
using Engine;

namespace GameHost;

/// <summary>What is given up when a battle is over, is fought again with another army, or its scene is left.</summary>
public sealed partial class BattlePrefabManager
{
    /// <summary>For <see cref="ClearBattlePreaLoadResDic"/>: both camps.</summary>
    private const int AllCamps = 0;

    /// <summary>From this level of memory on, one model of each of the player's soldiers is kept for the next battle.</summary>
    private const int KeepsModels = 2;

    /// <summary>The battle is over: the player's parked soldiers go, those of one pool in a frame, and the commanders' objects.</summary>
    public IEnumerator ReturnPrefab()
    {
        var keepsModels = Preferences.GetInt(DevicePerformance.MemoryLevel) >= KeepsModels;
        while (unitDic.RemovePool() is var (pool, soldiers))
        {
            if (keepsModels)
                soldiers.ForEach(soldier => Dismiss(pool, soldier, isNormalize: true));
            else if (soldiers.Count > 0)
                DestroyPools([pool]);
            yield return null;
        }
        ReturnGodObjects();
    }

    /// <summary>The scene is left, first half.</summary>
    public void Clear()
    {
        enemyUnitDic.Clear();
        TakeAllParked();
        DestroyHandedOut();
        foreach (var kept in outScreenObjectTemp.Values)
            Game.Current.Objects.Destroy(kept);
        outScreenObjectTemp.Clear();
        ClearBattlePreaLoadResDic(AllCamps);
    }

    /// <summary>The scene is left, second half: the pools forget what has not come back.</summary>
    public void ClearData()
    {
        unitDic.Clear();
        reGodObjList.Clear();
        Pools.UpdateObjectPoolSize();
    }

    /// <summary>All parked soldiers go back to their pools; those of <paramref name="returnCamp"/> shrink to one model.</summary>
    public void ReturnCacheUnitToPool(int returnCamp)
    {
        foreach (var (pool, unit) in enemyUnitDic.RemoveAll())
            Dismiss(pool, unit, returnCamp == (int)Camp.Enemy);
        foreach (var (pool, unit) in unitDic.RemoveAll())
            Dismiss(pool, unit, returnCamp == (int)Camp.Self);
    }

    /// <summary>Parked projectiles and effects go back to their pools; those still in use are destroyed.</summary>
    public void ReturnCacheObjectToPool()
    {
        foreach (var (pool, parked) in TakeAllParked())
            ReturnBattleObjectToPool(pool, parked, isNormalize: true);
        ReturnGodObjects();
        DestroyHandedOut();
        Pools.UpdateObjectPoolSize();
    }

    /// <summary>Destroys or shrinks the pools that one camp needed, or both for 0, and forgets their records.</summary>
    public void ClearBattlePreaLoadResDic(int clearCamp)
    {
        var all = clearCamp == AllCamps;
        var (self, enemy) = (all || clearCamp == (int)Camp.Self, all || clearCamp == (int)Camp.Enemy);
        if (self)
            DestroyPools(Forget(SelfSkillsPrefabResInfoDic).Where(name => all || !EnemySkillsPrefabResInfoDic.ContainsKey(name)));
        if (enemy)
        {
            DestroyPools(Forget(EnemySkillsPrefabResInfoDic).Where(name => all || !SelfSkillsPrefabResInfoDic.ContainsKey(name)));
            DestroyPools(Forget(EnemyUnitPrefabResInfoDic));
        }
        DestroyPools(Forget(CorpsDataExtResInfoDic).Where(name => self && !IsEnemys(name)));
        if (self)
            ShrinkPools(Forget(SelfUnitPrefabResInfoDic).Select(name => name + SelfSuffix));

        Action<IEnumerable<string>> giveUp = all ? DestroyPools : ShrinkPools;
        giveUp(Forget(WeaponSkillsPrefabResInfoDic));
        ShrinkPools(Forget(GodSkillsPrefabResInfoDic));
        DestroyPools(Forget(DyMonsterPrefabResInfoDic));
        DestroyPools(Forget(BattleExtRes));
        giveUp(all ? Forget(BattleCommonRes) : BattleCommonRes.Keys);

        bool IsEnemys(string name) => EnemyUnitPrefabResInfoDic.ContainsKey(name) || EnemySkillsPrefabResInfoDic.ContainsKey(name);
    }

    /// <summary>Empties the records, and gives the names that they had.</summary>
    private static string[] Forget(Dictionary<string, BattlePrefabResInfo> records)
    {
        string[] names = [.. records.Keys];
        records.Clear();
        return names;
    }

    /// <summary>Several kinds of records may name one pool, so that it can be gone already.</summary>
    private void DestroyPools(IEnumerable<string> names)
    {
        foreach (var name in names.Where(HasPool))
            DestroyBattleObjectToPool(name);
    }

    private void ShrinkPools(IEnumerable<string> names)
    {
        foreach (var name in names)
            ReSetPoolSize(name, 1, PreloadCounter.WideMargin);
    }

    private List<(string Pool, SceneObject Parked)> TakeAllParked()
    {
        return
        [
            .. From(trajectoryDic), .. From(trajectoryExDic), .. From(particleSystemDic),
            .. From(stateEffectDic), .. From(actionEventsEffectDic), .. From(modeEffectDic),
        ];

        static IEnumerable<(string, SceneObject)> From<T>(OffscreenPool<T> pool) where T : Component =>
            pool.RemoveAll().Select(parked => (parked.Pool, parked.Thing.Owner));
    }

    private void ReturnGodObjects()
    {
        foreach (var handedOut in reGodObjList.Where(o => o.Exists()))
            ReturnBattleObjectToPool(handedOut.Name, handedOut, isNormalize: true);
        reGodObjList.Clear();
    }

    private void DestroyHandedOut()
    {
        foreach (var handedOut in activityObjList)
            Game.Current.Objects.Destroy(handedOut);
        activityObjList.Clear();
    }
}
