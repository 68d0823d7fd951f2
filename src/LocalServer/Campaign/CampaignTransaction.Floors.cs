using System.Numerics;
using System.Text.Json.Nodes;
using Floors;

namespace LocalServer;

/// <summary>Where the army is, and what it finds there.</summary>
internal sealed partial class CampaignTransaction
{
    /// <summary>In hundredths; no floor reaches so far.</summary>
    private const int MaxCoordinate = 50_000;

    /// <summary>Tells all that a client must know before it enters a floor.</summary>
    public JsonObject DescribeCampaign()
    {
        BeginDay();
        sendsAllDuties = true;
        return ProgressMessage();
    }

    /// <summary>Enters the floor that the army is on, or with "nodeId" the one behind that gate.</summary>
    public JsonObject Enter()
    {
        if (parameters.ContainsKey("nodeId"))
            UseGate(RequestedNode(FloorNodeKind.GateUp, FloorNodeKind.GateDown));
        var (done, place) = (Floor.Nodes.Where(node => IsDone(node.Id)).ToArray(), progress.Place ?? ToHundredths(Floor.Start));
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
            posX = place[0],
            posY = place[1],
            saigaio1 = ShowingVariant(1),
            saigaio2 = ShowingVariant(2),
            giftsGotList = gifts,
        };
        var rdmNodes = Floor.Nodes.Where(node => node.Kind == FloorNodeKind.Purse && IsDone(node.After)).Select(PurseMessage);
        return Object(new { mode = 1, floorObj, monsters, buildings, rdmNodes });
    }

    /// <summary>
    /// Keeps where the army stands. Nothing answers it, and one that has come late from another floor counts for nothing.
    /// </summary>
    public JsonObject? SavePosition()
    {
        int[] place = [ReadNumber("posX"), ReadNumber("posY")];
        if (ReadNumber("floorId") == progress.Floor && place.All(part => part is > -MaxCoordinate and < MaxCoordinate))
            progress.Place = AvoidZeroCoordinates(place);
        return null;
    }

    private static int[] ToHundredths(Vector2 position) => AvoidZeroCoordinates([(int)(position.X * 100f), (int)(position.Y * 100f)]);

    /// <summary>The client takes a place with a 0 in it for none.</summary>
    private static int[] AvoidZeroCoordinates(int[] position) => [.. position.Select(part => part == 0 ? 1 : part)];

    private void UseGate(FloorNode gate)
    {
        var isUp = gate.Kind == FloorNodeKind.GateUp;
        if (isUp && progress.Passed < progress.Floor)
            throw RequestRejectedException.NotPossible;
        progress.Floor += isUp ? 1 : -1;
        var arrival = Array.Find(Floor.Nodes, node => node.Kind == (isUp ? FloorNodeKind.GateDown : FloorNodeKind.GateUp));
        progress.Place = arrival is null ? null : ToHundredths(arrival.Doorstep);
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
                .Where(node => node.Kind == FloorNodeKind.Altar && IsDone(node.Id)).Select(node => node.Id),
        },
    });

    private object MonsterMessage(FloorNode monster) =>
        new { baseId = monster.Id, floorId = Floor.Number, star = 3, timesLeft = SweepsLeft(monster) };

    private int SweepsLeft(FloorNode monster) => monster.Sweeps - progress.Swept.GetValueOrDefault(monster.Id);

    private object PurseMessage(FloorNode purse) =>
        new { id = purse.Id, baseId = purse.Id, posX = purse.At.X, posY = purse.At.Y, isGiftGot = IsDone(purse.Id) };

    private string ShowingVariant(int variant) =>
        string.Join(',', Floor.Nodes.Where(node => VariantOf(node) == variant).Select(node => node.Id));

    private int VariantOf(FloorNode node)
    {
        if (node.Kind == FloorNodeKind.Well)
            return WellLevel - 1;
        var changing = Floor.Duties.Where(duty => duty.Leaving == FloorDuty.LeaveMode.Changed && duty.Leave.Contains(node.Id));
        return changing.Any(duty => progress.Finished.Contains(duty.Id)) ? 1 : 0;
    }

    private void SendVariant(FloorNode node) => Send(Messages.Variant, new { nodeId = node.Id, saigao = VariantOf(node) });
}
