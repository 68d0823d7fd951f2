/*
 * Plays the campaign in a headless game, from single screens and guides up to a tour through all
 * floors. Tests prepare a saved campaign if they need one, enter a floor with the helpers of
 * Dungeon, act through touches or the map, and wait on conditions while the game steps. For the
 * long tour a script replaces the battles: it asks the server for the random number, and
 * CompleteNode returns a signed victory for it. A change of floor or a lost connection creates a
 * new Map, so tests keep the old one to notice the change.
 */
using System.Numerics;
using System.Text.Json;
using Engine;
using GameHost;
using Xunit;
using static Dungeon;

/// <summary>The campaign as a player sees it: client, scripts and server together.</summary>
public sealed class CampaignTests
{
    /// <summary>Wins battles without fighting them: the test signs the results.</summary>
    private const string WithoutFighting = """
        function Battle.Start(battle)
          require "Battle.Define"(battle)
          Battle.Current = battle
          Screens.Hide()
          Server.Request(battle.messages.begin, function(ok, _, data) BattleRandom = assert(ok and data.battleRandom) end,
              "battle", battle.reward)
        end
        function Win(result, check)
          local battle = Battle.Current
          BattleRandom = nil
          Server.Request(battle.messages.claim, function(ok)
            Battle.Current = assert(ok) and nil
            battle.back()
          end, "result", result, "check", check)
        end
        """;

    /// <summary>Represents a touch on the first duty, which leads to the next floor.</summary>
    private const int Onward = 0;

    /// <summary>
    /// All nodes of the first three floors, in an order that completes every duty, with a way back through a gate. Nodes of later floors
    /// are visited in the order of their files. Node 106 gives a duty whose goal 108 is reached before, and must pay for it at once.
    /// </summary>
    private static readonly int[] Tour =
    [
        101, 102, 102, 103, 104, 105, 107, 108, 109, 109, 110, 106, 111, 112, 113, 114, 112, 118, 119, 120, 121, 201, Onward,
        202, 203, 204, 205, 206, 207, 208, 209, 210, 211, 212, 215, 213, 216, 217, 218, 219, 220, 215, 221, 222, 223, 224, 225,
        302, 303, 304, 305, 306, 307, 303, 308, 309, 310, 311, 312, 313, 314, 315,
    ];

    [Fact]
    public void New_players_can_win_the_first_fight_open_a_box_and_resume_there()
    {
        using var game = new TestBattle(null);
        TestPlayerInput.Touch("Home/battles");
        game.Await(() => IsOnFloor);
        var coins = Coins;
        WalkTo(new Vector3(-52f, 0f, -36f));
        // The tap aims two units above the ground, at the body of the figure and not at its feet.
        TestPlayerInput.Tap(ObjectOf(101).Position + Vector3.UnitY * 2f);
        TestPlayerInput.Touch("Dialog/answer1");

        // Tries to reach the chest 105 while the scouts still stand in the way; the notice must
        // name them.
        Map.addSelectNpc(105);
        GameToScreenEventSender.Raise("CLICK_COPY_PLAYERMOVE", true);
        game.Await(() => TestPlayerInput.Find("Notice")?.Text == "The way is barred by Wolf Scouts.");
        TestPlayerInput.Touch("Floor/duty1");
        TestPlayerInput.Touch("Deployment/fight");
        game.Await(() => TestPlayerInput.Find("Fight") is not null);
        game.StepUntil(() => TestPlayerInput.Find("Result") is not null);
        Assert.Equal("Victory!", TestPlayerInput.Find("Result/verdict")!.Text);
        TestPlayerInput.Touch("Result/home");
        game.Await(() => IsOnFloor);
        Assert.Equal("Dead", ObjectOf(103).Get<Animator>()!.CurrentState);
        // The beaten enemy first plays its death and is removed later. The way is walked only
        // after that.
        game.StepUntil(() => Nodes.GetCopyItemObj(103) is null);

        WalkTo(new Vector3(-22f, 0f, -30f));
        TestPlayerInput.Tap(ObjectOf(105).Position + Vector3.UnitY);
        game.Await(() => Nodes.GetCopyItemObj(105) is null);
        WalkTo(new Vector3(-15f, 0f, -26f));
        var position = Map.GetRolePosition();

        // The reconnected game builds a new map, so a different object shows that the old floor is
        // not simply still on display.
        var lostMap = Map;
        Zaro.ZaroClient.app!.OnDisconnected("the test has cut the line");
        game.Await(() => Map != lostMap && IsOnFloor);
        AssertAsBefore();
        Input.Press(Key.Escape);
        Input.Release(Key.Escape);
        game.AwaitHome();
        // After the restart nothing is left in the client's memory, so the same state must come
        // from what was saved.
        game.RestartProgram();
        Enter();
        AssertAsBefore();

        void AssertAsBefore()
        {
            // The coins of 103 and 105 must have been paid exactly once, and 104, which was never
            // touched, must still be there.
            Assert.InRange(Vector3.Distance(Map.GetRolePosition(), position), 0f, 0.05f);
            Assert.Equal((coins + ServerTables.CoinsFromNodes(103, 105), true, true, false),
                (Coins, IsGone(103), IsGone(105), IsGone(104)));
        }

        void WalkTo(Vector3 goal)
        {
            game.Seconds(1.5f); // the camera comes to rest
            // The tap is given as a point on the ground but lands on the screen, so a camera still
            // in motion would send the army elsewhere.
            TestPlayerInput.Tap(goal);
            game.StepUntil(() => Vector3.Distance(Map.GetRolePosition(), goal) < 0.5f, seconds: 10f);
            game.Seconds(1.5f);
        }
    }

