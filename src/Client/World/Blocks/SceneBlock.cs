using System.Numerics;
using Engine;
using ResManager;

namespace GameHost;

/// <summary>One piece of the world: its terrain and the things on it, which exist only while it is loaded.</summary>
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

    /// <summary>(x, z) in the world.</summary>
    public Vector2 Centre { get; } = loader.GetSceneData().ToWorld(column + 0.5f, row + 0.5f);

    public Terrain? Terrain { get; private set; }

    internal void Load()
    {
        parent ??= MakeParent();
        zoneItem ??= SlgCamAreaCheckBehaviour.ReadRecord<ZoneItem>(loader.GetPrefabPath(column, row));
        Terrain ??= MakeTerrain();
        foreach (var item in zoneItem?.prefabs ?? [])
        {
            if (item.bLoadNow)
                Create(item);
            else
                loadList.Enqueue(item);
        }
        state = LoadState.Loaded;
        JoinNeighbours();
    }

    /// <summary>Makes the next thing that is still missing.</summary>
    internal void Step()
    {
        if (loadList.TryDequeue(out var item))
            Create(item);
    }

    /// <summary>Only what its file said is kept for the next time.</summary>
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
        (parent, Terrain, state) = (null, null, LoadState.Unload);
        JoinNeighbours();
    }

    private SceneObject MakeParent() =>
        new($"zone_{column}_{row}", loader.areaParentTrans) { Position = Vector3.Zero, Rotation = Quaternion.Identity };

    /// <summary>A block without its terrain file is a hole with things in it.</summary>
    private Terrain? MakeTerrain()
    {
        var (path, layout) = (loader.GetTerrainPath(column, row), loader.GetSceneData());
        if (ResourceLoad.LoadResource<TerrainData>(path) is not { } data)
        {
            Log.Error($"The world has no terrain \"{path}\".");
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
        (created.Position, created.LocalScale, created.EulerAngles) = (item.position, item.scale, item.rotate);
        // All are found first: hiding one would conceal those below it.
        foreach (var mark in created.GetBelow<SlgObjectBehaviour>(onlyActive: true).Where(static mark => mark.bCanHidden).ToArray())
        {
            var cell = SlgCamAreaCheckBehaviour.CellKey(mark.Owner.Position.X, mark.Owner.Position.Z);
            hideable.Add((cell, mark.Owner));
            loader.InsertIsoObject(cell, mark.Owner);
        }
    }

    /// <summary>A terrain closes its seams to the north and to the east, so four are concerned when one comes or goes.</summary>
    private void JoinNeighbours()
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
