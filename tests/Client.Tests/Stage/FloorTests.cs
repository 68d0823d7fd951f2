/*
 * Plays the first floor of the sample game in a running host and checks what the scene does. Tests
 * enter the floor, change something through the map, the data manager, a message or Lua, advance
 * the game with Steps, StepUntil or Seconds, and then read positions and existing objects.
 * Entering must come first, because the map that Dungeon hands out exists only from then on. Since
 * effects need game time, the waits between checks are part of what is tested.
 */
using System.Numerics;
using System.Text.Json.Nodes;
using Engine;
using GameHost;
using Xunit;
using static Dungeon;

/// <summary>The client's part of a floor, on the first one of the sample game.</summary>
public sealed class FloorTests : IDisposable
{
    private const int Elder = 101, Scouts = 103, Hoard = 120;

    /// <summary>
    /// xUnit creates an instance of the class for each test, so every test gets its own game,
    /// started before its body runs.
    /// </summary>
    private readonly TestBattle game = new(null);

    public void Dispose() => game.Dispose();

    [Fact]
    public void Nearby_nodes_load_first_and_guards_block_the_army()
    {
        Enter();
        Assert.NotNull(Nodes.GetCopyItemObj(Elder));
        // Has to be checked before ObjectOf is called, as that waits until the node has loaded.
        Assert.Null(Nodes.GetCopyItemObj(Hoard));
        Assert.Equal(PlaceOf(Hoard), ObjectOf(Hoard).Position);

        var (well, agent) = (PlaceOf(102), Map.playerArm!.Get<NavAgent>()!);
        // The army starts 6 units in front of the well and its target lies beyond it, so a free
        // path would have two corners. More than two show that the path bends around the well.
        Map.SetRolePosition(well + new Vector3(0f, 0f, -6f));
        Map.MoveAndTrigger(well.X + 5f, well.Z + 3f, "nobody");
        game.Steps(1);
        Assert.True(agent.Corners.Count > 2);
        // The target is about 5.8 units from the well (5 and 3 across). Coming closer than 3.4
        // ends the wait early, and the next check then fails because the army is not at its
        // target.
        game.StepUntil(() => Vector3.Distance(Map.GetRolePosition(), well) is var distance && (distance < 3.4f || agent.IsStopped));
        Assert.InRange(Vector3.Distance(Map.GetRolePosition(), well + new Vector3(5f, 0f, 3f)), 0f, 0.3f);

        var behind = PlaceOf(105);
        // The second query, to open ground beside the well, shows that HasPath does not simply
        // refuse everything while the guards stand.
        Assert.Equal((false, true), (Map.HasPath(behind.X, behind.Z, 2f), Map.HasPath(well.X + 5f, well.Z - 5f, 0f)));
        Data.RemoveCopyItemData(Scouts);
        Nodes.UpdateCopyItem(Scouts, false);
        game.Steps(1);
        Assert.True(Map.HasPath(behind.X, behind.Z, 2f));
    }

    [Fact]
    public void Large_chests_wait_for_the_progress_ring_and_play_their_loot_reveal()
    {
        Enter();
        // MayOpen is still nil here, so the replaced check refuses at first. Asked records that it
        // was called, and Met keeps the node passed to the click event.
        game.Run("""
            function CopyDataMgr.CheckCanDoTask() Asked = true return MayOpen end
            require("HostEvents").On("CLICK_COPY_MONSTER", function(node) Met = node end)
            """);
        var box = ObjectOf(Hoard);
        // At 5.3 units the check must not even be called. At 5.1 units nothing may be selected
        // yet, but the army's position must have reached the data manager.
        StandAt(2.2f + 3.1f);
        Assert.Null(game.Evaluate("Asked"));
        StandAt(2.2f + 2.9f);
        Assert.Equal((0, Map.GetRolePosition() with { Y = 0f }), (Map.selectObject.Count, Data.getCurrentPosition()));

        game.Run("MayOpen = true");
        StandAt(5f);
        // The ring is already at the chest while the click event is still outstanding; it arrives
        // within the next second.
        Assert.Equal((null, box.Position), (game.Evaluate("Met"), Map.clickAni!.Position));
        game.Seconds(1f);
        Assert.Equal("120 1 5 30 119",
            game.Evaluate("table.concat({ Met.nNodeId, Met.nType, Met.nTrigger, Met.vecPostion.x, Met.PreNodeIds[1] }, ' ')"));

        var taken = JsonNode.Parse("""{"isAutoPick":0,"nodeIds":[120],"rewards":[{"a":1}]}""");
        EventManager.Instance.Send(303, new NetMessageEvent { m_Id = 303, m_Retcode = 1, m_Obj = taken });
        Data.NotifyCopyItemVisible(Hoard, true);
        // Coins at the same position count once, so 26 also proves that they are spread out. The
        // chest must outlast 5.7 seconds in total and be gone after 6.2.
        game.Seconds(3.7f);
        var coins = box.Children.Where(sceneObject => sceneObject.Name.StartsWith("Items_dnf_jinbi"));
        Assert.Equal(26, coins.DistinctBy(sceneObject => sceneObject.Position).Count());
        game.Seconds(2f);
        Assert.True(box.Exists());
        game.Seconds(0.5f);
        Assert.False(box.Exists());

        void StandAt(float distance)
        {
            // Places the army directly, without walking, so the distance is exact when the chest
            // is selected again.
            Map.SetRolePosition(box.Position - new Vector3(0f, 0f, distance));
            Map.addSelectNpc(Hoard);
            game.Steps(3);
        }
    }

