using System.Numerics;
using Engine;

namespace GameHost;

/// <summary>Scatters a cast's entries around its target. The digits of the skill's sequence, last first, name their quadrants.</summary>
public static class Quadrants
{
    private static readonly int[] PlaceValues = [1, 10, 100, 1000, 10000];

    /// <summary>By digit, on the axes of the world. Any other digit aims at the target itself.</summary>
    private static readonly Vector3[] Signs = [Vector3.Zero, new(1, 0, 1), new(-1, 0, 1), new(-1, 0, -1), new(1, 0, -1)];

    public static AimedEntry Scatter(in AimedEntry aimed)
    {
        if (aimed.Skill is not { _quadrantSequence: > 0 } skill)
            return aimed;
        var digit = skill._quadrantSequence / PlaceValues[aimed.Index % PlaceValues.Length] % 10;
        var radius = skill._quadrantRadius;
        var centre = radius * MathF.Sqrt(2f);
        var random = Game.Current.Random;
        var offset = new Vector3(centre + random.Range(-radius, radius), 0f, centre + random.Range(-radius, radius));
        return digit < Signs.Length ? aimed with { Point = aimed.Point + Signs[digit] * offset } : aimed;
    }
}
