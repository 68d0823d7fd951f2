using System.Collections;
using System.Numerics;
using System.Text.Json.Nodes;
using Engine;

namespace GameHost;

/// <summary>Builds the map over several frames, starting near the army. What is missing is logged and skipped.</summary>
public sealed partial class CopyMapManager
{
    private const int PropsPerFrame = 20;
    private const float TestScale = 1.6f;
    private const float ViewSize = 13f;

    private static readonly Vector3 DefaultStart = new(17f, 0f, 16f);
    private static readonly Vector3 WalkableBox = new(1000f, 100f, 1000f);

    /// <summary>Where an army starts that has no recorded position on this floor.</summary>
    private Vector3 start = DefaultStart;

    /// <summary>Size of the area that the floor's ground tiles cover.</summary>
    private Vector3 mapRange;

    public float Get_RangeX() => mapRange.X;

    public float Get_RangeY() => mapRange.Y;

    public float Get_RangeZ() => mapRange.Z;

    public void ReadJsonObj(JsonNode data, ref Vector3 pos, ref Vector3 rot, ref Vector3 sca) =>
        (_, _, pos, rot, sca) = DungeonFloorMapReader.ReadProp(data);

    public IEnumerator InitCopyMap()
    {
        var reader = new DungeonFloorMapReader(MapData);
        var army = playerArm = CreateArmy();
        yield return Wait.EndOfFrame;
        AddArmyAgent(army);
        yield return Wait.EndOfFrame;
        clickRing = new PickupProgressRing(Owner.Parent.Spawn(clickPath, "ClickAnimation"));
        yield return Wait.EndOfFrame;

        if (reader.Start() is var (camera, first))
            PlaceArmyAndCamera(army, first, camera);
        var scenery = new SceneObject(strObjectsRoot, parentTrans) { LocalScale = new Vector3(TEST ? TestScale : 1f) };
        var ground = new SceneObject(strTerrainsRoot, parentTrans);
        var byNearness = reader.ReadScenery()
            .ToLookup(prop => Vector3.Distance(prop.pos, army.Position) <= UnloadedDungeonNodesByDistance.RingWidth);
        yield return StartRoutine(CreateThingAsync([.. byNearness[true]], scenery));
        StartRoutine(CreateThingAsync([.. byNearness[false]], scenery));
        SetLight(reader);
        yield return Wait.EndOfFrame;

        PlaceGround(reader.ReadTiles(), ground);
        yield return Wait.EndOfFrame;
        if (Owner.Get<LocalNavMeshBuilder>() is { } builder)
        {
            builder.m_Size = WalkableBox;
            builder.UpdateNavMesh(asyncUpdate: false);
            RecoverArmyPosition();
        }
        m_bInit = true;
        yield return null;
    }

    public IEnumerator CreateThingAsync(List<GroundThing> thingList, SceneObject thingParentTrans)
    {
        foreach (var batch in thingList.Chunk(PropsPerFrame))
        {
            yield return Wait.EndOfFrame;
            foreach (var thing in batch)
                SpawnProp(thing, thingParentTrans, "ObjectRoot");
        }
    }

    private static SceneObject? SpawnProp(GroundThing prop, SceneObject parent, string kind)
    {
        var created = parent.Spawn(prop.path, prop.name);
        if (created is null)
            Log.Error($"{kind} '{prop.path}' Loading Failed!");
        created?.SetLocal(prop.pos, RotationMath.FromEuler(prop.rot), prop.scale);
        return created;
    }

    /// <summary>
    /// Creates the figure that shows the player's army on the map. If its model is missing, an invisible object takes its place, so that
    /// the army can still walk.
    /// </summary>
    private SceneObject CreateArmy()
    {
        var template = GetPlayerPrefabModelAddr(LeadingHero);
        if (Owner.Parent.Spawn(template, strRole) is not { } army)
        {
            Log.Error($"{strRole} '{template}' Loading Failed!");
            army = new SceneObject(strRole, Owner.Parent);
        }
        (army.LocalPosition, army.LocalScale) = (DefaultStart, Vector3.One);
        DungeonArmyChildNames.HideAll(army);
        return army;
    }

    private void AddArmyAgent(SceneObject army)
    {
        var line = Owner.Parent.Spawn(strRoleLine) ?? new SceneObject("PlayerLine", Owner.Parent);
        var agent = army.AddAgent(speed: 12f, angularSpeed: 800f, acceleration: 300f, RoleAreaMask);
        army.Add(new PlayerArmy(agent, line, this, Floor));
    }

    /// <summary>
    /// Places the army at its recorded position, or at the start of the map if there is none. The camera keeps the offset from the army
    /// that the map defines.
    /// </summary>
    private void PlaceArmyAndCamera(SceneObject army, GroundThing armyStart, GroundThing camera)
    {
        start = armyStart.pos;
        var recorded = copyDataManager.getCurrentPosition();
        army.Position = recorded == Vector3.Zero ? start : recorded;
        army.EulerAngles = armyStart.rot;
        army.LocalScale = armyStart.scale;
        if (cameraTrans is null)
            return;
        (cameraTrans.Position, cameraTrans.EulerAngles) = (army.Position + camera.pos - start, camera.rot);
        cameraTrans.Get<Camera>()?.OrthographicSize = ViewSize;
        Follower?.SetTarget(army);
    }

    private void SetLight(DungeonFloorMapReader reader)
    {
        if (lightTrans is null || reader.ReadLight() is not { } lightData)
            return;
        (lightTrans.Position, lightTrans.EulerAngles) = (lightData.Position, lightData.Rotation);
        if (lightTrans.Get<Light>() is { } light)
        {
            light.Color = lightData.Color;
            light.Intensity = lightData.Intensity;
            light.Bounce = lightData.Bounce;
        }
    }

    /// <summary>
    /// Creates the ground tiles and measures their extent. Their colliders are removed, because taps must hit the flat ground of the scene.
    /// </summary>
    private void PlaceGround(List<GroundThing> tiles, SceneObject root)
    {
        foreach (var tile in tiles)
            Game.Current.Objects.Destroy(SpawnProp(tile, root, "Terrain")?.Get<TerrainCollider>());
        foreach (var terrain in root.GetInSubtree<Terrain>())
        {
            var corner = Vector3.Truncate(terrain.Owner.LocalPosition) with { Y = 0f };
            mapRange = Vector3.Max(mapRange, corner + (terrain.Data?.Size ?? Vector3.Zero));
        }
    }
}
