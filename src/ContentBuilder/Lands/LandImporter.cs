/*
 * Turns each land file into a bundle with two outputs: a ground model and a template that refers
 * to it. Make builds one TerrainSampler and passes it to the ground, the plant placement and the
 * template, so all of them take heights and distances from the same terrain. Plants come from
 * seeded random draws filtered by that sampler, and join the listed things as children of the
 * template.
 */
using System.Numerics;
using System.Text.Json;
using System.Text.Json.Nodes;
using Engine;

namespace ContentBuilder;

/// <summary>
/// Land to stand on: "lands/pass.land" becomes the template "Assets/resources/Land/pass.template", with the ground as a model beside it and
/// with all that grows there. <see cref="LandDefinition"/> says what the file may hold.
/// </summary>
internal sealed class LandImporter : IImporter
{
    private const string Folder = "resources/Land";

    public IReadOnlyList<string> Folders => ["lands"];

    public IEnumerable<BuildProduct> PlanProducts(IReadOnlyList<SourceFile> files) =>
        files.Select(f => BundleWriter.PlanBundle($"lands/{f.Name}", [f], () =>
        Make(f.Name, f.ReadData().Read<LandDefinition>(), f.Place)));

    private static IEnumerable<(string Path, byte[] Content)> Make(string name, LandDefinition landDefinition, string location)
    {
        var sampler = new TerrainSampler(landDefinition);
        yield return ($"Assets/{Folder}/{name}-ground.glb",
            FigureWriter.Write(name, new Ground(landDefinition, sampler, location).Build()));
        yield return ($"Assets/{Folder}/{name}.template", JsonSerializer.SerializeToUtf8Bytes(Template(name, landDefinition, sampler)));
    }

    private static JsonObject Template(string name, LandDefinition landDefinition, TerrainSampler sampler)
    {
        // Must name the same file as the model path in Make, but without the leading "Assets", or
        // the template points at no model.
        var model = $"/{Folder}/{name}-ground.glb";
        var ground = new JsonObject { ["class"] = nameof(ModelRenderer), ["Model"] = model, ["CastsShadow"] = false };
        var children = new JsonArray(new JsonObject { ["name"] = "Ground", ["components"] = new JsonArray(ground) });
        // Listed things come first and skip the placement tests; only their height is taken from
        // the terrain.
        foreach (var prop in landDefinition.Things.Concat(PlaceVegetation(landDefinition, sampler)))
            children.Add(ToTemplateObject(prop, sampler));
        return new JsonObject { ["children"] = children };
    }

    /// <summary>All that grows on a land, the same on every run.</summary>
    internal static IEnumerable<LandDefinition.Prop> PlaceVegetation(LandDefinition landDefinition, TerrainSampler sampler)
    {
        // One random sequence serves all the plant groups in turn, so changing the count of one
        // group also moves the plants of the groups after it.
        var random = new RandomSource(landDefinition.Seed);
        foreach (var vegetation in landDefinition.Plants)
            for (var i = 0; i < vegetation.Count; i++)
                if (TryPlace(vegetation, landDefinition, sampler, random) is { } plant)
                    yield return plant;
    }

    /// <summary>Tries some places; nothing grows on ways.</summary>
    private static LandDefinition.Prop? TryPlace(LandDefinition.Vegetation vegetation, LandDefinition landDefinition,
        TerrainSampler sampler, RandomSource random)
    {
        for (var attempt = 0; attempt < 30; attempt++)
        {
            // Positions are centred on 0: a size of 160 by 120 gives x from -80 to 80 and z from
            // -60 to 60.
            var (x, z) = (random.Range(-0.5f, 0.5f) * landDefinition.Size.X, random.Range(-0.5f, 0.5f) * landDefinition.Size.Y);
            var distance = sampler.DistanceFromLevel(x, z);
            // River distance is in river widths from the edge of the bed: beside a river 10 wide,
            // places less than 8 from its centre line are refused. Without rivers the distance is
            // float.MaxValue, which passes.
            if (distance < vegetation.Distance.X || distance > vegetation.Distance.Y || sampler.PathAt(x, z) > 0f
                || sampler.DistanceFromRiver(x, z) < 0.3f
                || z < vegetation.NorthOf || sampler.WoodDensityAt(x, z) < vegetation.Grouped)
                continue;
            // These draws happen only for an accepted place and in this order; reordering them
            // changes the land grown from a given seed.
            return new LandDefinition.Prop
            {
                Kind = vegetation.Kinds[random.Range(0, vegetation.Kinds.Length)],
                At = new Vector2(x, z),
                Turn = random.Range(0f, 360f),
                Size = random.Range(vegetation.Size.X, vegetation.Size.Y),
            };
        }
        // The caller skips this plant, so a group with narrow limits can end up with fewer plants
        // than its count.
        return null;
    }

    /// <summary>The object of a thing, in a template whose own middle is at <paramref name="origin"/>.</summary>
    internal static JsonObject ToTemplateObject(LandDefinition.Prop prop, TerrainSampler sampler, Vector2 origin = default) => new()
    {
        ["template"] = $"/resources/Model/Scenery/{prop.Kind}.glb",
        ["position"] = new JsonArray(prop.At.X - origin.X, sampler.HeightAt(prop.At.X, prop.At.Y), prop.At.Y - origin.Y),
        ["rotation"] = new JsonArray(0f, prop.Turn, 0f),
        ["scale"] = prop.Size,
    };
}