    [Fact]
    public void Node_names_hide_behind_screen_elements()
    {
        using var game = new TestBattle(null);
        Enter();
        var plate = ObjectOf(101).Child(CopyUtil.NamePlate)!;
        var name = plate.Get<WorldUiPanel>()!.Content!.Child("title")!;
        game.Await(() => name.Alpha == 1f);
        var (box, position) = (TestPlayerInput.Find("Floor/heading")!, SlgMathUtil.World2UiObjPoint(Camera.Main!, plate.Position, null));
        // Moves the heading onto the projected position of the name plate; its own height is
        // subtracted so that its lower edge lies there. Shifting it by 400 afterwards must bring
        // the name back.
        box.SetPosition(position.X, position.Y - box.Height);
        game.Await(() => name.Alpha == 0f);
        box.X += 400f;
        game.Await(() => name.Alpha == 1f);
    }

    [Fact]
    public void Duty_markers_keep_their_distance_from_names_at_the_lower_edge_of_the_screen()
    {
        using var game = new TestBattle(null);
        Enter();
        var (eye, person) = (Camera.Main!, ObjectOf(101));
        game.Await(() => person.Child("duty_effect") is { Children: [_] });
        var middle = Gap();
        // Moves the camera until the person's feet reach height 0, the lower edge of the screen.
        while (eye.ToScreen(person.Position)!.Value.Y > 0f)
            eye.Owner.Position += Vector3.UnitZ;
        // Compared with the gap measured before, the distance may grow by up to half but must not
        // shrink, or the marker would cover the name.
        Assert.InRange(Gap() / middle, 1f, 1.5f);

        float Gap() => HeightOf(person.Child("duty_effect")!.Children[0]) - HeightOf(person.Child(CopyUtil.NamePlate)!);
        float HeightOf(SceneObject part) => eye.ToScreen(part.Position)!.Value.Y;
    }

    [Fact]
    public void All_floors_can_be_completed()
    {
        using var game = new TestBattle(null);
        // Has to be installed before the first battle of the tour, since it replaces Battle.Start.
        game.Run(WithoutFighting);
        Enter();
        foreach (var node in Tour)
        {
            if (node == Onward)
                FollowTheStory(game);
            else
                CompleteNode(game, node);
            // Checked after every node, because a change to the floor can also cut the other
            // armies off.
            Assert.True(RobotsCanLeave(), $"The other armies have no path from node {node} to their gate.");
            if (node == 114)
                Assert.False(ObjectOf(115).Active, "The piles of a mine did not disappear with it.");
        }

        Assert.Equal((1, 1, true), (Data.GetModelSaogaoInNodeId(102), Data.GetModelSaogaoInNodeId(106), Data.GetMonsterIsKill(306)));
        // Ids carry their floor in the hundreds, so 302 belongs to floor 3. The list is in
        // ascending order and grouping keeps it, so each group is one floor further on, as
        // FollowTheStory requires. A group for the current floor or an earlier one means that Tour
        // lacks a node.
        foreach (var floor in LeftOnFloors(game).GroupBy(node => node / 100))
        {
            Assert.True(floor.Key > Data.GetCurrentFloor(), $"The tour has missed the nodes {string.Join(", ", floor)}.");
            FollowTheStory(game);
            foreach (var node in floor)
                CompleteNode(game, node);
        }

        Assert.Empty(LeftOnFloors(game));
        // One step remains although all nodes are done: the way home through the portal.
        Assert.Equal(1.0, game.Evaluate("#require('Campaign.Duties').Steps()"));
        // The duty leads to the portal until the player rides home.
        TestPlayerInput.Touch("Floor/duty1");
        // The second answer declines the ride, so the duty must offer the portal again; the first
        // answer then accepts it.
        TestPlayerInput.Touch("Dialog/answer2");
        TestPlayerInput.Touch("Floor/duty1");
        TestPlayerInput.Touch("Dialog/answer1");
        game.AwaitHome();

        // The story is complete, so the button for the next battle leads to the remaining monsters.
        TestPlayerInput.Touch("Home/battles");
        game.Await(() => TestPlayerInput.CanTouch("World/toHome"));
        game.Steps(2);
        // It skips those near home, which are far too weak for this army.
        Assert.True(Vector3.Distance(Camera.Main!.CenterOnGround(), SceneObject.Find("Army")!.Position) > 10f);
    }

