using Engine;
using Floors;

namespace ContentBuilder;

/// <summary>Rejects floors that cannot be completed, for example because an id does not exist or a node cannot be reached.</summary>
internal static class DungeonFloorValidator
{
    /// <summary>
    /// The maximum obstacle radius of a figure (<see cref="DungeonNode.Radius"/>) is its size times this factor, plus an offset. With more,
    /// the army could not touch the capsule in the figure's template.
    /// </summary>
    private const float MaxRadiusPerSize = 1.2f;

    /// <summary>The offset in the maximum obstacle radius of a figure; see <see cref="MaxRadiusPerSize"/>.</summary>
    private const float MaxRadiusOffset = 2.5f;

    private const int MaxGoals = 7;

    /// <summary>Checks the definitions of all floors for missing, duplicate and unknown data, without simulating play.</summary>
    /// <exception cref="InvalidContentException">
    /// An id is used twice or does not exist, a gate leads to no floor, no gate leads to a floor, or a node or duty is incomplete.
    /// </exception>
    public static void CheckFiles(IReadOnlyList<DungeonFloorDefinition> floorDefinitions)
    {
        var (nodes, duties) = (new Dictionary<int, string>(), new HashSet<int>());
        var errors = new ErrorCollector();
        foreach (var floorDefinition in floorDefinitions)
            errors.Try(() => Check(floorDefinition));
        errors.ThrowIfAny();

        void Check(DungeonFloorDefinition floorDefinition)
        {
            if (floorDefinition.Plan.Number > 1 && !HasGateUp(floorDefinition.Plan.Number - 1))
                throw floorDefinition.Error(
                    $"floor {floorDefinition.Plan.Number - 1} needs a \"{DungeonNodeKind.GateUp}\" that leads to this floor");
            if (floorDefinition.Plan.Duties.FirstOrDefault(duty => duty.Id <= 0 || !duties.Add(duty.Id)) is { } twin)
                throw floorDefinition.Error(twin, "needs a unique id");
            foreach (var node in floorDefinition.Plan.Nodes)
                if (ErrorIn(node, floorDefinition) is { } error)
                    throw floorDefinition.Error(node, error);
            if (FindError(floorDefinition) is { } wrong)
                throw wrong;
        }

        bool HasFloor(int number) => floorDefinitions.Any(other => other.Plan.Number == number);

        bool HasGateUp(int number) => floorDefinitions.Any(floorDefinition =>
            floorDefinition.Plan.Number == number && floorDefinition.Plan.Nodes.Any(node => node.Kind == DungeonNodeKind.GateUp));

        string? ErrorIn(DungeonNode node, DungeonFloorDefinition floor) => node switch
        {
            { Id: <= 0 } => "needs an id greater than 0",
            _ when !nodes.TryAdd(node.Id, floor.DisplayPath) => $"needs a unique id: {nodes[node.Id]} already uses this one",
            { Kind: DungeonNodeKind.GateUp } when !HasFloor(floor.Plan.Number + 1) =>
                $"leads to floor {floor.Plan.Number + 1}, which does not exist",
            { Kind: DungeonNodeKind.GateDown } when !HasFloor(floor.Plan.Number - 1) =>
                $"leads to floor {floor.Plan.Number - 1}, which does not exist",
            _ => null,
        };
    }

    /// <summary>
    /// Checks that a player can complete the floor, by simulating play. Does nothing for a floor with errors that
    /// <see cref="CheckFiles"/> reports.
    /// </summary>
    /// <exception cref="DataFileFormatException">A node cannot be reached, or a duty cannot be finished.</exception>
    public static void CheckPlay(DungeonFloorDefinition floorDefinition, WalkableGrid ground)
    {
        if (FindError(floorDefinition) is null)
            SimulatePlay(floorDefinition, ground);
    }

