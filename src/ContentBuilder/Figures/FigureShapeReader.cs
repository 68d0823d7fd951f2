/*
 * Reads one shape from a line and returns its corners as computed by FigureShapeGeometry. The
 * shape's name comes first and decides which dimensions are read next; an unknown name is reported
 * as an error of the line. Numbers are consumed as the arguments are evaluated, from left to
 * right, so their order in the code is their order in the text.
 */
using System.Numerics;

namespace ContentBuilder;

/// <summary>Reads the name and the dimensions of a shape.</summary>
internal static class FigureShapeReader
{
    public static Vector3[] Read(SourceLine line)
    {
        switch (line.Word("a shape"))
        {
            case "box":
                var size = line.Vector("a size");
                // Whether another number follows decides between a tapered box and a straight one,
                // whose upper face repeats the width and depth of the lower.
                return line.HasNumber
                    ? FigureShapeGeometry.Box(size.X, size.Y, size.Z, line.Number("the upper width"), line.Number("the upper depth"))
                    : FigureShapeGeometry.Box(size.X, size.Y, size.Z, size.X, size.Z);
            case "ball":
                return FigureShapeGeometry.Ball((int)line.Number("the number of sides"), line.Number("the radius"));
            case "lathe":
                // The optional word stands before the number of sides, so it has to be tried
                // first.
                var isOpen = line.TryConsume("open");
                // The cast drops any fraction: 6.9 gives 6 sides.
                return FigureShapeGeometry.Lathe((int)line.Number("the number of sides"),
                    Rows(2, "a radius and a height").Select(p => (p[0], p[1])), isOpen);
            case "tube":
                isOpen = line.TryConsume("open");
                var sides = (int)line.Number("the number of sides");
                return FigureShapeGeometry.Tube(sides,
                    [.. Rows(4, "a point and a radius").Select(p => (new Vector3(p[0], p[1], p[2]), p[3]))],
                    isOpen);
            case "plate":
                return FigureShapeGeometry.Plate(line.Number("the thickness"),
                [.. Rows(2, "x and y").Select(p => new Vector2(p[0], p[1]))]);
            case "blade":
                return FigureShapeGeometry.Blade(line.Number("the thickness"),
                [.. Rows(2, "x and y").Select(p => new Vector2(p[0], p[1]))]);
            case "sheet":
                return FigureShapeGeometry.FlatFace([.. Rows(2, "x and y").Select(p => new Vector2(p[0], p[1]))]);
            default:
                throw line.Error("a shape must be one of: box, ball, lathe, tube, plate, blade, sheet");
        }

        List<float[]> Rows(int count, string meaning)
        {
            // Each group holds as many numbers as asked for, which the callers rely on when they
            // index into it.
            var rows = line.NumberGroups(count, meaning);
            return rows.Count >= 2 ? rows : throw line.Error($"expected at least two groups of {meaning}");
        }
    }
}
