/*
 * Checks floors in two ways that share FindError, which tests the nodes and duties of one floor by
 * themselves. CheckFiles adds the rules that need all floors at once, such as unique ids and gates
 * between neighbours. CheckPlay simulates one floor on its walkable ground, but only if FindError
 * finds nothing, so a full check needs both. The ErrorIn methods give only the text of a problem,
 * or null; their callers tie it to the node or duty.
 */
using Engine;
using Floors;

namespace ContentBuilder;

/// <summary>
/// Refuses floors that could not be played to their end: with an id that points to nothing, or a node that is never reached.
/// </summary>
internal static class FloorValidator
{
    /// <summary>How far from its room a node is met.</summary>
    private const float NodeContactDistance = 2f;

    /// <summary>The army meets a figure from beyond its room only up to this, which follows from the capsules of the outfits.</summary>
    private const float RoomPerSize = 1.2f, MaxRoom = 2.5f;

    private const int MaxGoals = 7;

    /// <summary>Checks all that is written in the floors' files.</summary>
    /// <exception cref="InvalidContentException">
    /// An id is used twice or names nothing, a gate leads to no floor, or a node or a duty lacks something.
    /// </exception>
    public static void CheckFiles(IReadOnlyList<FloorDefinition> floorDefinitions)
    {
        // Shared by all floors, so an id must be unique among them all; a node and a duty may
        // still have the same one.
        var (nodes, duties) = (new HashSet<int>(), new HashSet<int>());
        var errors = new ErrorCollector();
        foreach (var floorDefinition in floorDefinitions)
            errors.Try(() => Check(floorDefinition));
        errors.Throw();

        void Check(FloorDefinition floorDefinition)
        {
            if (floorDefinition.Plan.Number > 1 && !HasGateUp(floorDefinition.Plan.Number - 1))
                throw floorDefinition.Error($"no \"{FloorNodeKind.GateUp}\" of floor {floorDefinition.Plan.Number - 1} leads here");
            if (floorDefinition.Plan.Duties.FirstOrDefault(duty => !duties.Add(duty.Id)) is { } twin)
                throw floorDefinition.Error(twin, "has the id of another");
            foreach (var node in floorDefinition.Plan.Nodes)
                if (ErrorIn(node, floorDefinition.Plan.Number) is { } error)
                    throw floorDefinition.Error(node, error);
            if (FindError(floorDefinition) is { } wrong)
                throw wrong;
        }

        bool HasGateUp(int number) =>
            floorDefinitions.Any(floorDefinition =>
            floorDefinition.Plan.Number == number && floorDefinition.Plan.Nodes.Any(node => node.Kind == FloorNodeKind.GateUp));

        // Must run only once for each node, as Add stores the id: a second run would call the node
        // its own twin. Ids start at 1 because 0 stands for no node. A GateUp on floor 2 needs a
        // floor 3, a GateDown there a floor 1.
        string? ErrorIn(FloorNode node, int number) => node switch
        {
            _ when node.Id <= 0 || !nodes.Add(node.Id) => "needs an id of its own",
            { Kind: FloorNodeKind.GateUp } when floorDefinitions.All(other => other.Plan.Number != number + 1) => "leads to no floor",
            { Kind: FloorNodeKind.GateDown } when floorDefinitions.All(other => other.Plan.Number != number - 1) => "leads to no floor",
            _ => null,
        };
    }

    /// <summary>Plays the floor through. One whose file has errors is left to <see cref="CheckFiles"/>.</summary>
    /// <exception cref="DataFormatException">The floor cannot be played to its end.</exception>
    public static void CheckPlay(FloorDefinition floorDefinition, WalkableGrid ground)
    {
        // An unknown After, for example, would otherwise surface as a node that cannot be reached.
        if (FindError(floorDefinition) is null)
            Play(floorDefinition, ground);
    }

    /// <summary>The errors of nodes whose battles the script does not have.</summary>
    public static IEnumerable<string> FindUnknownBattles(FloorDefinition floorDefinition, SourceSearch encounters)
    {
        // Only names at the very start of a line count: "Encounters.Toll = {" gives "Toll", the
        // same line indented gives nothing.
        var battles = encounters.Find(@"(?m)^Encounters\.(\w+)").Select(found => found.Match.Groups[1].Value).ToHashSet();
        return
            from node in floorDefinition.Plan.Nodes
            where node.Battle is not null && !battles.Contains(node.Battle)
            select floorDefinition.Error(node,
                $"names the battle \"{node.Battle}\", which \"lua/Campaign/Encounters.lua\" does not have").Message;
    }

    private static DataFormatException? FindError(FloorDefinition floorDefinition)
    {
        foreach (var node in floorDefinition.Plan.Nodes)
            if (ErrorIn(node, floorDefinition.Plan) is { } error)
                return floorDefinition.Error(node, error);
        foreach (var duty in floorDefinition.Plan.Duties)
            if (ErrorIn(duty, floorDefinition.Plan) is { } error)
                return floorDefinition.Error(duty, error);
        return null;
    }

    /// <summary>
    /// Skips 0, which means no node, so a result of 0 can only mean that none is missing. Of 0, 12
    /// and 15 with only 12 on the floor, 15 is named.
    /// </summary>
    private static string? FindUnknownNode(FloorPlan plan, params int[] nodes) =>
        nodes.FirstOrDefault(id => id != 0 && plan.FindNode(id) is null) is not 0 and var id
            ? $"names node {id}, which is not on this floor"
            : null;