    [Fact]
    public void Guides_to_blocked_duties_lead_to_the_blocking_monster()
    {
        using var game = new TestBattle(null);
        // Brogg, node 111, is missing from Done and blocks the way to the duty selected below, so
        // the arrow must name him and not the goal of the duty.
        game.ChangeSavedPlayer(player => player["campaign"] =
            JsonSerializer.SerializeToNode(new { Place = new[] { -3400, -3600 }, Done = new[] { 101, 103 }, Accepted = new[] { 11 } }));
        Enter();
        game.Seconds(6f);
        Assert.Equal("Back to Work", TestPlayerInput.Find("Floor/duty3")!.Text);
        TestPlayerInput.Touch("Floor/duty3");
        Assert.Equal(111, ArrowTarget);
        game.StepUntil(() => Vector3.Distance(Map.GetRolePosition(), PlaceOf(111)) < 8f, seconds: 10f);
    }

    [Fact]
    public void The_selected_duty_is_listed_however_many_there_are()
    {
        using var game = new TestBattle(null);
        game.ChangeSavedPlayer(player => player["campaign"] =
            JsonSerializer.SerializeToNode(new { Floor = 3, Passed = 3, Finished = new[] { 11, 12, 21, 22 } }));
        Enter();
        // Follows the last of the open steps. There are more than four, so it would fall off the
        // list unless the screen gave it the fourth line.
        game.Run("""
            steps = require('Campaign.Duties').Steps()
            require('Campaign.Guide').Follow(steps[#steps].duty)
            Screens.Show 'Floor'
            """);
        game.Steps(2);
        Assert.True(game.Evaluate("#steps > 4") is true);
        Assert.Equal(game.Evaluate("steps[#steps].duty.Name[1]"), TestPlayerInput.Find("Floor/duty4")!.Text);
        Assert.True(TestPlayerInput.Find("Floor/duty4/chosen")!.Visible);
    }

    [Fact]
    public void Guides_wait_for_characters_that_are_leaving()
    {
        using var game = new TestBattle(null);
        game.ChangeSavedPlayer(player => player["campaign"] =
            JsonSerializer.SerializeToNode(new { Place = new[] { -500, -2700 }, Done = new[] { 101, 103, 111 }, Accepted = new[] { 11 } }));
        // Node 111 is already beaten, so the first touch only leads to the talk that ends the
        // duty. The second touch asks for the next goal while the person is still on the way out,
        // and the army must walk on past 111 regardless.
        Enter();
        game.Seconds(6f);
        TestPlayerInput.Touch("Floor/duty1");
        TestPlayerInput.Touch("Dialog/answer1");
        TestPlayerInput.Touch("Floor/duty1"); // before the server has ended the old duty
        game.StepUntil(() => Map.GetRolePosition().X > PlaceOf(111).X + 8f, seconds: 10f);
    }

    [Fact]
    public void Scripts_can_register_conditions_and_robots()
    {
        using var game = new TestBattle(null);
        Enter();
        // Builds the condition and the robot entirely from Lua, so it also fails if a class,
        // member or table conversion is not available to scripts.
        game.Run("""
            Campaign.Data():UpdateConditionData(9, { id = 1, baseId = 9, state = 1, tagTime = 0, target = 0, belongTaskId = 0, key = 0,
              ownerId = 0, progress = 0, isGuildTask = false, keyPrefix = "" })
            local robot = GameHost.PuppetData.New()
            robot.guid, robot.godId = "guest", 1
            assert(Campaign.Map().Owner:Get(GameHost.CopyRobotManager):CreateRobotByData(robot))
            """);
        Assert.True(Data.ConditionWasCompleted_Chk(9));
    }

