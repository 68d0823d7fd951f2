/*
 * Turns the description of a shape into triangle corners, three for each triangle, by reading its
 * dimensions and handing them to FigureShapeGenerator. The first word chooses the shape, and the
 * rest must follow in the order in which the calls consume them. C# evaluates arguments from left
 * to right, so reordering the arguments of a call here can change the syntax that is accepted.
 */
using System.Numerics;

namespace ContentBuilder;

/// <summary>Parses the name and the dimensions of a shape, and returns its triangles.</summary>
internal static class FigureShapeParser
{
    public static Vector3[] Parse(SourceLineTokenizer tokenizer)
    {
        switch (tokenizer.Word("a shape"))
        {
            case "box":
                var size = tokenizer.Vector("a size");
                // The upper face is optional: a size of (2, 3, 4) alone gives a straight box whose
                // upper face is 2 by 4, and two more numbers make it taper.
                return tokenizer.HasNumber
                    ? FigureShapeGenerator.Box(
                        size.X, size.Y, size.Z, tokenizer.Number("the upper width"), tokenizer.Number("the upper depth"))
                    : FigureShapeGenerator.Box(size.X, size.Y, size.Z, size.X, size.Z);
            case "ball":
                return FigureShapeGenerator.Ball((int)tokenizer.Number("the number of sides"), tokenizer.Number("the radius"));
            case "lathe":
                var isOpen = tokenizer.TryConsume("open");
                return FigureShapeGenerator.Lathe((int)tokenizer.Number("the number of sides"),
                    Rows(2, "a radius and a height").Select(p => (p[0], p[1])), isOpen);
            case "tube":
                // The sections of a switch share one scope, so this assigns the variable that
                // "lathe" declares.
                isOpen = tokenizer.TryConsume("open");
                var sides = (int)tokenizer.Number("the number of sides");
                return FigureShapeGenerator.Tube(
                    sides, [.. Rows(4, "a point and a radius").Select(p => (new Vector3(p[0], p[1], p[2]), p[3]))], isOpen);
            case "plate":
                return FigureShapeGenerator.Plate(
                    tokenizer.Number("the thickness"), [.. Rows(2, "x and y").Select(p => new Vector2(p[0], p[1]))]);
            case "blade":
                return FigureShapeGenerator.Blade(
                    tokenizer.Number("the thickness"), [.. Rows(2, "x and y").Select(p => new Vector2(p[0], p[1]))]);
            case "sheet":
                return FigureShapeGenerator.FlatFace([.. Rows(2, "x and y").Select(p => new Vector2(p[0], p[1]))]);
            default:
                throw tokenizer.Error("a shape must be one of: box, ball, lathe, tube, plate, blade, sheet");
        }

        List<float[]> Rows(int count, string meaning)
        {
            var rows = tokenizer.NumberGroups(count, meaning);
            // Sides are built between neighbouring rings, so a lathe or tube with a single row
            // would have none.
            return rows.Count >= 2 ? rows : throw tokenizer.Error($"expected at least two groups of {meaning}");
        }
    }
}