    /// <summary>
    /// Returns an error message for each battle that the script of encounters does not define, and for each figure whose name is written in
    /// another letter case than its file: the game would find its model, but not its portrait.
    /// </summary>
    public static IEnumerable<string> FindUnknownNames(
        DungeonFloorDefinition floorDefinition, SourceTextSearch encounters, BuiltAssetIndex index) =>
        [.. FindUnknownBattles(floorDefinition, encounters), .. FindMisspeltFigures(floorDefinition, index)];

    private static IEnumerable<string> FindUnknownBattles(DungeonFloorDefinition floorDefinition, SourceTextSearch encounters)
    {
        var battles = encounters.Find(@"(?m)^Encounters\.(\w+)").Select(found => found.Match.Groups[1].Value).ToHashSet();
        return
            from node in floorDefinition.Plan.Nodes
            where node.Battle is not null && !battles.Contains(node.Battle)
            select floorDefinition.Error(node,
                $"refers to the battle \"{node.Battle}\", which \"lua/Campaign/Encounters.lua\" does not define").Message;
    }

    private static IEnumerable<string> FindMisspeltFigures(DungeonFloorDefinition floorDefinition, BuiltAssetIndex index) =>
        from node in floorDefinition.Plan.Nodes
        from figure in node.Figures
        let correct = Path.GetFileName(index.SpellingOf($"Model/Monster/{figure}"))
        where correct is not null && correct != figure
        select floorDefinition.Error(node, $"has the figure \"{figure}\", which must be written \"{correct}\", like its file").Message;

    private static DataFileFormatException? FindError(DungeonFloorDefinition floorDefinition)
    {
        foreach (var node in floorDefinition.Plan.Nodes)
            if (ErrorIn(node, floorDefinition.Plan) is { } error)
                return floorDefinition.Error(node, error);
        foreach (var duty in floorDefinition.Plan.Duties)
            if (ErrorIn(duty, floorDefinition.Plan) is { } error)
                return floorDefinition.Error(duty, error);
        return null;
    }

    private static string? FindUnknownNode(DungeonNodeAndDutyDefinitions definitions, params int[] nodes) =>
        nodes.FirstOrDefault(id => id != 0 && definitions.FindNode(id) is null) is not 0 and var id
            ? $"refers to node {id}, which is not on this floor"
            : null;

    private static string? ErrorIn(DungeonNode node, DungeonNodeAndDutyDefinitions definitions) =>
        FindUnknownNode(definitions, [node.RequiredNode, .. node.Monsters]) ?? node switch
        {
            _ when new[] { node.Name, node.Speech }.Concat(node.Answers).Any(DungeonFloorDefinition.LacksLanguage) =>
                DungeonFloorDefinition.MissingLanguageError,
            { Coins: < 0 } or { Gold: < 0 } => "cannot have negative coins or gold",
            { IsFigure: true } and ({ Figure: null } or { Name: null }) => "needs a \"Figure\" and a \"Name\"",
            { IsFought: true, Battle: null } => "needs a \"Battle\" from \"lua/Campaign/Encounters.lua\"",
            { Loot: not (null or "coins" or "food" or "wood" or "crystal" or "moon" or "sun") } =>
                "has an unknown \"Loot\"; it can be coins, food, wood, crystal, moon or sun",
            { IsFigure: true } when MaxRadiusPerSize * node.Size + MaxRadiusOffset is var max && node.Radius > max =>
                $"has a \"Radius\" with which the army cannot reach it; the maximum for its size is {max:0.##}",
            { Kind: DungeonNodeKind.Boss }
                when !definitions.Nodes.Any(other => other.Kind is DungeonNodeKind.GateUp or DungeonNodeKind.Portal) =>
                    "needs a gate or a portal to open",
            { Kind: DungeonNodeKind.Purse or DungeonNodeKind.Pile or DungeonNodeKind.Offering, RequiredNode: 0 } =>
                "needs \"RequiredNode\", the node that must be completed first",
            { Kind: DungeonNodeKind.Jail or DungeonNodeKind.Airship } and ({ Monsters: [] } or { TimeLimit: <= 0 }) =>
                "needs \"Monsters\" and \"TimeLimit\"",
            { Kind: DungeonNodeKind.Font } when node.CorrectAnswer < 1 || node.CorrectAnswer > node.Answers.Length =>
                "needs \"CorrectAnswer\", the number of the right answer",
            _ => null,
        };

