using System.Collections;
using System.Numerics;
using System.Text.Json.Nodes;
using Engine;

namespace GameHost;

/// <summary>Builds the map over several frames, what is near the army first. What is missing is logged and left out.</summary>
public sealed partial class CopyMapManager
{
    private const int ThingsPerFrame = 20;
    private const float TestScale = 1.6f;
    private const float ViewSize = 13f;

    private static readonly Vector3 UsualStart = new(17f, 0f, 16f);
    private static readonly Vector3 WalkableBox = new(1000f, 100f, 1000f);

    /// <summary>Where an army begins that has not been here.</summary>
    private Vector3 start = UsualStart;

    /// <summary>How far the ground reaches.</summary>
    private Vector3 mapRange;

    public float Get_RangeX() => mapRange.X;

    public float Get_RangeY() => mapRange.Y;

    public float Get_RangeZ() => mapRange.Z;

    public void ReadJsonObj(JsonNode data, ref Vector3 pos, ref Vector3 rot, ref Vector3 sca) =>
        (_, _, pos, rot, sca) = MapDocument.Placement(data);

    public IEnumerator InitCopyMap()
    {
        var document = new MapDocument(MapData);
        var army = playerArm = MakeArmy();
        yield return Wait.EndOfFrame;
        LetWalk(army);
        yield return Wait.EndOfFrame;
        clickRing = new ClickRing(Owner.Parent.Spawn(clickPath, "ClickAnimation"));
        yield return Wait.EndOfFrame;

        if (document.Start() is var (camera, first))
            PlaceArmyAndCamera(army, first, camera);
        var scenery = new SceneObject(strObjectsRoot, parentTrans) { LocalScale = new Vector3(TEST ? TestScale : 1f) };
        var ground = new SceneObject(strTerrainsRoot, parentTrans);
        var byNearness = document.Scenery().ToLookup(thing => Vector3.Distance(thing.pos, army.Position) <= LoadRings.Width);
        yield return StartRoutine(CreateThingAsync([.. byNearness[true]], scenery));
        StartRoutine(CreateThingAsync([.. byNearness[false]], scenery));
        SetLight(document);
        yield return Wait.EndOfFrame;

        LayGround(document.Tiles(), ground);
        yield return Wait.EndOfFrame;
        if (Owner.Get<LocalNavMeshBuilder>() is { } builder)
        {
            builder.m_Size = WalkableBox;
            builder.UpdateNavMesh(asyncUpdate: false);
            BringBackArmy();
        }
        m_bInit = true;
        yield return null;
    }

    public IEnumerator CreateThingAsync(List<GroundThing> thingList, SceneObject thingParentTrans)
    {
        foreach (var batch in thingList.Chunk(ThingsPerFrame))
        {
            yield return Wait.EndOfFrame;
            foreach (var thing in batch)
                Stand(thing, thingParentTrans, "ObjectRoot");
        }
    }

    private static SceneObject? Stand(GroundThing thing, SceneObject parent, string kind)
    {
        var made = parent.Spawn(thing.path, thing.name);
        if (made is null)
            Log.Error($"{kind} '{thing.path}' Loading Failed!");
        made?.SetLocal(thing.pos, Angles.FromEuler(thing.rot), thing.scale);
        return made;
    }

    /// <summary>An army without a figure can still walk.</summary>
    private SceneObject MakeArmy()
    {
        var template = GetPlayerPrefabModelAddr(LeadingHero);
        if (Owner.Parent.Spawn(template, strRole) is not { } army)
        {
            Log.Error($"{strRole} '{template}' Loading Failed!");
            army = new SceneObject(strRole, Owner.Parent);
        }
        (army.LocalPosition, army.LocalScale) = (UsualStart, Vector3.One);
        ArmyParts.HideAll(army);
        return army;
    }

    private void LetWalk(SceneObject army)
    {
        var line = Owner.Parent.Spawn(strRoleLine) ?? new SceneObject("PlayerLine", Owner.Parent);
        var agent = army.AddWalker(speed: 12f, angularSpeed: 800f, acceleration: 300f, RoleAreaMask);
        army.Add(new PlayerArmy(agent, line, this, Floor));
    }

    /// <summary>An army that has been on the floor stands where it stood, and the camera as far from it as from the start.</summary>
    private void PlaceArmyAndCamera(SceneObject army, GroundThing first, GroundThing camera)
    {
        start = first.pos;
        var recorded = copyDataManager.getCurrentPosition();
        (army.Position, army.EulerAngles, army.LocalScale) = (recorded == Vector3.Zero ? start : recorded, first.rot, first.scale);
        if (cameraTrans is null)
            return;
        (cameraTrans.Position, cameraTrans.EulerAngles) = (army.Position + camera.pos - start, camera.rot);
        cameraTrans.Get<Camera>()?.OrthographicSize = ViewSize;
        Follower?.SetTarget(army);
    }

    private void SetLight(MapDocument document)
    {
        if (lightTrans is null || document.Light() is not { } told)
            return;
        (lightTrans.Position, lightTrans.EulerAngles) = (told.Position, told.Rotation);
        if (lightTrans.Get<Light>() is { } light)
            (light.Color, light.Intensity, light.Bounce) = (told.Color, told.Intensity, told.Bounce);
    }

    /// <summary>Tiles lose their colliders: taps are for the flat ground of the scene.</summary>
    private void LayGround(List<GroundThing> tiles, SceneObject root)
    {
        foreach (var tile in tiles)
            Game.Current.Objects.Destroy(Stand(tile, root, "Terrain")?.Get<TerrainCollider>());
        foreach (var terrain in root.GetBelow<Terrain>())
        {
            var corner = Vector3.Truncate(terrain.Owner.LocalPosition) with { Y = 0f };
            mapRange = Vector3.Max(mapRange, corner + (terrain.Data?.Size ?? Vector3.Zero));
        }
    }
}