    /// <summary>
    /// Unknown ids come first, then the first arm that fits. A null text passes the language test,
    /// so a figure's name is required separately. A figure of size 1 may take 1.2 * 1 + 2.5 = 3.7
    /// of room. Right counts from 1: with three answers it may be 1 to 3.
    /// </summary>
    private static string? ErrorIn(FloorNode node, FloorPlan plan) => FindUnknownNode(plan, [node.After, .. node.Monsters]) ?? node switch
    {
        _ when new[] { node.Name, node.Says }.Concat(node.Answers).Any(FloorDefinition.LacksLanguage) => FloorDefinition.BothLanguages,
        { IsFigure: true } and ({ Figure: null } or { Name: null }) => "needs a figure and a name",
        { IsFought: true, Battle: null } => "needs a \"Battle\" of \"lua/Campaign/Encounters.lua\"",
        { Filling: not (null or "coins" or "food" or "wood" or "crystal" or "moon" or "sun") } =>
            "can be full of coins, food, wood, crystal, moon or sun only",
        { IsFigure: true } when node.Room > RoomPerSize * node.Size + MaxRoom => "takes so much room that nobody can meet it",
        { Kind: FloorNodeKind.Boss } when !plan.Nodes.Any(other => other.Kind is FloorNodeKind.GateUp or FloorNodeKind.Portal) =>
            "needs a gate or a portal to open",
        { Kind: FloorNodeKind.Purse or FloorNodeKind.Pile or FloorNodeKind.Offering, After: 0 } => "must come after another",
        { Kind: FloorNodeKind.Jail or FloorNodeKind.Airship } and ({ Monsters: [] } or { Seconds: <= 0 }) => "needs monsters and seconds",
        { Kind: FloorNodeKind.Font } when node.Right < 1 || node.Right > node.Answers.Length => "has no right answer",
        _ => null,
    };

    /// <summary>
    /// After names a duty, not a node, so it has an arm of its own instead of going through
    /// FindUnknownNode.
    /// </summary>
    private static string? ErrorIn(FloorDuty duty, FloorPlan plan) =>
        FindUnknownNode(plan, [duty.Giver, duty.Taker, .. duty.Goals, .. duty.Shows, .. duty.Leave]) ?? duty switch
        {
            _ when new[] { duty.Name, duty.Asks, duty.Thanks }.Any(FloorDefinition.LacksLanguage) => FloorDefinition.BothLanguages,
            { After: not 0 } when plan.Duties.All(other => other.Id != duty.After) =>
                $"comes after duty {duty.After}, which is not on this floor",
            { Goals.Length: 0 or > MaxGoals } => $"needs 1 to {MaxGoals} goals",
            _ when duty.Goals.Any(goal => plan.FindNode(goal)?.Kind is FloorNodeKind.GateUp or FloorNodeKind.GateDown) =>
                "has a gate for a goal, which one passes and is never done with",
            { Kind: FloorDuty.Kinds.Daily } when duty.Goals.Any(goal => plan.FindNode(goal)?.Kind != FloorNodeKind.Well) =>
                "would let a node pay every day",
            _ => null,
        };

    /// <summary>Does all that can be done, again and again. Monsters that are beaten, and those who leave, open their ways.</summary>
    private static void Play(FloorDefinition floorDefinition, WalkableGrid ground)
    {
        // 0 counts as done and finished from the start, so that an After, Giver or Taker of 0
        // holds nothing back.
        var (plan, done, finished) = (floorDefinition.Plan, new HashSet<int> { 0 }, new HashSet<int> { 0 });
        // Both sets only grow, so the loop ends after the first round that adds nothing.
        for (var before = 0; before < done.Count + finished.Count;)
        {
            before = done.Count + finished.Count;
            // Found anew each round, since a node with room blocks the way until it has left.
            var reached = ground.ExceptRoomOf(plan.Nodes.Where(node => node.Room > 0f && !HasLeft(node))).ReachableFrom(plan.Start);
            // A node's own room may be blocked, so it is met from outside: with room 1, from up to
            // 3 units away. The ids are gathered before they are added, so one round judges all
            // nodes by the same state.
            done.UnionWith([.. plan.Nodes
                .Where(node => IsOpen(node) && reached.IsWithin(node.At, node.Room + NodeContactDistance)).Select(node => node.Id)]);
            finished.UnionWith([.. plan.Duties
                .Where(duty => HasBegun(duty) && done.IsSupersetOf([duty.Taker, .. duty.Goals])).Select(duty => duty.Id)]);
        }
        if (plan.Nodes.FirstOrDefault(node => !done.Contains(node.Id)) is { } missed)
            throw floorDefinition.Error(missed, "cannot be reached");
        if (plan.Duties.FirstOrDefault(duty => !finished.Contains(duty.Id)) is { } endless)
            throw floorDefinition.Error(endless, "cannot be finished");

        bool HasBegun(FloorDuty duty) => finished.Contains(duty.After) && done.Contains(duty.Giver);

        // A node that several duties show waits until all of them have begun.
        bool IsOpen(FloorNode node) =>
            done.Contains(node.After) && plan.Duties.All(duty => !duty.Shows.Contains(node.Id) || HasBegun(duty));

        // A monster or boss with Sweeps 0 goes once it is done. Any other node keeps its room
        // until a finished duty lists it in Leave, with a mode other than Changed.
        bool HasLeft(FloorNode node) => node is { Kind: FloorNodeKind.Monster or FloorNodeKind.Boss, Sweeps: 0 }
            ? done.Contains(node.Id)
            : plan.Duties.Any(duty =>
            duty.Leaving != FloorDuty.LeaveMode.Changed && duty.Leave.Contains(node.Id) && finished.Contains(duty.Id));
    }
}
