using System.Numerics;
using Engine;

namespace GameHost;

/// <summary>Plays the cut-scene of a map, once, over the paused battle. It is the scripts who let the battle go on.</summary>
public sealed class BattleCGManager
{
    /// <summary>High above the field, where a cut-scene has the stage to itself.</summary>
    private static readonly Vector3 StagePosition = new(0f, 100f, 0f);

    private static readonly PerGame<BattleCGManager> Current = new(() => new BattleCGManager());

    private BattleManager? battleManager;
    private string sceneName = CommonString.Null_Name;
    private SceneObject? scene;

    public static BattleCGManager Instance => Current.Value;

    public void SetBattleManager(BattleManager director) => battleManager = director;

    /// <summary>Takes the cut-scene of the map on which the next battle is fought.</summary>
    public void InitData(int mapID)
    {
        scene = null;
        sceneName = InstanceManager.Config.GetCGBattleDataDic().GetValueOrDefault(mapID)?.CGPrefab is { Length: > 0 } name
            ? name
            : CommonString.Null_Name;
    }

    /// <summary>False when the map has none, or when it is playing or has played. It is the same however the battle stands.</summary>
    public bool PlayBattleCG(int camp, bool isTimeOver, SceneObject parentTrans)
    {
        if (!sceneName.IsResourceName() || scene.Exists())
            return false;
        if ((scene = BattlePrefabManager.Instance.GetBattlePoolObject(sceneName)) is null)
            return false;
        scene.Parent = parentTrans;
        scene.Position = StagePosition;
        battleManager?.SetPause(true);
        return true;
    }

    /// <summary>Ends the cut-scene, also before its time, and takes its pool away with it.</summary>
    public void DestoryCGPrefab()
    {
        if (!scene.Exists())
            return;
        scene.Get<CGAnimatonController>()?.RestoreLight();
        BattlePrefabManager.Instance.ReturnBattleObjectToPool(sceneName, scene);
        BattlePrefabManager.Instance.DestroyBattleObjectToPool(sceneName);
        scene = null;
    }
}
