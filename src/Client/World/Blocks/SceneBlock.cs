using System.Numerics;
using Engine;
using ResManager;

namespace GameHost;

/// <summary>A block of the world: its terrain and the objects on it, which only exist while the block is loaded.</summary>
public sealed class SceneBlock(SlgCamAreaCheckBehaviour loader, int column, int row)
{
    private readonly Queue<PrefabItem> loadList = new();
    private readonly List<(string Cell, SceneObject Thing)> hideable = [];
    private ZoneItem? zoneItem;
    private SceneObject? parent;

    public LoadState state = LoadState.Unload;

    public enum LoadState { WaitLoad, Loaded, WaitUnload, Unload }

    public enum Neighbor { left, top, right, bottom }

    public int Column => column;

    public int Row => row;

    /// <summary>The centre (x, z) in the world.</summary>
    public Vector2 Centre { get; } = loader.GetSceneData().ToWorld(column + 0.5f, row + 0.5f);

    public Terrain? Terrain { get; private set; }

    internal void Load()
    {
        parent ??= CreateParent();
        zoneItem ??= SlgCamAreaCheckBehaviour.ReadRecord<ZoneItem>(loader.GetPrefabPath(column, row));
        Terrain ??= CreateTerrain();
        foreach (var item in zoneItem?.prefabs ?? [])
        {
            if (item.bLoadNow)
                Create(item);
            else
                loadList.Enqueue(item);
        }
        state = LoadState.Loaded;
        UpdateSeams();
    }

    /// <summary>Creates the next object that is still missing.</summary>
    internal void Step()
    {
        if (loadList.TryDequeue(out var item))
            Create(item);
    }

    /// <summary>Destroys the terrain and the objects. The content of the block's file is kept for the next load.</summary>
    internal void Unload()
    {
        foreach (var (cell, sceneObject) in hideable)
            loader.RemoveIsoObject(cell, sceneObject);
        hideable.Clear();
        loadList.Clear();
        zoneItem?.prefabs.ForEach(static item => item.bLoaded = false);
        ResourceLoad.UnloadResource(Terrain?.Data);
        Game.Current.Objects.Destroy(parent);
        Game.Current.Objects.Destroy(Terrain?.Owner);
        parent = null;
        Terrain = null;
        state = LoadState.Unload;
        UpdateSeams();
    }

    private SceneObject CreateParent() =>
        new($"zone_{column}_{row}", loader.areaParentTrans) { Position = Vector3.Zero, Rotation = Quaternion.Identity };

    /// <summary>Returns null if the terrain file is missing. The block then only has its objects.</summary>
    private Terrain? CreateTerrain()
    {
        var (path, layout) = (loader.GetTerrainPath(column, row), loader.GetSceneData());
        if (ResourceLoad.LoadResource<TerrainData>(path) is not { } data)
        {
            Log.Error($"The terrain \"{path}\" does not exist. Its block has no ground.");
            return null;
        }
        var (created, corner) = (Terrain.Create(data), layout.ToWorld(column, row));
        created.Layer = layout.layer;
        created.Position = new Vector3(corner.X, layout.position.Y, corner.Y);
        created.SetParent(loader.areaParentTrans, keepWorld: true);
        return created.Get<Terrain>();
    }

    private void Create(PrefabItem item)
    {
        if (item.bLoaded)
            return;
        item.bLoaded = true;
        if (loader.CreateSceneObject(item.prefabPath) is not { } created)
        {
            Log.Info("prefabPath " + item.prefabPath);
            return;
        }
        (created.Name, created.Parent) = (item.prefabName, parent);
        created.Position = item.position;
        created.LocalScale = item.scale;
        created.EulerAngles = item.rotate;
        // Collected before the first is hidden: the search skips what is below an inactive object.
        var hideableObjects =
            created.GetInSubtree<SlgObjectBehaviour>(onlyActive: true).Where(static hidden => hidden.bCanHidden).ToArray();
        foreach (var hidden in hideableObjects)
        {
            var cell = SlgCamAreaCheckBehaviour.CellKey(hidden.Owner.Position.X, hidden.Owner.Position.Z);
            hideable.Add((cell, hidden.Owner));
            loader.InsertIsoObject(cell, hidden.Owner);
        }
    }

    /// <summary>
    /// A terrain joins its northern and eastern neighbours, so loading or unloading a block affects the seams of four terrains.
    /// </summary>
    private void UpdateSeams()
    {
        CloseSeams();
        loader.GetNeighbor(Neighbor.left, this)?.CloseSeams();
        var below = loader.GetNeighbor(Neighbor.bottom, this);
        below?.CloseSeams();
        if (below is not null)
            loader.GetNeighbor(Neighbor.left, below)?.CloseSeams();
    }

    private void CloseSeams()
    {
        var top = loader.GetNeighbor(Neighbor.top, this);
        var topRight = top is null ? null : loader.GetNeighborTerrain(Neighbor.right, top);
        Terrain?.SetNeighbours(top?.Terrain, loader.GetNeighborTerrain(Neighbor.right, this), topRight);
    }
}
