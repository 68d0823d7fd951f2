/*
 * Plans one bundle that holds the whole world map, and makes its content when the bundle asks for
 * it. The map source and the sites go into a file writer, whose layout, ground types and blocks
 * are serialised one after another. Templates come last, because the kinds in use are known only
 * from the finished zones.
 */
using System.Text.Json;
using Engine;
using GameHost;

namespace ContentBuilder;

/// <summary>
/// The world map: "world/island.world" (see <see cref="WorldMapTerrainDefinition"/>) and the sites in "server/world.json" become the blocks
/// in "TerrainData/Slg". The objects on them are templates next to the source, or figures of the folder "Scenery".
/// </summary>
internal sealed class WorldMapImporter : IContentImporter
{
    private const string SitesFile = "server/world.json";
    private const string Folder = "TerrainData/Slg";
    private const string ObjectsFolder = $"{Folder}/things";

    public IReadOnlyList<string> Folders => ["world", "server"];

    public IEnumerable<BuildRule> PlanBuild(IReadOnlyList<SourceFile> files)
    {
        // Without a map source there is nothing to build, and the sites file is then not required.
        if (files.FirstOrDefault(f => f.Extension == ".world") is not { } source)
            return [];
        // The error points to the map source, as the missing file has no line to show.
        var sites = files.FirstOrDefault(f => f.Path == SitesFile)
            ?? throw new DataFileFormatException(source.DisplayPath, 1, $"a world needs \"{SitesFile}\"");
        var templates = files.Where(f => f.Extension == ".template").ToArray();
        return
        [
            AssetBundleWriter.PlanBundle("world/blocks", [source, sites, .. templates], () =>
                Make(source, sites, templates).Select(asset => ($"Assets/resources/{asset.Name}", asset.Content))),
        ];
    }

    /// <summary>
    /// As an iterator it does no work until it is enumerated; the first step then reads both
    /// sources and checks the sites, before any file comes out.
    /// </summary>
    private static IEnumerable<(string Name, byte[] Content)> Make(SourceFile source, SourceFile sites, SourceFile[] templates)
    {
        var world = new WorldMapFileWriter(source.ReadData().Read<WorldMapTerrainDefinition>(),
            new WorldMapSitePositions(sites.ReadData()));
        yield return ($"{Folder}/{SlgCamAreaCheckBehaviour.TERRAIN_DATA_JSON_File_NAME}.json", world.CreateLayout());
        yield return ($"{Folder}/{SlgCamAreaCheckBehaviour.GROUND_CELL_FILE_NAME}.bytes", world.CreateGroundTypes());
        // The same folder goes into the zones' object paths and into the template names below, and
        // the two must agree for an object to find its template.
        var blocks = world.CreateBlocks(ObjectsFolder);
        foreach (var (number, tile, zone) in blocks)
        {
            yield return ($"{Folder}/Terrain_Data_{number}.terrain", TerrainTileSerializer.Write(tile));
            yield return ($"{Folder}/Terrain_zone_{number}.json", RecordJsonSerializer.WriteUtf8(zone));
        }
        // One template is written per kind, however many objects use it. A source template of that
        // name takes precedence over a generated one.
        foreach (var kind in blocks.SelectMany(block => block.Zone.prefabs).Select(thing => thing.prefabName).Distinct())
            yield return (
                $"{ObjectsFolder}/{kind}.template", templates.FirstOrDefault(t => t.Name == kind)?.Read() ?? CreateTemplate(kind));
    }

    /// <summary>
    /// A figure "oak" leads to "/resources/Model/Scenery/oak.glb". The @ only escapes the keyword,
    /// so the JSON key is "class".
    /// </summary>
    private static byte[] CreateTemplate(string figure) => JsonSerializer.SerializeToUtf8Bytes(new
    {
        template = $"/resources/Model/Scenery/{figure}.glb",
        components = new[] { new { @class = nameof(SlgObjectBehaviour) } },
    });
}
