using System.Numerics;
using Engine;

namespace ContentBuilder;

/// <summary>
/// Builds the ground of a landscape, with its rivers and the mountains around it. It is split into tiles, so that only those in view are
/// drawn.
/// </summary>
internal sealed class GroundMeshBuilder(LandscapeDefinition landscape, TerrainSampler sampler, string location)
{
    private const float TileSize = 32f;
    private const float PeakDistance = 1.25f;

    private readonly SourceLineTokenizer source = new(location, 1, []);
    private readonly RandomSource random = new(landscape.Seed);

    public FigureDefinition Build()
    {
        var faces = CreateGroundFaces().ToLookup(f => (MathF.Floor(f[0].X / TileSize), MathF.Floor(f[0].Z / TileSize)));
        var ground = new FigureDefinition();
        foreach (var tile in faces)
            ground.Nodes.Add(MakeNode($"{tile.Key}/Ground", tile, sampler.ColorAt));
        if (BuildWater() is { } water)
            ground.Nodes.Add(water);
        if (landscape.MountainHeight > 0f)
            ground.Nodes.Add(MakeMountains());
        return ground;
    }

    /// <summary>Builds the mesh of the water's surface; returns null for a landscape without water.</summary>
    public FigureNode? BuildWater() => landscape.Rivers.Length > 0 || landscape.CliffHeight < 0f
        ? MakeNode("Water", CreateWaterFaces(), position => sampler.WaterColorAt(position) * Shade(random.Range(0.94f, 1.06f)))
        : null;

    private static Color Shade(float light) => new(light, light, light);

    /// <summary>Creates a node with a mesh of the given faces. All faces of the same colour form one part of it.</summary>
    private FigureNode MakeNode(string name, IEnumerable<Vector3[]> faces, Func<Vector3, Color> colorAt)
    {
        var node = new FigureNode(name, null);
        node.Parts.AddRange(faces
            .GroupBy(face => ToQuantizedHex(colorAt((face[0] + face[1] + face[2]) / 3f)))
            .Select(group => new FigureMeshPart(group.Key, [.. group.SelectMany(f => f)], source, HasUniformBrightness: true)));
        return node;
    }

    /// <summary>
    /// Returns a colour as "#rrggbb", rounded in invisibly small steps, so that more faces get the same one and share a part.
    /// </summary>
    private static string ToQuantizedHex(Color color)
    {
        return $"#{Step(color.R):x2}{Step(color.G):x2}{Step(color.B):x2}";

        static int Step(float light) => Math.Clamp((int)(light * 255f) / 6 * 6, 0, 255);
    }

    private IEnumerable<Vector3[]> CreateGroundFaces()
    {
        var (columns, rows) =
            ((int)(landscape.Size.X / landscape.FaceSize), (int)(landscape.Size.Y / landscape.FaceSize));
        var corners = new Vector3[columns + 1, rows + 1];
        for (var column = 0; column <= columns; column++)
            for (var row = 0; row <= rows; row++)
            {
                // Random offsets, so that no grid is visible.
                var x = (column - columns / 2f + random.Range(-0.33f, 0.33f)) * landscape.FaceSize;
                var z = (row - rows / 2f + random.Range(-0.33f, 0.33f)) * landscape.FaceSize;
                corners[column, row] = new Vector3(x, sampler.HeightAt(x, z), z);
            }
        for (var column = 0; column < columns; column++)
            for (var row = 0; row < rows; row++)
            {
                yield return [corners[column, row], corners[column, row + 1], corners[column + 1, row + 1]];
                yield return [corners[column, row], corners[column + 1, row + 1], corners[column + 1, row]];
            }
    }

    /// <summary>Returns the triangles of a level surface wherever there can be water. They are larger than those of the ground.</summary>
    private IEnumerable<Vector3[]> CreateWaterFaces()
    {
        var piece = landscape.FaceSize * 2f;
        for (var x = -landscape.Size.X / 2f; x < landscape.Size.X / 2f; x += piece)
            for (var z = -landscape.Size.Y / 2f; z < landscape.Size.Y / 2f; z += piece)
            {
                if (landscape.CliffHeight >= 0f && sampler.DistanceFromRiver(x + piece / 2f, z + piece / 2f) > 0.6f)
                    continue;
                var a = At(x, z);
                var b = At(x, z + piece);
                var c = At(x + piece, z + piece);
                var d = At(x + piece, z);
                yield return [a, b, c];
                yield return [a, c, d];
            }

        static Vector3 At(float x, float z) => new(x, TerrainSampler.WaterLevel, z);
    }

    private FigureNode MakeMountains()
    {
        const int Peaks = 70;
        const float SnowWidth = 0.42f, SnowFrom = 0.62f;
        var node = new FigureNode("Mountains", null);
        for (var i = 0; i < Peaks; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / Peaks);
            var foot = new Vector3(sin * landscape.Size.X, 0f, cos * landscape.Size.Y) / 2f
                * PeakDistance * random.Range(1f, 1.3f);
            var height = landscape.MountainHeight * random.Range(0.35f, 1f);
            var width = height * random.Range(0.8f, 1.3f);
            Add(i % 2 == 0 ? "#93a4ba" : "#8394b2", [(width, -4f), (width * SnowWidth, height * SnowFrom)]);
            Add("#f4f8ff", [(width * SnowWidth, height * SnowFrom), (0f, height)]);

            void Add(string color, (float, float)[] profile) => node.Parts.Add(new FigureMeshPart(
                color, [.. FigureShapeGenerator.Lathe(6, profile, isOpen: true).Select(c => c + foot)], source));
        }
        return node;
    }
}