    [Fact]
    public void Excess_rewards_and_cyclic_duties_are_handled()
    {
        Enter();
        var root = ObjectOf(105).Parent!;
        // Passes 21 nodes with 20 rewards, then one node with 70 rewards, so each list is once the
        // longer one. The last check also requires the items of the first call to be gone.
        Nodes.PlayOpenBoxEffect([105, .. Enumerable.Repeat(Elder, 20)], [.. Enumerable.Repeat(1, 20)], nAutoPick: 1);
        game.Seconds(1.3f);
        Assert.Equal(20, root.Children.Count(sceneObject => sceneObject.Name.StartsWith("Items_")));
        Nodes.PlayOpenBoxEffect([105], [.. Enumerable.Repeat(1, 70)], nAutoPick: 0);
        game.Seconds(5f);
        Assert.DoesNotContain(root.Children, sceneObject => sceneObject.Name.StartsWith("Items_"));

        InstanceManager.Config.GetBaseDuty(12)!.nextDutyList.Add(11);
        // Fetched before the duties finish, since ObjectOf would wait in vain for a removed
        // object.
        var brute = ObjectOf(111);
        foreach (var id in (int[])[12, 11])
            Data.UpdateDutyData(new DutyData { baseId = id, state = (int)TaskState.FinishAndReward });
        game.Seconds(0.6f);
        Assert.NotEqual(PlaceOf(111), brute.Position);
        game.Seconds(0.6f);
        Assert.False(brute.Exists());
    }

    [Fact]
    public void Damaged_maps_load_as_far_as_possible()
    {
        game.ExpectsErrors = true;
        // Starts the entry without Dungeon.Enter, which would return only once the floor is
        // loaded. The map data has to be damaged between its creation and its use.
        game.Run("Campaign.Enter()");
        game.Await(() => CopyMapManager.Current.Exists());
        var scenery = Map.MapData!["ObjectsRoot"]!.AsArray();
        (scenery[0]!["config"]!["position"], scenery[1]!["path"]) = ("here", "No/such");
        Map.MapData["Main Camera"]!.AsArray().RemoveAt(1);
        // Two scenery entries are unusable, so two objects are missing; the shortened camera entry
        // adds the third error.
        game.Await(() => IsOnFloor && Map.Owner.Child("ObjectsRoot")!.Children.Count == scenery.Count - 2);
        Assert.Equal(3, game.TakeErrors().Count);

        InstanceManager.Config.getBaseDnfConfigById(1)!.copyMap = 77;
        Enter();
        // Only one error is accepted, so the three taken above must not be reported again. Enter
        // returning shows that the floor opens without its map.
        Assert.Contains("copymap_77", Assert.Single(game.TakeErrors()));
    }

    [Fact]
    public void Robots_walk_on_their_own_ground_and_leave_reliably()
    {
        Preferences.Set(DevicePerformance.MemoryLevel, 3);
        Enter();
        var root = Map.Owner.Child("RobotRoot")!;
        game.StepUntil(() => root.GetInSubtree<RobotMoveBehaviour>().Count() >= CopyRobotManager.MinRobotCount);
        var robot = root.GetInSubtree<RobotMoveBehaviour>().First();
        // A robot and its puppet share a name apart from that word, which is how the pair is
        // found.
        var (puppet, start) = (root.Child(robot.Owner.Name.Replace("robot", "puppet"))!, robot.Owner.Position);
        game.StepUntil(() => Vector3.Distance(robot.Owner.Position, start) > 3f);
        Assert.Equal((0f, -49f), (robot.Owner.Position.Y, puppet.Position.Y));

        Zaro.Event.pause();
        robot.BRemoveWhenWaiting = true;
        game.Seconds(40f);
        // Drops what was fired during the 40 seconds of pause, so the removal must not depend on
        // such an event being delivered.
        Zaro.Event.clearFiredEvents();
        game.Seconds(1.2f);
        Assert.False(robot.Exists() || puppet.Exists());
    }

    [Fact]
    public void Cut_scenes_place_effects_exactly_and_models_in_whole_units()
    {
        Enter();
        Map.MapEffect_Create(0, "Animation/effect/Apparition", 150, 0, -150, 150);
        Map.MapNode_Create(1, "Model/Friend/priest", -5650, 0, -4150, 150, 90);
        var (effect, model) = (Map.performance_MapEffectDic[0], Map.performance_MapModelDic[1]);
        // Lengths arrive in hundredths: 150 gives an effect 1.5. Models lose the fraction towards
        // zero, so -5650 becomes -56, -4150 becomes -41 and a scale of 150 becomes 1.
        Assert.Equal((new Vector3(1.5f, 0f, -1.5f), 1.5f), (effect.Position, effect.Scale.X));
        Assert.Equal((new Vector3(-56f, 0f, -41f), 1f), (model.Position, model.Scale.X));

        var (camera, home) = (Map.cameraTrans!, Map.cameraTrans!.Position);
        Map.MapNode_Move(1, -5000, 0, -3800);
        // Following is switched off before the camera is moved by hand; switching it on again
        // below brings the camera back to the army. -7099 becomes -70, and the height stays as it
        // was.
        Map.CameraFollow_Close();
        Map.CameraFollow_Move(1000, 0, 0, -4550, -7099);
        game.Seconds(2f);
        Assert.InRange(Vector3.Distance(model.Position, new Vector3(-50f, 0f, -38f)), 0f, 0.1f);
        Assert.Equal(new Vector3(-45f, home.Y, -70f), camera.Position);

        Map.CameraFollow_Open();
        Map.MapEffect_Clear(0);
        Map.MapModel_Clear(1);
        game.Seconds(2f);
        Assert.InRange(Vector3.Distance(camera.Position, home), 0f, 0.1f);
        Assert.False(effect.Exists() || model.Exists());
    }
}
