using System.Numerics;
using System.Text.Json;
using System.Text.Json.Nodes;
using Engine;

namespace ContentBuilder;

/// <summary>
/// Terrain for scenes: "lands/pass.land" becomes the template "Assets/resources/Land/pass.template" with all plants and props, and the
/// model of its ground. <see cref="LandscapeDefinition"/> documents the format.
/// </summary>
internal sealed class LandscapeImporter : IContentImporter
{
    private const string Folder = "resources/Land";

    public IReadOnlyList<string> Folders => ["lands"];

    public IEnumerable<BuildRule> PlanBuild(IReadOnlyList<SourceFile> files) =>
        files.Where(f => f.Extension == ".land").Select(f => AssetBundleWriter.PlanBundle(
            $"lands/{f.Name}", [f], () => Make(f.Name, LandscapeDefinition.Read(f.ReadData()), f.DisplayPath)));

    private static IEnumerable<(string Path, byte[] Content)> Make(string name, LandscapeDefinition landscape, string location)
    {
        var sampler = new TerrainSampler(landscape);
        yield return ($"Assets/{Folder}/{name}-ground.glb",
            FigureGltfWriter.Write(name, new GroundMeshBuilder(landscape, sampler, location).Build()));
        yield return ($"Assets/{Folder}/{name}.template",
            JsonSerializer.SerializeToUtf8Bytes(CreateTemplate(name, landscape, sampler)));
    }

    private static JsonObject CreateTemplate(string name, LandscapeDefinition landscape, TerrainSampler sampler)
    {
        var model = $"/{Folder}/{name}-ground.glb";
        var ground = new JsonObject { ["class"] = nameof(ModelRenderer), ["Model"] = model, ["CastsShadow"] = false };
        var children = new JsonArray(new JsonObject { ["name"] = "Ground", ["components"] = new JsonArray(ground) });
        foreach (var prop in landscape.Props.Concat(PlaceVegetation(landscape, sampler)))
            children.Add(ToTemplateObject(prop, sampler));
        return new JsonObject { ["children"] = children };
    }

    /// <summary>Returns all plants of a landscape, at random positions that are the same in each build.</summary>
    internal static IEnumerable<LandscapeProp> PlaceVegetation(LandscapeDefinition landscape, TerrainSampler sampler)
    {
        var random = new RandomSource(landscape.Seed);
        foreach (var settings in landscape.Plants)
            for (var i = 0; i < settings.Count; i++)
                if (TryPlace(settings, landscape, sampler, random) is { } plant)
                    yield return plant;
    }

    /// <summary>
    /// Returns a plant at a random position that suits the settings, but never on a path or close to a river; null if many attempts fail.
    /// </summary>
    private static LandscapeProp? TryPlace(
        VegetationScatterSettings settings, LandscapeDefinition landscape, TerrainSampler sampler, RandomSource random)
    {
        for (var attempt = 0; attempt < 30; attempt++)
        {
            var (x, z) = (random.Range(-0.5f, 0.5f) * landscape.Size.X, random.Range(-0.5f, 0.5f) * landscape.Size.Y);
            var distance = sampler.DistanceFromLevel(x, z);
            if (distance < settings.Distance.X || distance > settings.Distance.Y
                || sampler.PathAt(x, z) > 0f || sampler.DistanceFromRiver(x, z) < 0.3f
                || z < settings.NorthOf || sampler.WoodDensityAt(x, z) < settings.Clustering)
                continue;
            return new LandscapeProp
            {
                Kind = settings.Kinds[random.Range(0, settings.Kinds.Length)],
                At = new Vector2(x, z),
                Rotation = random.Range(0f, 360f),
                Size = random.Range(settings.Size.X, settings.Size.Y),
            };
        }
        return null;
    }

    /// <summary>
    /// Returns the JSON object with which a template contains a prop. <paramref name="origin"/> is the position
    /// of the template in the landscape.
    /// </summary>
    internal static JsonObject ToTemplateObject(LandscapeProp prop, TerrainSampler sampler, Vector2 origin = default) => new()
    {
        ["template"] = $"/resources/Model/Scenery/{prop.Kind}.glb",
        ["position"] = new JsonArray(prop.At.X - origin.X, sampler.HeightAt(prop.At.X, prop.At.Y), prop.At.Y - origin.Y),
        ["rotation"] = new JsonArray(0f, prop.Rotation, 0f),
        ["scale"] = prop.Size,
    };
}
