/*
 * Plans three sorts of product from the source files: a map for each floor, one set of plans for
 * all floors together, and one set of figure templates. Plan only picks the sources and hands over
 * a lambda for each product, which reads its floors anew. A map is made once its floor has been
 * played through, the plans once all floors have been checked against each other.
 */
using System.Text.Json;
using System.Text.Json.Serialization;
using Floors;

namespace ContentBuilder;

/// <summary>
/// The floors of the dungeon. "floors/1.floor" becomes the map document "Map/copyMap/data/copymap_1" with all that it names, and
/// "Map/copyMap/plans/1", from which the scripts make their tables. Each figure on a floor gets a template in "Model/Foe" or
/// "Model/Friend", each hero one in "Model/Leader" and "Model/Wanderer".
/// </summary>
internal sealed class FloorImporter : IImporter
{
    private const string FigureFolder = "Model/Monster/";

    private const string Heroes = "figures/Monster/hero_";

    private static readonly string[] HeroOutfits = ["Leader", "Wanderer"];

    private static readonly JsonSerializerOptions ForScripts = new()
    {
        IncludeFields = true,
        DefaultIgnoreCondition = JsonIgnoreCondition.WhenWritingNull,
        Converters = { new JsonStringEnumConverter() },
    };

    public IReadOnlyList<string> Areas => ["floors", "figures"];

    public IEnumerable<Product> Plan(IReadOnlyList<SourceFile> files)
    {
        // Without a floor nothing is planned, even if there are heroes.
        if (files.Where(file => file.Extension == ".floor").ToArray() is not [_, ..] floors)
            return [];
        SourceFile[] heroes = [.. files.Where(file => file.Path.StartsWith(Heroes) && file.Extension == ".figure")];
        return
        [
            .. floors.Select(file => Bundles.Plan($"floors/{file.Name}", [file], () => MakeMap(new Floor(file)))),
            Bundles.Plan("floors/plans", floors, () => MakePlans(ErrorCollector.MakeAll(floors, f => new Floor(f)))),
            Bundles.Plan("floors/figures", [.. floors, .. heroes], () => MakeFigures(floors, heroes)),
        ];
    }

    private static IEnumerable<(string Path, byte[] Content)> MakeMap(Floor floor)
    {
        var ground = new WalkGrid(floor);
        // Throws before any of the map is made. A floor with errors in its file is not played
        // here; MakePlans refuses it.
        FloorCheck.CheckPlay(floor, ground);
        return new FloorMap(floor, ground).Make();
    }

    private static IEnumerable<(string Path, byte[] Content)> MakePlans(Floor[] floors)
    {
        // Must come before Right is cleared: the check refuses a Font whose Right is below 1.
        FloorCheck.CheckFiles(floors);
        foreach (var node in floors.SelectMany(floor => floor.Plan.Nodes))
            node.Right = 0; // that is the server's secret
        return floors.Select(floor =>
            ($"Assets/resources/Map/copyMap/plans/{floor.Plan.Number}.json", JsonSerializer.SerializeToUtf8Bytes(floor.Plan, ForScripts)));
    }

    private static IEnumerable<(string Path, byte[] Content)> MakeFigures(SourceFile[] floors, SourceFile[] heroes)
    {
        var atNodes =
            from node in floors.SelectMany(file => new Floor(file).Plan.Nodes)
            from figure in node.Figures
            select (Outfit: node.Kind == NodeKind.Person ? "Friend" : "Foe", Figure: figure);
        var leading = from hero in heroes from outfit in HeroOutfits select (Outfit: outfit, Figure: hero.Name);
        // Union drops repeats, so a figure on five nodes of one outfit yields a single template,
        // while one that is both Friend and Foe yields two, under different paths.
        foreach (var (outfit, figure) in atNodes.Union(leading))
        {
            string[] template = [$"/resources/{FigureFolder}{figure}.glb", $"/resources/Map/copyMap/outfits/{outfit}.template"];
            yield return ($"Assets/resources/Model/{outfit}/{figure}.template", JsonSerializer.SerializeToUtf8Bytes(new { template }));
        }
    }
}
