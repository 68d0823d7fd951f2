using System.Numerics;

namespace GameHost;

/// <summary>Chooses the way around from a fan of headings, ten to each side of the soldier's facing.</summary>
internal static class Detour
{
    private const int HeadingsPerSide = 10;
    private const float DegreesBetweenHeadings = 9f;

    // How far he looks, in radii of his body.
    private const float SightRadii = 8f;
    private const float SideSightRadii = SightRadii * 0.3f;
    private const float FarSightRadii = SightRadii * 10f;

    /// <summary>Rock he sees equally far whatever his size, for it stops only his middle.</summary>
    private const float ObstacleSightDistance = 2f;

    /// <summary>So heavily does a degree of turning count against one of missing the target, that the latter only settles ties.</summary>
    private const float TurnAngleWeight = 100f;

    /// <summary>From the far left to the far right; straight ahead is not among them.</summary>
    private static readonly RayFan Headings =
        new([.. Enumerable.Range(-HeadingsPerSide, 2 * HeadingsPerSide + 1).Where(step => step != 0)
        .Select(step => step * DegreesBetweenHeadings)]);

    /// <summary>
    /// How far to turn: to the free heading that is closest to the target, unless the one that is closest to his facing leads
    /// further. With none free he keeps turning to the right.
    /// </summary>
    /// <param name="toTarget">The angle from his facing to the target.</param>
    public static float Find(in ObstacleSensor obstacleSensor, Vector2 facing, float toTarget)
    {
        var directions = Headings.DirectionsAround(facing, stackalloc Vector2[Headings.Count]);
        var near = obstacleSensor.WithRange(SightRadii * obstacleSensor.Radius);
        var free = near.FindFreeDirections(directions, SightRadii * obstacleSensor.Radius);
        if (CheapestFree(near, directions, ref free, toTarget, 0f) is not { } direct)
            return DegreesBetweenHeadings;
        var directRoom = obstacleSensor.FreeDistance(directions[direct], FarSightRadii * obstacleSensor.Radius);
        if (float.IsInfinity(directRoom))
            return Headings[direct];

        var gentle = CheapestFree(near, directions, ref free, toTarget, TurnAngleWeight) ?? direct;
        var staysDirect = gentle == direct
            || obstacleSensor.FreeDistance(directions[gentle], FarSightRadii * obstacleSensor.Radius) < directRoom;
        return Headings[staysDirect ? direct : gentle];
    }

    /// <summary>Looks at the sides from the cheapest heading on, so that few rays are cast.</summary>
    /// <param name="free">A bit for each heading that is not known to be blocked.</param>
    private static int? CheapestFree(in ObstacleSensor obstacleSensor, ReadOnlySpan<Vector2> directions, ref uint free, float toTarget,
        float turning)
    {
        while (free != 0)
        {
            var heading = Cheapest(free, toTarget, turning);
            if (!obstacleSensor.AreBothSidesBlocked(directions[heading], SideSightRadii * obstacleSensor.Radius)
                && !obstacleSensor.HitsObstacle(directions[heading] * ObstacleSightDistance))
                return heading;
            free &= ~(1u << heading);
        }
        return null;
    }

    private static int Cheapest(uint candidates, float toTarget, float turning)
    {
        var (cheapest, min) = (BitOperations.TrailingZeroCount(candidates), float.PositiveInfinity);
        for (; candidates != 0; candidates &= candidates - 1)
        {
            var heading = BitOperations.TrailingZeroCount(candidates);
            var cost = MathF.Round(AngleBetween(Headings[heading], toTarget) * 100f) / 100f + MathF.Abs(Headings[heading]) * turning;
            if (cost < min)
                (cheapest, min) = (heading, cost);
        }
        return cheapest;
    }

    private static float AngleBetween(float a, float b) => MathF.Min(MathF.Abs(a - b), 360f - MathF.Abs(a - b));
}
