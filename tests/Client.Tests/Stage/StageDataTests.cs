/*
 * Checks which nodes, duties and targets CopyDataManager reports, using small Lua tables as
 * configuration and no floor scene. The constructor loads the tables and sets the clock; tests
 * then send server messages through Receive, mostly wrapped by Enter and Progress, and duties
 * through Notify. Results are read back from the same manager, largely as the list of nodes that
 * are not removed. Messages build on each other within a test, so their order matters.
 */
using System.Numerics;
using GameHost;
using Xunit;

public sealed class StageDataTests : DataTestGame
{
    /// <summary>
    /// Node numbers are positions in the Lua list of nodes, so inserting a row there shifts all
    /// later ones. Position 6 has no name here, and only Elsewhere belongs to floor 2.
    /// </summary>
    private const int Monster = 1, Lair = 2, Box = 3, Spring = 4, GateUp = 5, Waiting = 7, Random = 8, Hunted = 9;
    private const int Jailed = 10, Person = 11, Mine = 12, Elsewhere = 13, Duty = 1, Now = 1000;

    /// <summary>
    /// Rows get their id from their position and floor 1 unless they name another. Floor 1 also
    /// lists node 99, which has no row, so record returns nil for it and the manager has to cope.
    /// Each condition refers to the node with its own number through param2.
    /// </summary>
    private const string Tables = """
        local function record(class, values)
          if not values then return nil end
          local made = class.New()
          for key, value in pairs(values) do made[key] = value end
          return made
        end
        local nodes = {
          { dutyId = "1" }, { refreshNode = 1 }, { nodeTypeTemp = 1 }, { nodeTypeTemp = 1, isDestroy = 1 },
          { nodeTypeTemp = 15, triggerTemp = 1, posXs = "4", posYs = "-2.5" }, { nodeTypeTemp = 5 }, { hideToAcceptDuty = 1, dutyId = "1" },
          { nodeTypeTemp = 1, modelType = 3 }, { hideToAcceptDuty = 1 }, { hideToAcceptDuty = 1 },
          { nodeTypeTemp = 13, dutyId = "1,2", modelPath = "plain", changeModelPath2 = "changed" }, { nodeTypeTemp = 6 }, { copyId = 2 },
        }
        for id, node in ipairs(nodes) do node.id, node.copyId = id, node.copyId or 1 end
        local duties = {
          { Begin_Nodes_C = 11, End_Nodes_C = 11, condition1 = 1, condition2 = 7, Partake_Nodes_C = "7", State_Node_C = "11" },
          { Begin_Nodes_C = 11, ShowType_C = 1 },
        }
        BaseDnfRdmNodeCfgDataMgr = {
          GetBaseDnfRdmNodeCfgForCS = function(id) return record(GameHost.BaseDnfRdmNodeCfgCS, nodes[id]) end,
          GetIdListByCopyIdForCS = function(floor) return floor == 1 and { 1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11, 12, 99 } or { 13 } end,
        }
        BaseDutyDataMgr = { GetBaseDutyForCS = function(id) return record(GameHost.BaseDutyCS, duties[id]) end }
        BaseConditionDataMgr = {
          GetBaseConditionForCS = function(id) return record(GameHost.BaseCondition, { id = id, luaType = 4, param2 = id }) end,
        }
        BaseDnfClearDataMgr = { GetDnfClearCS = function() return record(GameHost.CopyClearConfigCS, { duration = 60, nodeIds = "9" }) end }
        BaseDnfJailDataMgr = {
          GetIdListByCopyIdForCS = function() return { 5 } end,
          GetBaseDnfJailForCS = function() return record(GameHost.CopyJailConfigCS, { duration = 60, nodeIds = "10" }) end,
        }
        """;

    private readonly CopyDataManager data;

    public StageDataTests()
    {
        Script(Tables);
        data = InstanceManager.CopyData;
        // Run times below are given relative to this clock.
        Facade.AddManager<AlarmClockManager>(ManagerName.AlarmClock).SetStartTime(Now);
    }

    /// <summary>
    /// Asks about the nodes of both floors, so a node wrongly shown from the other floor is noticed
    /// too.
    /// </summary>
    private int[] Shown => [.. Enumerable.Range(1, Elsewhere).Where(id => !data.CheckIsRemoveItem(id))];

