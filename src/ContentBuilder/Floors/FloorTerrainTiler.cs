using System.Numerics;
using Engine;

namespace ContentBuilder;

/// <summary>Cuts the ground of a floor into tiles of terrain.</summary>
internal static class FloorTerrainTiler
{
    public const int Size = 32;

    /// <summary>A tile begins so far below the level ground, and holds heights up to so far above its beginning.</summary>
    private const float Depth = 8f, Height = 64f;

    /// <summary>The height of a face's normal from which on it is bare rock, and up to which it has some.</summary>
    private const float BareRockNormal = 0.72f, NoRockNormal = 0.9f;

    /// <summary>Off the clearings the ground is so much heath, which lets the player see where the army can go.</summary>
    private const float MaxHeath = 0.65f;

    /// <summary>The lower left corners.</summary>
    public static IEnumerable<Vector3> Corners(LandDefinition landDefinition) =>
        from row in Enumerable.Range(0, (int)MathF.Ceiling(landDefinition.Size.Y / Size))
        from column in Enumerable.Range(0, (int)MathF.Ceiling(landDefinition.Size.X / Size))
        select new Vector3(column * Size - (int)landDefinition.Size.X / 2, -Depth, row * Size - (int)landDefinition.Size.Y / 2);

    public static TerrainData Make(FloorDefinition floorDefinition, Vector3 corner)
    {
        var squares = (int)MathF.Round(Size / floorDefinition.Land.Grain);
        var width = squares + 1;
        Vector3[] points = [.. Enumerable.Range(0, width * width).Select(i => PointAt(i % width, i / width))];
        var nearCorners = Enumerable.Range(0, squares * squares).Select(square => square / squares * width + square % squares);
        var colors = nearCorners.SelectMany(near => new[]
        {
            ColorOf(floorDefinition, points[near], points[near + width], points[near + width + 1]),
            ColorOf(floorDefinition, points[near], points[near + width + 1], points[near + 1]),
        });
        float[] heights = [.. points.Select(p => (p.Y + Depth) / Height)];
        return new TerrainData(width, new Vector3(Size, Height, Size), heights) { FaceColors = [.. colors] };

        Vector3 PointAt(int column, int row)
        {
            var (x, z) = (corner.X + column * (float)Size / squares, corner.Z + row * (float)Size / squares);
            return new Vector3(x, floorDefinition.TerrainSampler.HeightAt(x, z), z);
        }
    }

    private static uint ColorOf(FloorDefinition floorDefinition, Vector3 a, Vector3 b, Vector3 c)
    {
        var bare = Math.Clamp((NoRockNormal - Vector3.Cross(b - a, c - a).Normalized().Y) / (NoRockNormal - BareRockNormal), 0f, 1f);
        var middle = (a + b + c) / 3f;
        var wild = Math.Clamp(floorDefinition.TerrainSampler.DistanceFromLevel(middle.X, middle.Z) / 2f, 0f, 1f) * MaxHeath;
        return Color.Lerp(Color.Lerp(floorDefinition.TerrainSampler.ColorAt(middle), floorDefinition.Land.Heath, wild),
            floorDefinition.Scene.Rock, bare).ToRgba();
    }
}
