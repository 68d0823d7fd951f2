using System.Text.Json;
using System.Text.Json.Nodes;
using Engine;
using ResManager;
using Zaro;

namespace GameHost;

/// <summary>
/// The map of a floor and the army on it. Builds both from the floor's document, notifies the scripts when the army has reached a node, and
/// stages their cutscenes. The nodes belong to the <see cref="CopyManager"/> on the same object.
/// </summary>
public sealed partial class CopyMapManager : Component
{
    public const string strMapImportPath = "Map/copyMap/data/copymap_";
    public const string strNewPrefabPath = "Map/copyPrefabs/Terrain/Floor";
    public const string strObjectsRoot = "ObjectsRoot";
    public const string strRobotRoot = "RobotRoot";
    public const string strTerrainsRoot = "TerrainsRoot";
    public const string strMainCamera = "Main Camera";
    public const string strMainCameraSize = "Main Camera Size";
    public const string strDirectionalLight = "Directional Light";
    public const string strRole = "Role";

    /// <summary>Name of the ground object that receives taps.</summary>
    public const string strMapLoad = "load";

    public const string strRoleLine = "Model/GameCopy/Scene/PlayerLine";
    public const string clickPath = "Animation/copy/FX_UI_Progressring";

    private const string DefaultLeader = "Model/Monster/humanleader_role";
    private const string DisguisedLeader = "Model/Monster/humanleader_evil";

    private CopyDataManager copyDataManager = null!;
    private ConfigManager configManager = null!;

    /// <summary>The floor that this map shows. The data manager's current floor changes earlier, when the next floor is entered.</summary>
    private int floor;

    /// <summary>Whether the map has been built.</summary>
    public bool m_bInit;

    // Assigned by the scene. parentTrans is the parent of the scenery and the ground; it defaults to this object.
    public SceneObject? cameraTrans;
    public SceneObject? lightTrans;
    public SceneObject? parentTrans;

    /// <summary>For testing: every floor shows the map "test", with larger scenery.</summary>
    public static bool TEST { get; set; }

    /// <summary>The navigation area that the army walks on.</summary>
    public static int RoleAreaIndex { get; set; }

    public static int RoleAreaMask { get; set; } = 1;

    /// <summary>The map of the floor that was loaded last.</summary>
    public static CopyMapManager? Current { get; set; }

    /// <summary>The floor's document; null if it could not be read.</summary>
    public JsonNode? MapData { get; set; }

    internal static int LeadingHero => Facade.AddManager<GodsDataManager>(ManagerName.GodsDataManager).CurGodId;

    private CopyManager Floor => field ??= Owner.Get<CopyManager>()!;

    /// <summary>Reads the map document of the entered floor.</summary>
    public void InitData()
    {
        (copyDataManager, configManager) = (InstanceManager.CopyData, InstanceManager.Config);
        floor = copyDataManager.GetCurrentFloor();
        var name = strMapImportPath + (TEST ? "test" : configManager.getBaseDnfConfigById(floor)?.copyMap ?? floor);
        MapData = null;
        try
        {
            var file = ResourceLoad.LoadTextAsset(name, bAfterRemove: true) ?? throw new JsonException("The file does not exist.");
            MapData = JsonText.Parse(file.Bytes);
        }
        catch (JsonException exception)
        {
            Log.Error($"Cannot read the floor's map \"{name}\": {exception.Message}");
        }
    }

    /// <summary>Template path of the army that this hero leads.</summary>
    public string GetPlayerPrefabModelAddr(int nGodID)
    {
        if (DungeonToScriptCalls.Call<bool?>("HandlerWhetherVest", "getOpenState") is true)
            return DisguisedLeader;
        return DungeonToScriptCalls.IsInTutorialDungeon()
            ? DefaultLeader
            : configManager.getBaseHeroInfoById(nGodID)?.model ?? DefaultLeader;
    }

    protected override void OnCreate()
    {
        Current = this;
        parentTrans ??= Owner;
        Event.registerIn(DungeonEventNames.Blessed, this, DungeonEventNames.Blessed);
        Event.registerIn(DungeonEventNames.Move, this, DungeonEventNames.Move);
        InitData();
    }

    protected override void OnDestroyed() => Event.deregisterIn(this);

    protected override void OnFrame()
    {
        if (!m_bInit)
            return;
        CheckArrival();
        UpdateGuide();
    }
}
