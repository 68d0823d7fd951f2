using Engine;
using Floors;

namespace ContentBuilder;

/// <summary>
/// Refuses floors that could not be played to their end: with an id that points to nothing, or a node that is never reached.
/// </summary>
internal static class FloorCheck
{
    /// <summary>How far from its room a node is met.</summary>
    private const float Reach = 2f;

    /// <summary>The army meets a figure from beyond its room only up to this, which follows from the capsules of the outfits.</summary>
    private const float RoomPerSize = 1.2f, RoomOfAll = 2.5f;

    private const int MostGoals = 7;

    /// <summary>Checks all that is written in the floors' files.</summary>
    /// <exception cref="InvalidContentException">
    /// An id is used twice or names nothing, a gate leads to no floor, or a node or a duty lacks something.
    /// </exception>
    public static void CheckFiles(IReadOnlyList<Floor> floors)
    {
        var (nodes, duties) = (new HashSet<int>(), new HashSet<int>());
        var errors = new ErrorCollector();
        foreach (var floor in floors)
            errors.Try(() => Check(floor));
        errors.Throw();

        void Check(Floor floor)
        {
            if (floor.Plan.Number > 1 && !HasGateUp(floor.Plan.Number - 1))
                throw floor.Error($"no \"{NodeKind.GateUp}\" of floor {floor.Plan.Number - 1} leads here");
            if (floor.Plan.Duties.FirstOrDefault(duty => !duties.Add(duty.Id)) is { } twin)
                throw floor.Error(twin, "has the id of another");
            foreach (var node in floor.Plan.Nodes)
                if (ErrorIn(node, floor.Plan.Number) is { } error)
                    throw floor.Error(node, error);
            if (FindError(floor) is { } wrong)
                throw wrong;
        }

        bool HasGateUp(int number) =>
            floors.Any(floor => floor.Plan.Number == number && floor.Plan.Nodes.Any(node => node.Kind == NodeKind.GateUp));

        string? ErrorIn(FloorNode node, int number) => node switch
        {
            _ when node.Id <= 0 || !nodes.Add(node.Id) => "needs an id of its own",
            { Kind: NodeKind.GateUp } when floors.All(other => other.Plan.Number != number + 1) => "leads to no floor",
            { Kind: NodeKind.GateDown } when floors.All(other => other.Plan.Number != number - 1) => "leads to no floor",
            _ => null,
        };
    }

    /// <summary>Plays the floor through. One whose file has errors is left to <see cref="CheckFiles"/>.</summary>
    /// <exception cref="DataException">The floor cannot be played to its end.</exception>
    public static void CheckPlay(Floor floor, WalkGrid ground)
    {
        if (FindError(floor) is null)
            Play(floor, ground);
    }

    /// <summary>The errors of nodes whose battles the script does not have.</summary>
    public static IEnumerable<string> FindUnknownBattles(Floor floor, SourceText encounters)
    {
        var battles = encounters.Find(@"(?m)^Encounters\.(\w+)").Select(found => found.Match.Groups[1].Value).ToHashSet();
        return
            from node in floor.Plan.Nodes
            where node.Battle is not null && !battles.Contains(node.Battle)
            select floor.Error(node, $"names the battle \"{node.Battle}\", which \"lua/Campaign/Encounters.lua\" does not have").Message;
    }

    private static DataException? FindError(Floor floor)
    {
        foreach (var node in floor.Plan.Nodes)
            if (ErrorIn(node, floor.Plan) is { } error)
                return floor.Error(node, error);
        foreach (var duty in floor.Plan.Duties)
            if (ErrorIn(duty, floor.Plan) is { } error)
                return floor.Error(duty, error);
        return null;
    }

    private static string? Unknown(FloorPlan plan, params int[] nodes) =>
        nodes.FirstOrDefault(id => id != 0 && plan.Node(id) is null) is not 0 and var id
            ? $"names node {id}, which is not on this floor"
            : null;

