using System.Numerics;
using Engine;

namespace GameHost;

/// <summary>
/// Functions with which scripts stage cutscenes. Positions and sizes are in hundredths; for models and the camera
/// they are cut to whole units.
/// </summary>
public sealed partial class CopyMapManager
{
    // By the number that the scripts have assigned.
    public Dictionary<int, SceneObject> performance_MapEffectDic = [];
    public Dictionary<int, SceneObject> performance_MapModelDic = [];

    private CamFollow? Follower => cameraTrans?.Get<CamFollow>();

    /// <summary>Creates an effect, replacing any effect with the same number.</summary>
    public void MapEffect_Create(int nPotlMovieId, string? sEffectPath, int PosX, int PosY, int PosZ, int Size)
    {
        if (FindOrCreateSceneNode(performance_MapEffectDic, nPotlMovieId, sEffectPath, nameof(MapEffect_Create)) is { } effect)
            (effect.Position, effect.LocalScale) = (new Vector3(PosX, PosY, PosZ) / 100f, new Vector3(Size / 100f));
    }

    /// <summary>Creates a model, replacing any model with the same number.</summary>
    public void MapNode_Create(int nPotlMovieId, string? sModelPath, int PosX, int PosY, int PosZ, int Size, int Rotate)
    {
        var path = nPotlMovieId == 0 ? null : sModelPath;
        if (FindOrCreateSceneNode(performance_MapModelDic, nPotlMovieId, path, nameof(MapNode_Create)) is { } model)
        {
            model.Position = ToWorld(PosX, PosY, PosZ);
            model.LocalScale = ToWorld(Size, Size, Size);
            model.EulerAngles = new Vector3(0f, Rotate, 0f);
        }
    }

    public void MapNode_Action(int nPotlMovieId, string sAction) =>
        performance_MapModelDic.GetValueOrDefault(nPotlMovieId)?.Animate(ROLE_STATE.Idle, sAction);

    public void MapNode_Move(int nPotlMovieId, int PosX, int PosY, int PosZ)
    {
        if (!performance_MapModelDic.TryGetValue(nPotlMovieId, out var model))
            return;
        foreach (var agent in model.GetInSubtree<NavAgent>(onlyActive: true))
            (agent.Enabled, agent.Destination) = (true, ToWorld(PosX, PosY, PosZ));
        model.Animate(ROLE_STATE.Run, "Run");
    }

    /// <summary>Removes the effect with this number; 0 removes all.</summary>
    public void MapEffect_Clear(int nPotlMovieId) => Clear(performance_MapEffectDic, nPotlMovieId);

    /// <summary>Removes the model with this number; 0 removes all.</summary>
    public void MapModel_Clear(int nPotlMovieId) => Clear(performance_MapModelDic, nPotlMovieId);

    public void CameraFollow_Close() => Follower?.SetColseFollow(true);

    public void CameraFollow_Open() => Follower?.SetColseFollow(false);

    public void CameraFollow_Move(int speed, int beginPosX, int beginPosZ, int endPosX, int endPosZ) =>
        Follower?.SetCameraMoveValue(speed, beginPosX, beginPosZ, endPosX, endPosZ);

    private static Vector3 ToWorld(int x, int y, int z) => new(x / 100, y / 100, z / 100);

    private static void Clear(Dictionary<int, SceneObject> staged, int id)
    {
        foreach (var key in staged.Keys.Where(key => id == 0 || key == id).ToArray())
            if (staged.Remove(key, out var known))
                known.Destroy();
    }

    private SceneObject? FindOrCreateSceneNode(Dictionary<int, SceneObject> staged, int id, string? template, string operation)
    {
        if (Owner.Parent.Spawn(template) is not { } created)
        {
            Log.Error($"{operation} 传入数据异常: {id}, \"{template}\"");
            return null;
        }
        staged.GetValueOrDefault(id).Destroy();
        return staged[id] = created;
    }
}