    [Fact]
    public void Touching_an_opening_gate_does_not_strand_the_army()
    {
        using var game = new TestBattle(null);
        EnterFloorAt(game, floor: 2, place: null);
        var (first, gate) = (Map, PlaceOf(201));
        // The condition acts as well as waits: as long as the old map exists and has no target, it
        // sends the army to the gate again. The army thus keeps touching the gate while it opens.
        game.Await(() =>
        {
            if (first.Exists() && first.selectObject.Count == 0)
                first.MoveAndTrigger(gate.X, gate.Z, "201");
            return Map != first && IsOnFloor;
        });
        // Evaluated after the change of floor, so 121 is the gate on the first floor through which
        // the army has arrived.
        AssertCanWalkFrom(PlaceOf(121));
    }

    [Theory]
    [InlineData(1, -5700, 4500)]
    [InlineData(2, -5900, 4500)]
    [InlineData(3, 49_000, -49_000)]
    public void Armies_saved_on_unwalkable_ground_are_recovered(int floor, int x, int z)
    {
        using var game = new TestBattle(null);
        EnterFloorAt(game, floor, [x, z]);
        // The army's own position is passed in, so what counts here is the path to a gate. Leaving
        // afterwards shows that the recovered floor can also be closed properly.
        AssertCanWalkFrom(Map.GetRolePosition());
        game.Run("Campaign.Leave()");
        game.AwaitHome();
    }

    [Fact]
    public void Guides_lead_across_several_floors()
    {
        using var game = new TestBattle(null);
        EnterFloorAt(game, floor: 3, place: null);
        Time.Scale = 20f;
        var goal = PlaceOf(102);
        // The goal lies two floors below, so the army has to find and pass the gates in between by
        // itself. The dialog of node 102 shows its arrival.
        Data.MoveAndTrigger(1, (int)goal.X, (int)goal.Z, "102");
        game.Await(() =>
        {
            // The speed is set anew on each poll, so a change of floor cannot leave the rest of
            // the walk at another pace.
            Time.Scale = 20f;
            return TestPlayerInput.Find("Dialog") is not null;
        });
        Assert.Equal(1, Data.GetCurrentFloor());
    }

    [Fact]
    public void Unknown_floors_return_the_player_home()
    {
        using var game = new TestBattle(null) { ExpectsErrors = true };
        // Hides all floor plans from the scripts, so entering fails. The original function is kept
        // in a global to be put back by a later chunk.
        game.Run("floorOf = require('Campaign.Plans').Floor require('Campaign.Plans').Floor = function() end Campaign.Enter()");
        // Being home is not enough: if the entry still counted as in progress, the normal one
        // below could not be relied on.
        game.Await(() => TestPlayerInput.Find("Home") is not null && game.Evaluate("Campaign.IsEntering()") is false);
        game.Run("require('Campaign.Plans').Floor = floorOf");
        Enter();
    }

    [Fact]
    public void Lost_connections_keep_the_army_position()
    {
        using var game = new TestBattle(null);
        Enter();
        Map.MoveAndTrigger(-52f, -36f, "");
        // Short enough that the army is still walking when the line is cut. The tolerance below is
        // therefore one unit, not the 0.05 used for an army at rest.
        game.Seconds(0.7f);
        var (lostMap, position) = (Map, Map.GetRolePosition());
        Zaro.ZaroClient.app!.OnDisconnected("the test has cut the line");
        game.Await(() => Map != lostMap && IsOnFloor);
        Assert.InRange(Vector3.Distance(Map.GetRolePosition(), position), 0f, 1f);
    }

    /// <summary>Places the army on a floor where everything is completed except its gates.</summary>
    private static void EnterFloorAt(TestBattle game, int floor, int[]? place)
    {
        // Range takes a count, so this covers nodes 101 to 320, and the duties below run from 11
        // to 40. The five exceptions are the gates, which must stay usable.
        var done = Enumerable.Range(101, 220).Except([121, 201, 225, 301, 316]);
        var campaign = new { Floor = floor, Passed = 3, Place = place, Done = done, Finished = Enumerable.Range(11, 30) };
        game.ChangeSavedPlayer(player => player["campaign"] = JsonSerializer.SerializeToNode(campaign));
        Enter();
    }

    private static void AssertCanWalkFrom(Vector3 position)
    {
        Assert.InRange(Vector3.Distance(Map.GetRolePosition(), position), 0f, 10f);
        // Takes the first gate found, whichever way it leads; one reachable gate proves that the
        // army is not shut in.
        var gate = Data.FindNode(node => node.trigger is TriggerType.GateNext or TriggerType.GatePre)!.vecPostion;
        Assert.True(Map.HasPath(gate.X, gate.Z, 5f), $"There is no path from {Map.GetRolePosition()} to the gate.");
    }