    [Fact]
    public void Entered_floors_show_their_remaining_nodes()
    {
        Enter();
        // Still hidden are the gate, which needs progress, node 7, which needs its duty, the
        // random node, which the server has to place, and the monsters of the two runs.
        Assert.Equal([Monster, Lair, Box, Spring, Person, Mine], Shown);

        Notify(Duty, TaskState.Accepted);
        Progress(passed: 1);
        // Nodes 1 and 3 disappear as beaten and collected. Node 2 stays although beaten, because
        // of refreshNode, and node 4 although collected, because of isDestroy. The position
        // arrives in hundredths, so 1250 is 12.5, and node 11 listed in saigaio2 switches to its
        // second model.
        Enter(floorObj: "'giftsGotList':[3,4,6],'saigaio2':',11','posX':1250,'posY':-300", lists: $$"""
            'monsters':[{{Beaten(Monster)}},{{Beaten(Lair)}},{{Beaten(Elsewhere)}}],'buildings':[{'nodeId':12}],
            'rdmNodes':[{'id':'70','baseId':8,'posX':1.5}]
            """);
        Assert.Equal([Lair, Spring, GateUp, Waiting, Random, Person, Mine], Shown);
        Assert.Equal((new Vector3(12.5f, 0f, -3f), 70), (data.getCurrentPosition(), data.GetRandomIdByStaticId(Random)));
        Assert.Equal(("changed", true), (data.CopyItemDic[Person].baseDnfRdmNodeCfg.showModel, data.CopyItemDic[Mine].isOccupy));

        // A beaten monster in this cache counts as present again, while the message takes away the
        // random node with server id 70.
        data.AddKillMonsterCache(Monster);
        Receive(311, "{'type':2,'node':{'id':70,'baseId':8}}");
        Assert.Equal([Monster, Lair, Spring, GateUp, Waiting, Person, Mine], Shown);

        Enter(floor: 2, mode: 2, floorObj: "'posX':0,'posY':700");
        // A message with mode 2 must leave both floor and position alone; the same floor with mode
        // 1 is then entered.
        Assert.Equal((1, 12.5f), (data.GetCurrentFloor(), data.getCurrentPosition().X));
        Enter(floor: 2);
        Assert.Equal([Elsewhere], Shown);
    }

    /// <summary>
    /// The limit of 60 seconds is inclusive: a start at Now - 60 still counts, Now - 61 does not. A
    /// start of 0 means no run. The list "9,,10" names the monsters of both runs and has an empty
    /// entry that must be tolerated.
    /// </summary>
    [Theory]
    [InlineData(0, 0, "", false)]
    [InlineData(Now - 60, 0, "", true)]
    [InlineData(Now - 61, 0, "", false)]
    [InlineData(Now, 1, "", false)]
    [InlineData(Now, 0, "9,,10", false)]
    [InlineData(Now, 0, "3", true)]
    public void Run_monsters_are_present_only_during_the_run(int started, int finished, string killed, bool areThere)
    {
        Enter();
        var run = $"{{'baseId':1,'floorId':1,'startedTime':{started},'isFinished':{finished},'killedNodes':'{killed}'}}";
        Receive(338, $"{{'clearInfo':{run}}}");
        // The same run data is sent twice, first as clearInfo and then as jailInfo, and each must
        // affect only its own monster.
        Assert.Equal((areThere, false), (Shown.Contains(Hunted), Shown.Contains(Jailed)));
        Receive(322, $"{{'jailInfo':{run}}}");
        Assert.Equal(areThere, Shown.Contains(Jailed));
    }

    /// <summary>
    /// Floors up to 10000 and those above it are measured against separate progress values. With
    /// 10005 reached, 10005 is passed but 10007, two further, is still closed. From 50000 to 110000
    /// inclusive, floors count as passed without being open.
    /// </summary>
    [Theory]
    [InlineData(0, 0, 1, false, true)]
    [InlineData(0, 0, 2, false, false)]
    [InlineData(3, 0, 4, false, true)]
    [InlineData(3, 0, 10001, false, true)]
    [InlineData(0, 10005, 10005, true, true)]
    [InlineData(0, 10005, 10007, false, false)]
    [InlineData(0, 0, 49999, false, false)]
    [InlineData(0, 0, 50000, true, false)]
    [InlineData(0, 0, 110000, true, false)]
    [InlineData(0, 0, 110001, false, false)]
    public void Floors_open_after_the_previous_one_of_their_series(int normal, int advanced, int floor, bool isPassed, bool isOpen)
    {
        Progress(normal, advanced);
        Assert.Equal((isPassed, isOpen), (data.CheckCopyLevelIsPass(floor), data.GetLevelIsCanGO(floor)));
    }

