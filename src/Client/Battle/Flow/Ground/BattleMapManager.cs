using System.Numerics;
using Engine;

namespace GameHost;

/// <summary>Assembles the battlefield from the pieces of a map, and starts building its navigation mesh.</summary>
public sealed class BattleMapManager
{
    private static readonly Vector3 WalkableBox = new(250f, 20f, 250f);
    private static readonly PerGame<BattleMapManager> Current = new(() => new BattleMapManager());

    private readonly List<SceneObject> pieces = [];
    private SceneObject? terrain;
    private LocalNavMeshBuilder? builder;

    public static BattleMapManager Instance => Current.Value;

    /// <summary>Sets the parent object for the pieces in a new scene, and destroys the old pieces.</summary>
    public void SetAttached(SceneObject? root)
    {
        terrain = root;
        DestroyClips();
    }

    /// <summary>
    /// Places ground, scenery and walls, and starts building the navigation mesh. Pieces without a template are skipped. False when the map
    /// or the scene is incomplete; there is no navigation mesh then.
    /// </summary>
    public bool UpdateTerrains(BattleMap? nBattleMap)
    {
        if (nBattleMap is not { BattleMap_Kid_Surfaces_Dic: not null } map || terrain?.Get<LocalNavMeshBuilder>() is not { } found)
            return false;
        var isWhole = Place(map.BattleMap_Kid_Surfaces_Dic, "Map/battlefield/bgx/", "terrain01")
            && Place(map.BattleMap_Kid_Objects_Dic, "Map/battlefield/object/", "terrain03")
            && Place(map.BattleMap_Kid_BoxColliders_Dic, "Map/battlefield/", "terrain02");
        if (!isWhole)
            return false;
        builder = found;
        found.m_center = Vector3.Zero;
        found.m_Size = WalkableBox;
        found.UpdateNavMesh(asyncUpdate: true);
        return true;
    }

    public bool NavMeshIsBakeFinish() => builder is not null && builder.GetOperationIsFinish();

    /// <summary>Destroys all pieces of the map.</summary>
    public void DestroyClips()
    {
        foreach (var piece in pieces)
            Game.Current.Objects.Destroy(piece);
        pieces.Clear();
        builder = null;
    }

    private bool Place(Dictionary<int, BattleMap_Kid>? plans, string folder, string holderName)
    {
        if (terrain!.Child(holderName) is not { } holder)
            return false;
        foreach (var (_, plan) in plans ?? [])
            if (plan.Instantiate(folder + plan.name, holder) is { } piece)
                pieces.Add(piece);
        return true;
    }
}