    /// <summary>The nodes that are not completed yet, without the gates and the way home.</summary>
    private static int[] LeftOnFloors(TestBattle game)
    {
        // Counts floors upwards until there is no plan for the next number. Assigning nil at the
        // end of a Lua table adds nothing, so completed nodes and gates leave no holes. The ids
        // travel as one string, and an empty one gives an empty array.
        var left = (string)game.Evaluate("""
            (function()
              local Plans, left, number = require "Campaign.Plans", {}, 1
              while Plans.Floor(number) do
                for _, node in ipairs(Plans.Floor(number).Nodes) do
                  left[#left + 1] = not (Campaign.Done[node.Id] or node.Kind:find "Gate" or node.Kind == "Portal") and node.Id or nil
                end
                number = number + 1
              end
              return table.concat(left, " ")
            end)()
            """)!;
        return [.. left.Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(int.Parse)];
    }

    private static bool IsGone(int node) => Data.CheckIsRemoveItem(node);

    private static bool RobotsCanLeave()
    {
        var ground = Game.Current.Navigation;
        var mask = CopyRobotManager.PuppetAreaMask;
        var gate = Data.GetRobotEndVec();
        // Both ends are first moved to the nearest ground the robots may walk on, at most 6 units
        // away. A path that ends short of the gate is not Complete and counts as none.
        return ground.FindNearest(Map.GetRolePosition() with { Y = gate.Y }, 6f, mask, out var start)
            && ground.FindNearest(gate, 6f, mask, out var end)
            && ground.FindPath(start, end, mask, []) == NavPathStatus.Complete;
    }

    /// <summary>
    /// Follows the story through the gate. The army waits there, so that the player sees the floor before meeting anybody.
    /// </summary>
    private static void FollowTheStory(TestBattle game)
    {
        var (map, floor) = (Map, Data.GetCurrentFloor());
        TestPlayerInput.Touch("Floor/duty1");
        Time.Scale = 20f;
        // The floor number alone could change before the new map is ready, so all three conditions
        // are needed.
        game.Await(() => Data.GetCurrentFloor() == floor + 1 && IsOnFloor && Map != map);
        game.Seconds(3f);
        Assert.Equal((true, false), (IsOnFloor, Map.playerArm!.Get<PlayerArmy>()!.isActive));
    }

    /// <summary>Walks to a node, chooses the first answer in all dialogs, and wins all battles.</summary>
    private static void CompleteNode(TestBattle game, int node)
    {
        // Kept because a gate replaces the current map: the loop must go on watching the one on
        // which the walk began.
        var map = Map;
        Send(node);
        for (var tries = 0; map.selectObject.Count > 0; tries++)
        {
            // Ends the test with the army's position instead of waiting forever. With two steps
            // per try, the army has about 400 steps to arrive.
            Assert.True(tries < 200, $"The army is stuck at {map.GetRolePosition()} on its way to node {node}.");
            game.Steps(2);
            // The obstacle that has stopped the army may be gone by now.
            if (map.selectObject.Count > 0 && map.playerArm!.Get<NavAgent>()!.IsStopped && map.clickAni!.Position == Vector3.Zero)
                Send(node);
        }
        while (IsBusy(game))
        {
            // BattleRandom is a number only while a replaced battle waits for its result. Win
            // clears it before sending the claim, so no battle is claimed twice. If there is
            // neither a battle nor a dialog, the loop simply waits another round.
            if (game.Evaluate("BattleRandom") is double random && Victory((int)random) is var (result, check))
                game.Run($"Win('{result}', '{check}')");
            else if (TestPlayerInput.Find("Dialog") is not null)
                TestPlayerInput.Touch("Dialog/answer1");
        }
    }

    /// <summary>
    /// Waits for all earlier requests, and returns whether a dialog, a cut-scene or a change of screens is in progress. The server answers
    /// in order, so a response to one more request is enough.
    /// </summary>
    private static bool IsBusy(TestBattle game)
    {
        Time.Scale = 20f;
        // The answers awaited in the first round can make scripts send further requests; the
        // second round waits for those too.
        for (var round = 0; round < 2; round++)
        {
            game.Steps(2);
            // The flag is reset in the same chunk that sends the request, so an answer from an
            // earlier round cannot be mistaken for this one.
            game.Run("IsAnswered = false Server.Request(850, function() IsAnswered = true end)");
            game.Await(() => game.Evaluate("IsAnswered") is true);
        }
        return !IsOnFloor || TestPlayerInput.Find("Dialog") is not null || Map.performance_MapModelDic.Count > 0;
    }
}