    [Fact]
    public void Duties_add_mark_and_remove_their_nodes()
    {
        Enter();
        data.IsInCopy = true;
        // With no duty known, the person shows the gray mark and needs no behaviour.
        Assert.Equal(new DungeonNodeDutyDisplayState(DutyTipEffect.ShockGray, null), DisplayStateOf(Person));
        Notify(2, TaskState.CanAccept);
        Assert.Equal(DutyTipEffect.ShockBlue, DisplayStateOf(Person).Tip);
        Notify(Duty, TaskState.CanAccept);
        // Both duties start at the same person, and the mark of duty 1 wins over the blue one of
        // duty 2.
        Assert.Equal((DutyTipEffect.ShockYellow, DutyTipEffect.None), (DisplayStateOf(Person).Tip, DisplayStateOf(Monster).Tip));

        var duty = Notify(Duty, TaskState.Accepted);
        Assert.Contains(Waiting, Shown);
        Assert.Equal(
            new DungeonNodeDutyDisplayState(DutyTipEffect.QuestionYellow, CopyItemBehaviour.MustBeBeaten), DisplayStateOf(Monster));
        // Duty 2 can still be accepted, so its blue mark returns once duty 1 is accepted. Beating
        // the monster cannot finish duty 1 yet, because condition 7 is also open.
        Assert.Equal((DutyTipEffect.ShockBlue, false), (DisplayStateOf(Person).Tip, data.DutyCanFinish_Chk(duty, Monster)));

        Receive(653, """
            {'condition':{'id':1,'baseId':7,'state':1,'tagTime':0,'target':1,'belongTaskId':1,'key':0,'ownerId':0,'progress':1,
            'isGuildTask':false,'keyPrefix':''}}
            """);
        // Reported again after condition 7 is met: node 7 goes, and the monster is now the last
        // thing missing, so beating it would finish the duty.
        duty = Notify(Duty, TaskState.Accepted);
        Assert.DoesNotContain(Waiting, Shown);
        Assert.Equal((true, false), (data.DutyCanFinish_Chk(duty, Monster), data.DutyCanFinish_Chk(duty, Person)));
        Notify(Duty, TaskState.CanFinish);
        Assert.Equal(DutyTipEffect.QuestionYellow, DisplayStateOf(Person).Tip);
        Notify(Duty, TaskState.FinishAndReward);
        // The person leaves with duty 1 although duty 2 could still be accepted there.
        Assert.DoesNotContain(Person, Shown);
    }

    [Fact]
    public void Targets_on_other_floors_need_a_gate_towards_them()
    {
        Enter();
        // Floor 1 has a gate to the floor above only, so a target on floor 2 is kept while one on
        // floor 0 clears the target.
        data.MoveAndTrigger(2, 8, 9, "13");
        Assert.Equal((2, "13"), (data.getTargetInfo()!.floor, data.getTargetInfo()!.objName));
        data.MoveAndTrigger(0, 8, 9, "13");
        Assert.Null(data.getTargetInfo());
        // Robots head for the gate; its text coordinates "4" and "-2.5" become X and Z, at the
        // height -49.
        Assert.Equal(new Vector3(4f, -49f, -2.5f), data.GetRobotEndVec());
    }

    [Fact]
    public void Rejections_change_nothing_and_invalid_messages_fail_at_the_invalid_part()
    {
        Enter();
        Receive(303, "{'isAutoPick':0,'nodeIds':[3],'rewards':[]}", code: 2);
        Assert.Contains(Box, Shown);
        // The second monster lacks its remaining fields. Entries are applied in order, so the
        // first one stays beaten even though the message fails.
        Assert.Throws<KeyNotFoundException>(() => Receive(310, $"{{'type':0,'monsters':[{Beaten(Monster)},{{'baseId':2}}]}}"));
        Assert.Equal((true, false), (data.GetMonsterIsKill(Monster), data.GetMonsterIsKill(Lair)));
    }

    private static string Beaten(int node) => $"{{'baseId':{node},'floorId':1,'star':3,'timesLeft':0}}";

    private static void Progress(int passed, int advanced = 0) => Receive(
        300, $"{{'roleDnf':{{'maxFloor1':{passed},'curFloor1':0,'maxFloor2':{advanced},'curFloor2':0,'wishLevel':1,'wishExp':0}}}}");

    private static void Enter(
        int floor = 1, int mode = 1, string floorObj = "", string lists = "'monsters':[],'buildings':[],'rdmNodes':[]")
    {
        string[] usual =
        [
            "'giftsGotList':[]", "'saigaio1':''", "'saigaio2':''", "'posX':0", "'posY':0",
            "'gotCount':0", "'killCount':0", "'occupiedCount':0",
        ];
        // A usual field is left out if the caller supplies its key, so no key occurs twice:
        // passing 'posY':700 drops 'posY':0. The quotes are part of the comparison, and an empty
        // floorObj is filtered out to avoid a stray comma.
        var members = usual.Where(member => !floorObj.Contains(member.Split(':')[0]))
            .Append($"'baseID':{floor}").Append(floorObj).Where(m => m != "");
        Receive(301, $"{{'mode':{mode},'floorObj':{{{string.Join(',', members)}}},{lists}}}");
    }

    private DutyData Notify(int id, TaskState state)
    {
        // Each call reports a new object, as a server update would, and returns it for checks that
        // need the duty itself.
        var duty = new DutyData { baseId = id, state = (int)state };
        data.UpdateDutyData(duty);
        return duty;
    }

    private DungeonNodeDutyDisplayState DisplayStateOf(int node) =>
        DungeonNodeDutyDisplayState.ForNode(InstanceManager.Config.getBaseDnfRdmNodeCfgDicById(node)!, data);
}
