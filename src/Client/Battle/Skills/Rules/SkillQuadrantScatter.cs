using System.Numerics;
using Engine;

namespace GameHost;

/// <summary>
/// Scatters the deliveries of a cast around its target. The digits of the skill's sequence, starting with the
/// last, give the quadrant of each.
/// </summary>
public static class SkillQuadrantScatter
{
    private static readonly int[] PlaceValues = [1, 10, 100, 1000, 10000];

    /// <summary>
    /// Quadrants around the target, as signs of the offset along the X and Z axes, indexed by a digit of the skill's
    /// <c>_quadrantSequence</c>. Digit 0 and digits above 4 aim at the target itself.
    /// </summary>
    private static readonly Vector3[] QuadrantSigns = [Vector3.Zero, new(1, 0, 1), new(-1, 0, 1), new(-1, 0, -1), new(1, 0, -1)];

    public static SkillDeliveryRequest Scatter(in SkillDeliveryRequest aimed) =>
        aimed with { Point = Scatter(aimed.Point, aimed.Skill, aimed.Index) };

    public static Vector3 Scatter(Vector3 point, BattleSequenceSkillInfo? skill, int index)
    {
        if (skill is not { _quadrantSequence: > 0 })
            return point;
        var digit = skill._quadrantSequence / PlaceValues[index % PlaceValues.Length] % 10;
        var radius = skill._quadrantRadius;
        var centre = radius * MathF.Sqrt(2f);
        var random = Game.Current.Random;
        var offset = new Vector3(centre + random.Range(-radius, radius), 0f, centre + random.Range(-radius, radius));
        return digit < QuadrantSigns.Length ? point + QuadrantSigns[digit] * offset : point;
    }
}
