using System.Numerics;
using Engine;

namespace GameHost;

/// <summary>Plays the cut-scene of a map once, while the battle is paused. Scripts must resume the battle.</summary>
public sealed class BattleCGManager
{
    /// <summary>Position in the world at which cut-scenes are played: high above the field, where nothing else is in view.</summary>
    private static readonly Vector3 StagePosition = new(0f, 100f, 0f);

    private static readonly PerGame<BattleCGManager> Current = new(() => new BattleCGManager());

    private BattleManager? battleManager;
    private string sceneName = CommonString.Null_Name;
    private SceneObject? scene;

    public static BattleCGManager Instance => Current.Value;

    public void SetBattleManager(BattleManager director) => battleManager = director;

    /// <summary>Selects the cut-scene for the map of the next battle.</summary>
    public void InitData(int mapID)
    {
        scene = null;
        sceneName = InstanceManager.Config.GetCGBattleDataDic().GetValueOrDefault(mapID)?.CGPrefab is { Length: > 0 } name
            ? name
            : CommonString.Null_Name;
    }

    /// <summary>
    /// Starts the cut-scene. False when the map has none, or when it has already been started. <paramref name="camp"/> and
    /// <paramref name="isTimeOver"/> are ignored.
    /// </summary>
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

    /// <summary>Ends the cut-scene, even if it is still playing, and destroys its pool.</summary>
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
