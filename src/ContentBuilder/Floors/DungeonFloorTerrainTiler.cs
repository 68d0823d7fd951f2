using System.Numerics;
using Engine;

namespace ContentBuilder;

/// <summary>Splits the ground of a floor into terrain tiles.</summary>
internal static class DungeonFloorTerrainTiler
{
    public const int Size = 32;

    /// <summary>The depth of a tile's origin below the level ground.</summary>
    private const float OriginDepth = 8f;

    /// <summary>The maximum height of the ground above a tile's origin.</summary>
    private const float HeightRange = 64f;

    /// <summary>A face of the ground is bare rock if the y component of its normal is below this, which means that it is steep.</summary>
    private const float BareRockNormalY = 0.72f;

    /// <summary>A face of the ground has no rock if the y component of its normal is above this, so that it is nearly level.</summary>
    private const float NoRockNormalY = 0.9f;

    /// <summary>
    /// The maximum fraction of the heath colour in the ground off the clearings.
    /// This different colour shows the player where the army can go.
    /// </summary>
    private const float MaxHeathFraction = 0.65f;

    /// <summary>Returns the south-western corner of each terrain tile of a landscape, which is the tile's origin.</summary>
    public static IEnumerable<Vector3> TileCorners(LandscapeDefinition landscape) =>
        from row in Enumerable.Range(0, (int)MathF.Ceiling(landscape.Size.Y / Size))
        from column in Enumerable.Range(0, (int)MathF.Ceiling(landscape.Size.X / Size))
        select new Vector3(column * Size - (int)landscape.Size.X / 2, -OriginDepth, row * Size - (int)landscape.Size.Y / 2);

    public static TerrainData Make(DungeonFloorDefinition floorDefinition, Vector3 corner)
    {
        var squares = (int)MathF.Round(Size / floorDefinition.Land.FaceSize);
        var width = squares + 1;
        Vector3[] points = [.. Enumerable.Range(0, width * width).Select(i => PointAt(i % width, i / width))];
        var nearCorners = Enumerable.Range(0, squares * squares).Select(square => square / squares * width + square % squares);
        var colors = nearCorners.SelectMany(near => new[]
        {
            ColorOf(floorDefinition, points[near], points[near + width], points[near + width + 1]),
            ColorOf(floorDefinition, points[near], points[near + width + 1], points[near + 1]),
        });
        float[] heights = [.. points.Select(p => (p.Y + OriginDepth) / HeightRange)];
        return new TerrainData(width, new Vector3(Size, HeightRange, Size), heights) { FaceColors = [.. colors] };

        Vector3 PointAt(int column, int row)
        {
            var (x, z) = (corner.X + column * (float)Size / squares, corner.Z + row * (float)Size / squares);
            return new Vector3(x, floorDefinition.TerrainSampler.HeightAt(x, z), z);
        }
    }

    private static uint ColorOf(DungeonFloorDefinition floorDefinition, Vector3 a, Vector3 b, Vector3 c)
    {
        var bare = Math.Clamp((NoRockNormalY - Vector3.Cross(b - a, c - a).Normalized().Y) / (NoRockNormalY - BareRockNormalY), 0f, 1f);
        var middle = (a + b + c) / 3f;
        var wild = Math.Clamp(floorDefinition.TerrainSampler.DistanceFromLevel(middle.X, middle.Z) / 2f, 0f, 1f) * MaxHeathFraction;
        return Color.Lerp(
            Color.Lerp(floorDefinition.TerrainSampler.ColorAt(middle), floorDefinition.Land.UplandGrass, wild),
            floorDefinition.Scene.RockColor, bare).ToRgba();
    }
}
