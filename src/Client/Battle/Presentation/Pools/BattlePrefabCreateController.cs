using System.Collections;
using Engine;

namespace GameHost;

/// <summary>Creates pools for <see cref="BattlePrefabManager"/>, which is not a component and cannot start routines itself.</summary>
public sealed class BattlePrefabCreateController : Component
{
    /// <summary>A pool whose index is a multiple of this number is created at the end of the frame, all others immediately.</summary>
    private const int DeferralInterval = 1000;

    public void CreateBattleObjPool(ObjectPoolManager pools, string poolName, string resPath, int initSize, int maxSize, int index)
    {
        if (index % DeferralInterval == 0)
            StartRoutine(CreateBattleObjPoolIE(pools, poolName, resPath, initSize, maxSize));
        else
            Create(pools, poolName, resPath, initSize, maxSize);
    }

    public IEnumerator CreateBattleObjPoolIE(ObjectPoolManager pools, string poolName, string resPath, int initSize, int maxSize)
    {
        yield return Wait.EndOfFrame;
        Create(pools, poolName, resPath, initSize, maxSize);
    }

    /// <summary>Logs the error of a broken template and continues: the battle lacks these objects, but can be loaded.</summary>
    private static void Create(ObjectPoolManager pools, string poolName, string resPath, int initSize, int maxSize)
    {
        try
        {
            pools.CreatePool(poolName, initSize, maxSize, resPath);
        }
        catch (Exception exception)
        {
            Log.Failure($"CreateBattleObjPool error , poolName = {poolName}", exception);
        }
    }
}
