/*
 * Measures a floor of the dungeon in two ways. Message needs no window: it replaces the
 * configuration tables by a crowded floor and times the handling of one server message. Walk needs
 * a display: it passes the first battle by requests to the server, times the loading of the floor
 * and then counts frames while the hero walks.
 */
using System.Numerics;
using System.Text.Json;
using Desktop;
using Engine;
using GameHost;

namespace Bench;

/// <summary>Speed of the dungeon's floors.</summary>
internal static class StageSuite
{
    /// <summary>
    /// CrowdedFloor repeats these numbers in its text, so they must be changed together. Node id
    /// belongs to duty ceil(id / 5), so node 500 has duty 100.
    /// </summary>
    private const int Nodes = 500, Duties = 100;

    /// <summary>A floor of 500 nodes with 100 tasks, each shared by five nodes.</summary>
    private const string CrowdedFloor = """
        local Record, ids = require("Battle.Fields").Record, {}
        for id = 1, 500 do ids[id] = id end
        BaseDnfRdmNodeCfgDataMgr = {
          GetIdListByCopyIdForCS = function() return ids end,
          GetBaseDnfRdmNodeCfgForCS = function(id)
            return Record(GameHost.BaseDnfRdmNodeCfgCS,
                { id = id, copyId = 9, nodeTypeTemp = id % 3, dutyId = tostring(math.ceil(id / 5)) })
          end,
        }
        function BaseDutyDataMgr.GetBaseDutyForCS(id)
          return Record(GameHost.BaseDutyCS, { id = id, condition1 = id, Partake_Nodes_C = tostring(id * 5) })
        end
        function BaseConditionDataMgr.GetBaseConditionForCS(id)
          return Record(GameHost.BaseCondition, { id = id, luaType = 4, param2 = id * 5 })
        end
        """;

    /// <summary>Wins the first floor's battle without a fight, as far as the server knows, and enters the next floor.</summary>
    private const string EnterLargestFloor = """
        function Attack() Server.Request(305, function(_, _, data) BattleRandom = data.battleRandom end, "battle", 119) end
        function Win(result, check)
          Server.Request(302, function()
            Server.Request(301, function() HasPassed = true end, "nodeId", 121)
          end, "result", result, "check", check)
        end
        """;

    public static void Run()
    {
        Message();
        if (Measure.HasDisplay("floor_load_s and stage_fps"))
            Walk();
    }

    /// <summary>Time from the text of the server's message to the states of all nodes.</summary>
    private static void Message()
    {
        using var game = new TestBattle(null, show: _ => { });
        game.Run(CrowdedFloor);
        for (var id = 1; id <= Duties; id++)
            Dungeon.Data.UpdateDutyData(new DutyData { baseId = id, state = (int)TaskState.Accepted });
        // Splits the nodes by the same remainder that the script uses for nodeTypeTemp: 166
        // monsters (0), 167 collected gifts (1) and 167 buildings (2). Node 7, for example, is a
        // gift.
        var byKind = Enumerable.Range(1, Nodes).ToLookup(id => id % 3);
        var floorObj = new
        {
            baseID = 9,
            gotCount = 0,
            killCount = 0,
            occupiedCount = 0,
            posX = 1,
            posY = 1,
            saigaio1 = "",
            saigaio2 = "",
            giftsGotList = byKind[1],
        };
        // Serialised once, outside the measured action. Parsing is inside it, so each run gets a
        // new object from the same bytes.
        var text = JsonSerializer.SerializeToUtf8Bytes(new
        {
            mode = 1,
            floorObj,
            monsters = byKind[0].Select(id => new { baseId = id, floorId = 9, star = 3, timesLeft = 0 }),
            buildings = byKind[2].Select(id => new { nodeId = id, occupytime = 0 }),
            rdmNodes = Array.Empty<int>(),
        });
        Measure.Milliseconds("floor_message_ms", () =>
            EventManager.Instance.Send(301, new NetMessageEvent { m_Id = 301, m_Retcode = 1, m_Obj = JsonText.Parse(text) }));
        // Shows whether the message really gave the nodes their states, without which the time
        // would mean little.
        Measure.Print("floor_nodes", Dungeon.Data.CopyItemDic.Count, "with a state");
    }

    /// <summary>
    /// Measures the first load of a floor, from the city, and then the frame rate while the hero walks across the whole floor. The guards
    /// in his path are removed.
    /// </summary>
    private static void Walk()
    {
        using var window = new GameWindow("Stage");
        using var game = new TestBattle(null, show: window.Attach);
        RealTime.Frame = _ => window.Frame(Game.Current);
        game.Run(EnterLargestFloor + "\nAttack()");
        // The answer to the request sets the global BattleRandom, which is nil until then. The
        // victory's result and check are computed from it, so the order is fixed.
        game.Await(() => game.Evaluate("BattleRandom") is not null);
        // Lua's number arrives as a boxed double, which must be unboxed as such before it is cast
        // to int.
        var (result, check) = Dungeon.Victory((int)(double)game.Evaluate("BattleRandom")!);
        game.Run($"Win('{result}', '{check}')");
        // Win sends request 301 only from the answer to 302, so HasPassed means that both were
        // answered.
        game.Await(() => game.Evaluate("HasPassed") is true);
        Measure.Print("floor_load_s", Measure.Time(Dungeon.Enter) / 1000, "s");

        // Only obstacles with a radius above 4 are switched off; smaller ones still stand in the
        // hero's way.
        foreach (var obstacle in Dungeon.Map.Owner.GetInSubtree<NavObstacle>().Where(obstacle => obstacle.Radius > 4f))
            obstacle.Enabled = false;
        Screen.FrameRate = 0;
        // Both counters start after the load and are read again on arrival: 1,200 frames in 20
        // seconds would give 60.
        var frames = Time.Frames;
        var start = Time.RealNow;
        var goal = new Vector3(66f, 0f, 20f);
        Dungeon.Map.MoveAndTrigger(goal.X, goal.Z, "");
        game.Await(() => Vector3.Distance(Dungeon.Map.GetRolePosition(), goal) < 1f);
        Measure.Print("stage_fps", (Time.Frames - frames) / (Time.RealNow - start), "1/s");
        // Taken after the rate is printed, so that saving the picture does not count.
        window.Frame(Game.Current, screenshotPath: "build/stage.png");
    }
}
