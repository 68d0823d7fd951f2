using Engine;
using ResManager;
using Neighbor = GameHost.SceneBlock.Neighbor;

namespace GameHost;

// The world's files, and the grid of blocks that they describe.
public sealed partial class SlgCamAreaCheckBehaviour
{
    public const string TERRAIN_DATA_JSON_File_NAME = "Terrain";
    public const string GROUND_CELL_FILE_NAME = "Ground";
    public const int INT_SIZE = sizeof(int);

    internal static readonly PerGame<GroundTypeGrid> Cells = new(() =>
        new GroundTypeGrid(ResourceLoad.LoadTextAsset("TerrainData/Slg/" + GROUND_CELL_FILE_NAME, bAfterRemove: true)?.Bytes ?? []));

    private LargeSceneData sceneData = new();

    /// <summary>Indexed by row and column.</summary>
    private SceneBlock[,] blocks = new SceneBlock[0, 0];

    /// <summary>Folder of the world's files.</summary>
    public string ResourcePath = "";

    private static SlgObjectManager Objects => Facade.AddManager<SlgObjectManager>(ManagerName.SlgObjManager);

    /// <summary>The type of the ground on a square of the world: -1 west or south of the first square, 0 beyond the last.</summary>
    public static int GetGroundCellType(int cellX, int cellY) => Cells.Value.TypeOf(cellX, cellY);

    public LargeSceneData GetSceneData() => sceneData;

    public string GetTerrainPath(int x, int y) => $"{ResourcePath}/Terrain_Data_{y + 1}_{x + 1}";

    public string GetPrefabPath(int x, int y) => $"{ResourcePath}/Terrain_zone_{y + 1}_{x + 1}";

    /// <summary>The neighbouring block; null at the edge of the world.</summary>
    public SceneBlock? GetNeighbor(Neighbor side, SceneBlock block)
    {
        var column = block.Column + (side == Neighbor.right ? 1 : side == Neighbor.left ? -1 : 0);
        var row = block.Row + (side == Neighbor.top ? 1 : side == Neighbor.bottom ? -1 : 0);
        return (uint)column < sceneData.size.x && (uint)row < sceneData.size.y ? blocks[row, column] : null;
    }

    public Terrain? GetNeighborTerrain(Neighbor side, SceneBlock block) => GetNeighbor(side, block)?.Terrain;

    public SceneObject? CreateSceneObject(string prefabPath) => Objects.CreateObject(prefabPath);

    public void ReleaseSceneObj(SceneObject go) => Objects.ReleaseObject(go);

    /// <summary>For map designers: reads the world's files again, and loads all blocks, but not the objects that appear later.</summary>
    public void Preview()
    {
        Unload();
        ReadLayout();
        foreach (var block in blocks)
            block.Load();
    }

    /// <summary>Unloads all blocks.</summary>
    public void Unload()
    {
        foreach (var block in blocks)
            block.Unload();
        loadeds.Clear();
        waitLoad.Clear();
        waitUnLoad.Clear();
    }

    /// <summary>Reads an object from the JSON file with this name; null if there is no such file.</summary>
    internal static T? ReadRecord<T>(string name) where T : class =>
        ResourceLoad.CheckExistResource(name) && ResourceLoad.LoadTextAsset(name, bAfterRemove: true) is { } file
            ? RecordJsonSerializer.Read<T>(file.Bytes)
            : null;

    /// <summary>Reads the layout of the world map and creates its blocks. Without a layout the map is empty.</summary>
    private void ReadLayout()
    {
        var path = $"{ResourcePath}/{TERRAIN_DATA_JSON_File_NAME}";
        var layout = ReadRecord<LargeSceneData>(path);
        if (layout is null)
            Log.Error($"The world's layout \"{path}\" does not exist. The map is empty.");
        sceneData = layout ?? new LargeSceneData();
        blocks = new SceneBlock[sceneData.size.y, sceneData.size.x];
        for (var row = 0; row < sceneData.size.y; row++)
            for (var column = 0; column < sceneData.size.x; column++)
                blocks[row, column] = new SceneBlock(this, column, row);
    }
}