    private static string? ErrorIn(FloorNode node, FloorPlan plan) => Unknown(plan, [node.After, .. node.Monsters]) ?? node switch
    {
        _ when new[] { node.Name, node.Says }.Concat(node.Answers).Any(Floor.LacksLanguage) => Floor.BothLanguages,
        { IsFigure: true } and ({ Figure: null } or { Name: null }) => "needs a figure and a name",
        { IsFought: true, Battle: null } => "needs a \"Battle\" of \"lua/Campaign/Encounters.lua\"",
        { Filling: not (null or "coins" or "food" or "wood" or "crystal" or "moon" or "sun") } =>
            "can be full of coins, food, wood, crystal, moon or sun only",
        { IsFigure: true } when node.Room > RoomPerSize * node.Size + RoomOfAll => "takes so much room that nobody can meet it",
        { Kind: NodeKind.Boss } when !plan.Nodes.Any(other => other.Kind is NodeKind.GateUp or NodeKind.Portal) =>
            "needs a gate or a portal to open",
        { Kind: NodeKind.Purse or NodeKind.Pile or NodeKind.Offering, After: 0 } => "must come after another",
        { Kind: NodeKind.Jail or NodeKind.Airship } and ({ Monsters: [] } or { Seconds: <= 0 }) => "needs monsters and seconds",
        { Kind: NodeKind.Font } when node.Right < 1 || node.Right > node.Answers.Length => "has no right answer",
        _ => null,
    };

    private static string? ErrorIn(FloorDuty duty, FloorPlan plan) =>
        Unknown(plan, [duty.Giver, duty.Taker, .. duty.Goals, .. duty.Shows, .. duty.Leave]) ?? duty switch
        {
            _ when new[] { duty.Name, duty.Asks, duty.Thanks }.Any(Floor.LacksLanguage) => Floor.BothLanguages,
            { After: not 0 } when plan.Duties.All(other => other.Id != duty.After) =>
                $"comes after duty {duty.After}, which is not on this floor",
            { Goals.Length: 0 or > MostGoals } => $"needs 1 to {MostGoals} goals",
            _ when duty.Goals.Any(goal => plan.Node(goal)?.Kind is NodeKind.GateUp or NodeKind.GateDown) =>
                "has a gate for a goal, which one passes and is never done with",
            { Kind: FloorDuty.Kinds.Daily } when duty.Goals.Any(goal => plan.Node(goal)?.Kind != NodeKind.Well) =>
                "would let a node pay every day",
            _ => null,
        };

    /// <summary>Does all that can be done, again and again. Monsters that are beaten, and those who leave, open their ways.</summary>
    private static void Play(Floor floor, WalkGrid ground)
    {
        var (plan, done, finished) = (floor.Plan, new HashSet<int> { 0 }, new HashSet<int> { 0 });
        for (var before = 0; before < done.Count + finished.Count;)
        {
            before = done.Count + finished.Count;
            var reached = ground.Without(plan.Nodes.Where(node => node.Room > 0f && !HasLeft(node))).From(plan.Start);
            done.UnionWith([.. plan.Nodes
                .Where(node => IsOpen(node) && reached.ComesNear(node.At, node.Room + Reach)).Select(node => node.Id)]);
            finished.UnionWith([.. plan.Duties
                .Where(duty => HasBegun(duty) && done.IsSupersetOf([duty.Taker, .. duty.Goals])).Select(duty => duty.Id)]);
        }
        if (plan.Nodes.FirstOrDefault(node => !done.Contains(node.Id)) is { } missed)
            throw floor.Error(missed, "cannot be reached");
        if (plan.Duties.FirstOrDefault(duty => !finished.Contains(duty.Id)) is { } endless)
            throw floor.Error(endless, "cannot be finished");

        bool HasBegun(FloorDuty duty) => finished.Contains(duty.After) && done.Contains(duty.Giver);

        bool IsOpen(FloorNode node) =>
            done.Contains(node.After) && plan.Duties.All(duty => !duty.Shows.Contains(node.Id) || HasBegun(duty));

        bool HasLeft(FloorNode node) => node is { Kind: NodeKind.Monster or NodeKind.Boss, Sweeps: 0 }
            ? done.Contains(node.Id)
            : plan.Duties.Any(duty => duty.Leaving != FloorDuty.Ways.Changed && duty.Leave.Contains(node.Id) && finished.Contains(duty.Id));
    }
}
