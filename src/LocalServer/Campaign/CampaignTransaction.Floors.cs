using System.Numerics;
using System.Text.Json.Nodes;
using Floors;

namespace LocalServer;

/// <summary>The army's position, and the state of the floor that it enters.</summary>
internal sealed partial class CampaignTransaction
{
    /// <summary>
    /// Limit for the army's coordinates, in hundredths of a unit; larger than any floor. Positions beyond it are ignored.
    /// </summary>
    private const int MaxCoordinate = 50_000;

    /// <summary>
    /// Returns the player's progress in the campaign, after resetting the daily duties on a new day. The state of all duties is sent before
    /// it. The client requests this before it enters a floor.
    /// </summary>
    public JsonObject DescribeCampaign()
    {
        ResetDailyDuties();
        sendsAllDuties = true;
        return ProgressMessage();
    }

    /// <summary>
    /// Enters the floor behind the gate "nodeId", or the army's current floor if no gate is given. Returns the state of the floor. A gate
    /// to the next floor is closed until the player has beaten the current floor's boss.
    /// </summary>
    public JsonObject Enter()
    {
        if (parameters.ContainsKey("nodeId"))
            UseGate(RequestedNode(DungeonNodeKind.GateUp, DungeonNodeKind.GateDown));
        var (done, position) = (Floor.Nodes.Where(node => IsDone(node.Id)).ToArray(), progress.Place ?? ToHundredths(Floor.Start));
        var gifts = done.Where(node => node.IsGift).Select(node => node.Id).ToArray();
        var monsters = done.Where(node => node.IsFought).Select(MonsterMessage).ToArray();
        var buildings = done.Where(node => node is { IsGift: false, IsFought: false })
            .Select(node => new { nodeId = node.Id, occupytime = 0 }).ToArray();
        var floorObj = new
        {
            baseID = Floor.Number,
            gotCount = gifts.Length,
            killCount = monsters.Length,
            occupiedCount = buildings.Length,
            posX = position[0],
            posY = position[1],
            saigaio1 = NodesWithVariant(1),
            saigaio2 = NodesWithVariant(2),
            giftsGotList = gifts,
        };
        var rdmNodes = Floor.Nodes.Where(node => node.Kind == DungeonNodeKind.Purse && IsDone(node.RequiredNode)).Select(PurseMessage);
        return Object(new { mode = 1, floorObj, monsters, buildings, rdmNodes });
    }

    /// <summary>
    /// Saves the army's position on its floor. Ignores late messages about another floor, and coordinates outside any floor. Returns null,
    /// because the client expects no response.
    /// </summary>
    public JsonObject? SavePosition()
    {
        int[] position = [ReadNumber("posX"), ReadNumber("posY")];
        if (ReadNumber("floorId") == progress.Floor && position.All(part => part is > -MaxCoordinate and < MaxCoordinate))
            progress.Place = AvoidZeroCoordinates(position);
        return null;
    }

    private static int[] ToHundredths(Vector2 position) => AvoidZeroCoordinates([(int)(position.X * 100f), (int)(position.Y * 100f)]);

    /// <summary>Replaces each coordinate 0 by 1, because the client treats a position with a 0 in it as missing.</summary>
    private static int[] AvoidZeroCoordinates(int[] position) => [.. position.Select(part => part == 0 ? 1 : part)];

    private void UseGate(DungeonNode gate)
    {
        var isUp = gate.Kind == DungeonNodeKind.GateUp;
        if (isUp && progress.Passed < progress.Floor)
            throw RequestRejectedException.NotPossible;
        progress.Floor += isUp ? 1 : -1;
        var arrival = Array.Find(Floor.Nodes, node => node.Kind == (isUp ? DungeonNodeKind.GateDown : DungeonNodeKind.GateUp));
        progress.Place = arrival is null ? null : ToHundredths(arrival.ArrivalPosition);
    }

    private JsonObject ProgressMessage() => Object(new
    {
        now,
        roleDnf = new
        {
            maxFloor1 = progress.Passed,
            curFloor1 = progress.Floor,
            maxFloor2 = 0,
            curFloor2 = 0,
            wishLevel = WellLevel,
            wishExp = progress.Wishes.Values.Sum(),
            wishBuildingDataList = progress.Wishes.Select(well => new { a = well.Key, b = well.Value }),
            guildBossKilleds = floors.SelectMany(floor => floor.Nodes)
                .Where(node => node.Kind == DungeonNodeKind.Altar && IsDone(node.Id)).Select(node => node.Id),
        },
    });

    private object MonsterMessage(DungeonNode monster) =>
        new { baseId = monster.Id, floorId = Floor.Number, star = 3, timesLeft = SweepsLeft(monster) };

    private int SweepsLeft(DungeonNode monster) => monster.Sweeps - progress.Swept.GetValueOrDefault(monster.Id);

    private object PurseMessage(DungeonNode purse) =>
        new { id = purse.Id, baseId = purse.Id, posX = purse.At.X, posY = purse.At.Y, isGiftGot = IsDone(purse.Id) };

    private string NodesWithVariant(int variant) =>
        string.Join(',', Floor.Nodes.Where(node => VariantOf(node) == variant).Select(node => node.Id));

    private int VariantOf(DungeonNode node)
    {
        if (node.Kind == DungeonNodeKind.Well)
            return WellLevel - 1;
        var changing = Floor.Duties.Where(duty =>
            duty.RemovalStyle == DungeonNodeRemovalStyle.Changed && duty.RemovedNodes.Contains(node.Id));
        return changing.Any(duty => progress.Finished.Contains(duty.Id)) ? 1 : 0;
    }

    private void SendVariant(DungeonNode node) => Send(CampaignRequestHandlers.Variant, new { nodeId = node.Id, saigao = VariantOf(node) });
}
