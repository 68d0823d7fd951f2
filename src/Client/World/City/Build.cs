using Engine;
using Lua;

namespace GameHost;

/// <summary>
/// The buildings of the city, which are children of this object. A touch that begins and ends on the same building makes it the current
/// one: scripts are notified, and the marker at its foot pulses.
/// </summary>
public sealed partial class Build : Component
{
    private const string Castle = "chengbao";

    private static readonly PerGame<Dictionary<string, CityBuildInfo>> BuildingTable = new(() => []);

    public Camera mainCamera = null!;

    private string currTouchName = "";
    private SceneObject? currBuild;

    /// <summary>The buildings of the scripts' table, by the names of their objects. Read when the city is first started.</summary>
    public static Dictionary<string, CityBuildInfo> TypeDict => BuildingTable.Value;

    /// <summary>
    /// Selects the building to which the camera moves, by the name of its object. Scripts can thus select a building without a touch. Names
    /// that are not in their table of buildings are ignored.
    /// </summary>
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
        using var length = CallTableFunction("FungetLength");
        var count = length is null ? 0 : Util.GetLuaTableValue<int>(length, "lenght");
        for (var index = 1; index <= count; index++)
        {
            using var row = CallTableFunction("FunGetByIndex", index);
            if (row is not null && Util.GetLuaTableValue<string>(row, "objectName") is not (null or "" or "0") and var name)
                TypeDict[name] = new CityBuildInfo { type = Number(row, "type"), id = Number(row, "id"), zoom = Number(row, "zoom") };
        }

        static int Number(LuaTable row, string key) => Util.GetLuaTableValue<int>(row, key);
    }

    private static LuaTable? CallTableFunction(string function, params object?[] arguments) =>
        Util.CallMethod("BaseBuildingDataMgr", function, arguments)?.FirstOrDefault() as LuaTable;

    private static SpriteRenderer? MarkerOf(SceneObject building) =>
        (building.Name == Castle ? building.Child("Bind_Foot/lzc") : building.Child("Bind_Foot")?.Children.ElementAtOrDefault(0))
        ?.Get<SpriteRenderer>();

    private void HandleTouch(Touch finger)
    {
        if (finger.Phase is not (TouchPhase.Began or TouchPhase.Ended))
            return;
        isMoveCamera = false;
        var ray = mainCamera.RayThrough(finger.Position);
        var touched = Game.Current.Physics.Cast(ray, float.MaxValue, -1, out var hit) ? hit.Object : null;
        if (finger.Phase == TouchPhase.Began)
        {
            currTouchName = touched is not null && TypeDict.ContainsKey(touched.Name) ? touched.Name : "";
            tintPhase = BuildingMarkerTintPhase.FadingBack;
        }
        else if (touched is not null && touched.Name == currTouchName && TypeDict.TryGetValue(touched.Name, out var info))
        {
            HandleClick(touched, info, isCovered: Game.Current.Ui.HitTestScreen(finger.Position) is not null);
        }
    }

    private void HandleClick(SceneObject building, CityBuildInfo info, bool isCovered)
    {
        (currBuild, currTouchName) = (building, "");
        var seen = Game.Current.Ui.FromScreen(mainCamera.ToScreen(building.Position) ?? default);
        info.x = seen.X;
        info.y = seen.Y;
        info.hitPos = building.LocalPosition;
        if (!isCovered)
            GameToScreenEventSender.Raise("CLICK_MAIN_CITY", info);
        PulseMarker(MarkerOf(building));
    }
}
