using System.Collections;
using Engine;

namespace GameHost;

/// <summary>
/// Makes pools for <see cref="BattlePrefabManager"/>, which is no component and cannot wait for the end of a frame itself.
/// </summary>
public sealed class BattlePrefabCreateController : Component
{
    /// <summary>Every pool whose number is a multiple of this waits for the end of the frame.</summary>
    private const int PoolsAtOnce = 1000;

    public void CreateBattleObjPool(ObjectPoolManager pools, string poolName, string resPath, int initSize, int maxSize, int index)
    {
        if (index % PoolsAtOnce == 0)
            StartRoutine(CreateBattleObjPoolIE(pools, poolName, resPath, initSize, maxSize));
        else
            Create(pools, poolName, resPath, initSize, maxSize);
    }

    public IEnumerator CreateBattleObjPoolIE(ObjectPoolManager pools, string poolName, string resPath, int initSize, int maxSize)
    {
        yield return Wait.EndOfFrame;
        Create(pools, poolName, resPath, initSize, maxSize);
    }

    /// <summary>A template that is broken costs the battle its soldiers, not its loading.</summary>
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
