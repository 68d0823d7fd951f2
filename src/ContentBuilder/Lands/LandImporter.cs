using System.Numerics;
using System.Text.Json;
using System.Text.Json.Nodes;
using Engine;

namespace ContentBuilder;

/// <summary>
/// Land to stand on: "lands/camp.land" becomes the template "Assets/resources/Land/camp.template", with the ground as a model beside it and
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
        yield return ($"Assets/{Folder}/{name}-ground.glb", FigureWriter.Write(name, Ground(land, survey, new SourceLine(place, 1, []))));
        yield return ($"Assets/{Folder}/{name}.template", JsonSerializer.SerializeToUtf8Bytes(Template(name, land, survey)));
    }

    /// <summary>Faces of one colour are one part.</summary>
    private static FigureSource Ground(Land land, LandSurvey survey, SourceLine source)
    {
        var node = new FigureNode("Ground", null);
        node.Parts.AddRange(Faces(land, survey)
            .GroupBy(face => ColorOf(face, survey))
            .Select(faces => new FigurePart(faces.Key, [.. faces.SelectMany(f => f)], source)));
        return new FigureSource { Nodes = { node } };
    }

    private static IEnumerable<Vector3[]> Faces(Land land, LandSurvey survey)
    {
        var random = new RandomSource(land.Seed);
        var (columns, rows) = ((int)(land.Size.X / land.Grain), (int)(land.Size.Y / land.Grain));
        var corners = new Vector3[columns + 1, rows + 1];
        for (var column = 0; column <= columns; column++)
            for (var row = 0; row <= rows; row++)
            {
                // Off the grid, so that nobody sees squares.
                var x = (column - columns / 2f + random.Range(-0.33f, 0.33f)) * land.Grain;
                var z = (row - rows / 2f + random.Range(-0.33f, 0.33f)) * land.Grain;
                corners[column, row] = new Vector3(x, survey.HeightAt(x, z), z);
            }
        for (var column = 0; column < columns; column++)
            for (var row = 0; row < rows; row++)
            {
                yield return [corners[column, row], corners[column, row + 1], corners[column + 1, row + 1]];
                yield return [corners[column, row], corners[column + 1, row + 1], corners[column + 1, row]];
            }
    }

    /// <summary>In steps that the eye does not see, so that there are not too many colours.</summary>
    private static string ColorOf(Vector3[] face, LandSurvey survey)
    {
        var color = survey.ColorAt((face[0] + face[1] + face[2]) / 3f);
        return $"#{Step(color.R):x2}{Step(color.G):x2}{Step(color.B):x2}";

        static int Step(float light) => (int)(light * 255f) / 6 * 6;
    }

    private static JsonObject Template(string name, Land land, LandSurvey survey)
    {
        var ground = new JsonObject { ["class"] = nameof(ModelRenderer), ["Model"] = $"/{Folder}/{name}-ground.glb", ["CastsShadow"] = false };
        var children = new JsonArray(new JsonObject { ["name"] = "Ground", ["components"] = new JsonArray(ground) });
        foreach (var thing in land.Things)
            children.Add(Stand(thing, survey));
        var random = new RandomSource(land.Seed);
        foreach (var growth in land.Plants)
            for (var i = 0; i < growth.Count; i++)
                if (Grow(growth, land, survey, random) is { } plant)
                    children.Add(Stand(plant, survey));
        return new JsonObject { ["children"] = children };
    }

    /// <summary>Tries some places; nothing grows on ways.</summary>
    private static Land.Thing? Grow(Land.Growth growth, Land land, LandSurvey survey, RandomSource random)
    {
        for (var attempt = 0; attempt < 30; attempt++)
        {
            var (x, z) = (random.Range(-0.5f, 0.5f) * land.Size.X, random.Range(-0.5f, 0.5f) * land.Size.Y);
            var distance = survey.DistanceFromLevel(x, z);
            if (distance < growth.Distance.X || distance > growth.Distance.Y || survey.WayAt(x, z) > 0f)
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

    private static JsonObject Stand(Land.Thing thing, LandSurvey survey) => new()
    {
        ["template"] = $"/resources/Model/Scenery/{thing.Kind}.glb",
        ["position"] = new JsonArray(thing.At.X, survey.HeightAt(thing.At.X, thing.At.Y), thing.At.Y),
        ["rotation"] = new JsonArray(0f, thing.Turn, 0f),
        ["scale"] = thing.Size,
    };
}
