using System.Numerics;
using System.Text.Json;
using System.Text.Json.Nodes;
using Engine;

namespace ContentBuilder;

/// <summary>
/// Land to stand on: "lands/pass.land" becomes the template "Assets/resources/Land/pass.template", with the ground as a model beside it and
/// with all that grows there. <see cref="Land"/> says what the file may hold.
/// </summary>
internal sealed class LandImporter : IImporter
{
    private const string Folder = "resources/Land";

    public IReadOnlyList<string> Areas => ["lands"];

    public IEnumerable<Product> Plan(IReadOnlyList<SourceFile> files) =>
        files.Select(f => Bundles.Plan($"lands/{f.Name}", [f], () => Make(f.Name, f.ReadData().Read<Land>(), f.Place)));

    private static IEnumerable<(string Path, byte[] Content)> Make(string name, Land land, string place)
    {
        var survey = new LandSurvey(land);
        yield return ($"Assets/{Folder}/{name}-ground.glb", FigureWriter.Write(name, new Ground(land, survey, place).Build()));
        yield return ($"Assets/{Folder}/{name}.template", JsonSerializer.SerializeToUtf8Bytes(Template(name, land, survey)));
    }

    private static JsonObject Template(string name, Land land, LandSurvey survey)
    {
        var model = $"/{Folder}/{name}-ground.glb";
        var ground = new JsonObject { ["class"] = nameof(ModelRenderer), ["Model"] = model, ["CastsShadow"] = false };
        var children = new JsonArray(new JsonObject { ["name"] = "Ground", ["components"] = new JsonArray(ground) });
        foreach (var thing in land.Things.Concat(Plants(land, survey)))
            children.Add(Stand(thing, survey));
        return new JsonObject { ["children"] = children };
    }

    /// <summary>All that grows on a land, the same on every run.</summary>
    internal static IEnumerable<Land.Thing> Plants(Land land, LandSurvey survey)
    {
        var random = new RandomSource(land.Seed);
        foreach (var growth in land.Plants)
            for (var i = 0; i < growth.Count; i++)
                if (Grow(growth, land, survey, random) is { } plant)
                    yield return plant;
    }

    /// <summary>Tries some places; nothing grows on ways.</summary>
    private static Land.Thing? Grow(Land.Growth growth, Land land, LandSurvey survey, RandomSource random)
    {
        for (var attempt = 0; attempt < 30; attempt++)
        {
            var (x, z) = (random.Range(-0.5f, 0.5f) * land.Size.X, random.Range(-0.5f, 0.5f) * land.Size.Y);
            var distance = survey.DistanceFromLevel(x, z);
            if (distance < growth.Distance.X || distance > growth.Distance.Y || survey.WayAt(x, z) > 0f || survey.FromRiver(x, z) < 0.3f
                || z < growth.NorthOf || survey.WoodAt(x, z) < growth.Grouped)
                continue;
            return new Land.Thing
            {
                Kind = growth.Kinds[random.Range(0, growth.Kinds.Length)],
                At = new Vector2(x, z),
                Turn = random.Range(0f, 360f),
                Size = random.Range(growth.Size.X, growth.Size.Y),
            };
        }
        return null;
    }

    /// <summary>The object of a thing, in a template whose own middle is at <paramref name="origin"/>.</summary>
    internal static JsonObject Stand(Land.Thing thing, LandSurvey survey, Vector2 origin = default) => new()
    {
        ["template"] = $"/resources/Model/Scenery/{thing.Kind}.glb",
        ["position"] = new JsonArray(thing.At.X - origin.X, survey.HeightAt(thing.At.X, thing.At.Y), thing.At.Y - origin.Y),
        ["rotation"] = new JsonArray(0f, thing.Turn, 0f),
        ["scale"] = thing.Size,
    };
}
