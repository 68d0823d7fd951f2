/*
 * Plans the build of dungeon floors and holds the makers that the planned bundles call. PlanBuild
 * sorts the sources into floors and hero figures and gives each bundle a delegate, which parses
 * the floors it needs when it runs. Because each delegate parses its own definitions, the changes
 * that MakePlans and FindGuards make to nodes do not reach the maps or the figure templates.
 */
using System.Text.Json;
using System.Text.Json.Serialization;
using Floors;

namespace ContentBuilder;

/// <summary>
/// The floors of the dungeon. "floors/1.floor" becomes the map document "Map/copyMap/data/copymap_1" with the assets that it references,
/// and "Map/copyMap/plans/1", from which the scripts create their tables. Each figure on a floor gets a template in "Model/Foe" or
/// "Model/Friend", each hero one in "Model/Leader" and "Model/Wanderer".
/// </summary>
internal sealed class DungeonFloorImporter : IContentImporter
{
    private const string FigureFolder = "Model/Monster/";

    private const string Heroes = "figures/Monster/hero_";

    private static readonly string[] HeroOutfits = ["Leader", "Wanderer"];

    /// <summary>
    /// System.Text.Json skips public fields by default, such as X and Y of a Vector2. Nulls are
    /// left out, but zeros are still written.
    /// </summary>
    private static readonly JsonSerializerOptions ForScripts = new()
    {
        IncludeFields = true,
        DefaultIgnoreCondition = JsonIgnoreCondition.WhenWritingNull,
        Converters = { new JsonStringEnumConverter() },
    };

    public IReadOnlyList<string> Folders => ["floors", "figures"];

    public IEnumerable<BuildRule> PlanBuild(IReadOnlyList<SourceFile> files)
    {
        // Without a floor nothing is planned, even if there are hero figures.
        if (files.Where(file => file.Extension == ".floor").ToArray() is not [_, ..] floors)
            return [];
        SourceFile[] heroes = [.. files.Where(file => file.Path.StartsWith(Heroes) && file.Extension == ".figure")];
        // The plans of all floors share one bundle because CheckFiles compares ids and gates
        // across floors.
        return
        [
            .. floors.Select(file => AssetBundleWriter.PlanBundle(
                $"floors/{file.Name}", [file], () => MakeMap(new DungeonFloorDefinition(file)))),
            AssetBundleWriter.PlanBundle(
                "floors/plans", floors, () => MakePlans(ErrorCollector.ConvertAll(floors, f => new DungeonFloorDefinition(f)))),
            AssetBundleWriter.PlanBundle("floors/figures", [.. floors, .. heroes], () => MakeFigures(floors, heroes)),
        ];
    }

    private static IEnumerable<(string Path, byte[] Content)> MakeMap(DungeonFloorDefinition floorDefinition)
    {
        // CheckPlay skips a floor with faulty nodes or duties, so those errors come from the
        // bundle of plans instead.
        var ground = new WalkableGrid(floorDefinition);
        DungeonFloorValidator.CheckPlay(floorDefinition, ground);
        return new DungeonFloorMapBuilder(floorDefinition, ground).Make();
    }

    private static IEnumerable<(string Path, byte[] Content)> MakePlans(DungeonFloorDefinition[] floorDefinitions)
    {
        // Must run before the answers are cleared, since it rejects a Font whose CorrectAnswer is
        // below 1.
        DungeonFloorValidator.CheckFiles(floorDefinitions);
        foreach (var floorDefinition in floorDefinitions)
            FindGuards(floorDefinition);
        foreach (var node in floorDefinitions.SelectMany(floorDefinition => floorDefinition.Plan.Nodes))
            node.CorrectAnswer = 0; // the right answer is known only to the server
        return floorDefinitions.Select(floorDefinition => (
            $"Assets/resources/Map/copyMap/plans/{floorDefinition.Plan.Number}.json",
            JsonSerializer.SerializeToUtf8Bytes(floorDefinition.Plan, ForScripts)));
    }

    /// <summary>
    /// Blocks one fought figure at a time and adds its id to the Guards of each node that can then
    /// no longer be touched from the start. In a corridor with monsters 1 and 2 before a chest, the
    /// chest gets [1, 2]. If they stand on two separate routes to it, it gets neither, as the other
    /// route stays open.
    /// </summary>
    private static void FindGuards(DungeonFloorDefinition floorDefinition)
    {
        var (ground, plan) = (new WalkableGrid(floorDefinition), floorDefinition.Plan);
        foreach (var monster in plan.Nodes.Where(node => node is { IsFought: true, IsFigure: true }))
        {
            var reached = ground.ExceptAround([monster]).ReachableFrom(plan.Start);
            foreach (var node in plan.Nodes.Where(node => !reached.Touches(node)))
                node.Guards = [.. node.Guards, monster.Id];
        }
    }

    private static IEnumerable<(string Path, byte[] Content)> MakeFigures(SourceFile[] floors, SourceFile[] heroes)
    {
        var atNodes =
            from node in floors.SelectMany(file => new DungeonFloorDefinition(file).Plan.Nodes)
            from figure in node.Figures
            select (Outfit: node.Kind == DungeonNodeKind.Person ? "Friend" : "Foe", Figure: figure);
        var leading = from hero in heroes from outfit in HeroOutfits select (Outfit: outfit, Figure: hero.Name);
        // Spellings that differ only in case yield one template, named after the first found. A
        // figure used both as a Person and as another kind gets two.
        foreach (var (outfit, figure) in atNodes.Concat(leading).DistinctBy(found => (found.Outfit, found.Figure.ToLowerInvariant())))
        {
            string[] template = [$"/resources/{FigureFolder}{figure}.glb", $"/resources/Map/copyMap/outfits/{outfit}.template"];
            yield return ($"Assets/resources/Model/{outfit}/{figure}.template", JsonSerializer.SerializeToUtf8Bytes(new { template }));
        }
    }
}
