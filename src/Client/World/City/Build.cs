using Engine;
using Lua;

namespace GameHost;

/// <summary>
/// The buildings of the city, which are its children. A finger that lands on one of them and lifts from it again makes it the
/// current one: the scripts are told, and the mark at its foot pulses.
/// </summary>
public sealed partial class Build : Component
{
    private const string Castle = "chengbao";

    private static readonly PerGame<Dictionary<string, CityBuildInfo>> BuildingTable = new(() => []);

    public Camera mainCamera = null!;

    private string currTouchName = "";
    private SceneObject? currBuild;

    /// <summary>The scripts' buildings by the names of their objects; read when the first city starts.</summary>
    public static Dictionary<string, CityBuildInfo> TypeDict => BuildingTable.Value;

    /// <summary>Makes a building current without a touch. A name that the table does not have changes nothing.</summary>
    public void SetCurrentBuilding(string objectName)
    {
        if (TypeDict.ContainsKey(objectName))
            currBuild = Owner.Child(objectName);
    }

    protected override void OnFirstFrame()
    {
        if (TypeDict.Count == 0)
            ReadTable();
    }

    protected override void OnFrame()
    {
        if (Input.Touches is [{ IsWheel: false } finger, ..])
            HandleTouch(finger);
        TintMarker();
    }

    private static void ReadTable()
    {
        using var length = Row("FungetLength");
        var count = length is null ? 0 : Util.GetLuaTableValue<int>(length, "lenght");
        for (var index = 1; index <= count; index++)
        {
            using var row = Row("FunGetByIndex", index);
            if (row is not null && Util.GetLuaTableValue<string>(row, "objectName") is not (null or "" or "0") and var name)
                TypeDict[name] = new CityBuildInfo { type = Number(row, "type"), id = Number(row, "id"), zoom = Number(row, "zoom") };
        }

        static int Number(LuaTable row, string key) => Util.GetLuaTableValue<int>(row, key);
    }

    private static LuaTable? Row(string function, params object?[] arguments) =>
        Util.CallMethod("BaseBuildingDataMgr", function, arguments)?.FirstOrDefault() as LuaTable;

    private static SpriteRenderer? MarkerOf(SceneObject building) =>
        (building.Name == Castle ? building.Child("Bind_Foot/lzc") : building.Child("Bind_Foot")?.Children.ElementAtOrDefault(0))
        ?.Get<SpriteRenderer>();

    private void HandleTouch(Touch finger)
    {
        if (finger.Phase is not (TouchPhase.Began or TouchPhase.Ended))
            return;
        isMoveCamera = false;
        var sight = mainCamera.RayThrough(finger.Position);
        var touched = Game.Current.Physics.Cast(sight, float.MaxValue, -1, out var hit) ? hit.Object : null;
        if (finger.Phase == TouchPhase.Began)
        {
            currTouchName = touched is not null && TypeDict.ContainsKey(touched.Name) ? touched.Name : "";
            tintPhase = TintPhase.FadesBack;
        }
        else if (touched is not null && touched.Name == currTouchName && TypeDict.TryGetValue(touched.Name, out var info))
        {
            Click(touched, info, isCovered: Game.Current.Ui.UnderScreen(finger.Position) is not null);
        }
    }

    private void Click(SceneObject building, CityBuildInfo info, bool isCovered)
    {
        (currBuild, currTouchName) = (building, "");
        var seen = Game.Current.Ui.FromScreen(mainCamera.ToScreen(building.Position) ?? default);
        (info.x, info.y, info.hitPos) = (seen.X, seen.Y, building.LocalPosition);
        if (!isCovered)
            ScriptScreenEvents.Raise("CLICK_MAIN_CITY", info);
        PulseMarker(MarkerOf(building));
    }
}
