/*
 * Moves the army between floors, keeps where it stands, and builds the messages that describe a
 * floor and the campaign's progress. Enter goes through a gate first, if one is asked for, and
 * then describes the floor that progress.Floor names by now. Changes touch only the progress held
 * by this Journey; Answer keeps them after the deed returns, so a refusal thrown on the way
 * discards them. The battle deeds share the helpers for monsters, purses and progress.
 */
using System.Numerics;
using System.Text.Json.Nodes;
using Floors;

namespace LocalServer;

/// <summary>Where the army is, and what it finds there.</summary>
internal sealed partial class Journey
{
    /// <summary>In hundredths; no floor reaches so far.</summary>
    private const int FarthestPlace = 50_000;

    /// <summary>Tells all that a client must know before it enters a floor.</summary>
    public JsonObject Begin()
    {
        BeginDay();
        tellsAllDuties = true;
        return ProgressNews();
    }

    /// <summary>Enters the floor that the army is on, or with "nodeId" the one behind that gate.</summary>
    public JsonObject Enter()
    {
        // Has to come first: Floor is looked up from progress.Floor at each use, so everything
        // below describes the floor behind the gate.
        if (parameters.ContainsKey("nodeId"))
            PassThrough(Asked(NodeKind.GateUp, NodeKind.GateDown));
        // Place is null if none is kept or the gate led to a floor without a matching gate; the
        // floor's start then stands in.
        var (done, place) = (Floor.Nodes.Where(node => IsDone(node.Id)).ToArray(), progress.Place ?? InHundredths(Floor.Start));
        var gifts = done.Where(node => node.IsGift).Select(node => node.Id).ToArray();
        var monsters = done.Where(node => node.IsFought).Select(MonsterNews).ToArray();
        // Takes whatever is done but neither gift nor fought, so gates, people or wells would land
        // here too.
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
        var rdmNodes = Floor.Nodes.Where(node => node.Kind == NodeKind.Purse && IsDone(node.After)).Select(PurseNews);
        return Object(new { mode = 1, floorObj, monsters, buildings, rdmNodes });
    }

    /// <summary>
    /// Keeps where the army stands. Nothing answers it, and one that has come late from another floor counts for nothing.
    /// </summary>
    public JsonObject? Stand()
    {
        int[] place = [Number("posX"), Number("posY")];
        // Both bounds are exclusive: 49,999 is kept, 50,000 is ignored without a refusal.
        if (Number("floorId") == progress.Floor && place.All(part => part is > -FarthestPlace and < FarthestPlace))
            progress.Place = OffTheAxes(place);
        return null;
    }

    /// <summary>
    /// The cast cuts off toward zero, so (0.004, -2.5) becomes (0, -250) and then (1, -250).
    /// </summary>
    private static int[] InHundredths(Vector2 place) => OffTheAxes([(int)(place.X * 100f), (int)(place.Y * 100f)]);

    /// <summary>The client takes a place with a 0 in it for none.</summary>
    private static int[] OffTheAxes(int[] place) => [.. place.Select(part => part == 0 ? 1 : part)];

    private void PassThrough(FloorNode gate)
    {
        var isUp = gate.Kind == NodeKind.GateUp;
        // Passed is the highest floor whose boss was beaten: with 2 passed, the gate up from floor
        // 3 is refused. Going down needs no victory.
        if (isUp && progress.Passed < progress.Floor)
            throw Refusal.NotPossible;
        progress.Floor += isUp ? 1 : -1;
        // Searches the new floor, so it must follow the change above; a floor that doesn't exist
        // is refused here. Going up, the army arrives at the gate that leads down.
        var arrival = Array.Find(Floor.Nodes, node => node.Kind == (isUp ? NodeKind.GateDown : NodeKind.GateUp));
        progress.Place = arrival is null ? null : InHundredths(arrival.Doorstep);
    }

    private JsonObject ProgressNews() => Object(new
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
                .Where(node => node.Kind == NodeKind.Altar && IsDone(node.Id)).Select(node => node.Id),
        },
    });

    private object MonsterNews(FloorNode monster) =>
        new { baseId = monster.Id, floorId = Floor.Number, star = 3, timesLeft = SweepsLeft(monster) };

    /// <summary>
    /// A monster never swept counts as 0 sweeps used; with 3 allowed and 1 used, 2 are left.
    /// </summary>
    private int SweepsLeft(FloorNode monster) => monster.Sweeps - progress.Swept.GetValueOrDefault(monster.Id);

    private object PurseNews(FloorNode purse) =>
        new { id = purse.Id, baseId = purse.Id, posX = purse.At.X, posY = purse.At.Y, isGiftGot = IsDone(purse.Id) };

    private string ShowingVariant(int variant) =>
        string.Join(',', Floor.Nodes.Where(node => VariantOf(node) == variant).Select(node => node.Id));

    /// <summary>
    /// Variant 0 appears in neither list of Enter. A well of level 3 gives 2; another node gives 1
    /// once a finished duty has changed it.
    /// </summary>
    private int VariantOf(FloorNode node)
    {
        if (node.Kind == NodeKind.Well)
            return WellLevel - 1;
        var changing = Floor.Duties.Where(duty => duty.Leaving == FloorDuty.Ways.Changed && duty.Leave.Contains(node.Id));
        return changing.Any(duty => progress.Finished.Contains(duty.Id)) ? 1 : 0;
    }

    /// <summary>
    /// The variant is worked out at the call, so call this only after the progress has changed.
    /// </summary>
    private void TellVariant(FloorNode node) => Tell(Messages.Variant, new { nodeId = node.Id, saigao = VariantOf(node) });
}