    private static string? ErrorIn(DungeonDuty duty, DungeonNodeAndDutyDefinitions definitions) =>
        FindUnknownNode(definitions, [duty.Giver, duty.Rewarder, .. duty.Goals, .. duty.TemporaryNodes, .. duty.RemovedNodes])
        ?? duty switch
        {
            _ when new[] { duty.Name, duty.OfferText, duty.RewardText }.Any(DungeonFloorDefinition.LacksLanguage) =>
                DungeonFloorDefinition.MissingLanguageError,
            { Coins: < 0 } or { Gold: < 0 } => "cannot have negative coins or gold",
            { RequiredDuty: not 0 } when definitions.Duties.All(other => other.Id != duty.RequiredDuty) =>
                $"comes after duty {duty.RequiredDuty}, which is not on this floor",
            { Goals.Length: 0 or > MaxGoals } => $"needs 1 to {MaxGoals} goals",
            _ when duty.Goals.Any(goal => definitions.FindNode(goal)?.Kind is DungeonNodeKind.GateUp or DungeonNodeKind.GateDown) =>
                "has a gate as a goal, but gates are never completed",
            { Kind: DungeonDuty.Kinds.Daily } when duty.Goals.Any(goal => definitions.FindNode(goal)?.Kind != DungeonNodeKind.Well) =>
                "is daily, so all its goals must be wells",
            _ => null,
        };

    /// <summary>
    /// Completes all reachable nodes and duties until nothing new can be reached, and throws an exception if one is left. Defeated
    /// monsters, and figures that leave the floor, no longer block the path.
    /// </summary>
    private static void SimulatePlay(DungeonFloorDefinition floorDefinition, WalkableGrid ground)
    {
        var definitions = floorDefinition.Plan;
        var done = new HashSet<int> { 0 };
        var finished = new HashSet<int> { 0 };
        for (var before = 0; before < done.Count + finished.Count;)
        {
            before = done.Count + finished.Count;
            var reached = ground.ExceptAround(definitions.Nodes.Where(node => node.Radius > 0f && !HasLeft(node)))
                .ReachableFrom(definitions.Start);
            done.UnionWith(
            [
                .. definitions.Nodes
                    .Where(node => IsOpen(node) && reached.Touches(node))
                    .Select(node => node.Id),
            ]);
            finished.UnionWith(
            [
                .. definitions.Duties
                    .Where(duty => HasBegun(duty) && done.IsSupersetOf([duty.Rewarder, .. duty.Goals]))
                    .Select(duty => duty.Id),
            ]);
        }
        if (definitions.Nodes.FirstOrDefault(node => !done.Contains(node.Id)) is { } missed)
            throw floorDefinition.Error(missed, "cannot be reached");
        if (definitions.Duties.FirstOrDefault(duty => !finished.Contains(duty.Id)) is { } endless)
            throw floorDefinition.Error(endless, "cannot be finished");

        bool HasBegun(DungeonDuty duty) => finished.Contains(duty.RequiredDuty) && done.Contains(duty.Giver);

        bool IsOpen(DungeonNode node) =>
            done.Contains(node.RequiredNode) && definitions.Duties.All(duty => !duty.TemporaryNodes.Contains(node.Id) || HasBegun(duty));

        bool HasLeft(DungeonNode node) => node is { Kind: DungeonNodeKind.Monster or DungeonNodeKind.Boss, Sweeps: 0 }
            ? done.Contains(node.Id)
            : definitions.Duties.Any(duty =>
                duty.RemovalStyle != DungeonNodeRemovalStyle.Changed
                && duty.RemovedNodes.Contains(node.Id)
                && finished.Contains(duty.Id));
    }
}
