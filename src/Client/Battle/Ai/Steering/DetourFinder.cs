using System.Numerics;

namespace GameHost;

/// <summary>Chooses a detour from a fan of headings, ten on each side of the unit's facing.</summary>
internal static class DetourFinder
{
    private const int HeadingsPerSide = 10;
    private const float DegreesBetweenHeadings = 9f;

    // How far a heading must be clear of friends, in multiples of the unit's radius: straight ahead, to the sides, and when two free
    // headings are compared.
    private const float SightRadii = 8f;
    private const float SideSightRadii = SightRadii * 0.3f;
    private const float FarSightRadii = SightRadii * 10f;

    /// <summary>
    /// How far ahead a heading must be clear of rocks. It does not depend on the unit's radius, since rocks stop only its centre.
    /// </summary>
    private const float ObstacleSightDistance = 2f;

    /// <summary>
    /// Weight of the angle to turn by when headings are compared, relative to the angle by which a heading misses the target. It is so high
    /// that the latter only breaks ties.
    /// </summary>
    private const float TurnAngleWeight = 100f;

    /// <summary>From far left to far right, without straight ahead.</summary>
    private static readonly RayFan Headings =
        new([.. Enumerable.Range(-HeadingsPerSide, 2 * HeadingsPerSide + 1).Where(step => step != 0)
        .Select(step => step * DegreesBetweenHeadings)]);

    /// <summary>
    /// Finds a heading without friends or rocks ahead and returns the angle to turn by. Takes the free heading closest to the target,
    /// unless the one closest to the current facing has more room. If no heading is free, the unit keeps turning to the right.
    /// </summary>
    /// <param name="angleToTarget">Angle from the current facing to the target.</param>
    public static float Find(in BlockingFriendSensor obstacleSensor, Vector2 facing, float angleToTarget)
    {
        var directions = Headings.DirectionsAround(facing, stackalloc Vector2[Headings.Count]);
        var near = obstacleSensor.WithRange(SightRadii * obstacleSensor.Radius);
        var free = near.FindFreeDirections(directions, SightRadii * obstacleSensor.Radius);
        if (CheapestFree(near, directions, ref free, angleToTarget, 0f) is not { } direct)
            return DegreesBetweenHeadings;
        var directRoom = obstacleSensor.FreeDistance(directions[direct], FarSightRadii * obstacleSensor.Radius);
        if (float.IsInfinity(directRoom))
            return Headings[direct];

        var gentle = CheapestFree(near, directions, ref free, angleToTarget, TurnAngleWeight) ?? direct;
        var staysDirect = gentle == direct
            || obstacleSensor.FreeDistance(directions[gentle], FarSightRadii * obstacleSensor.Radius) < directRoom;
        return Headings[staysDirect ? direct : gentle];
    }

    /// <summary>
    /// Returns the index of the free heading with the lowest cost, or null if none is free. Casts the rays to the sides in order of cost
    /// and stops at the first free heading, so that few rays are needed.
    /// </summary>
    /// <param name="free">One bit per heading, set unless it is known to be blocked.</param>
    private static int? CheapestFree(in BlockingFriendSensor obstacleSensor, ReadOnlySpan<Vector2> directions, ref uint free,
        float angleToTarget,
        float turnAngleWeight)
    {
        while (free != 0)
        {
            var heading = Cheapest(free, angleToTarget, turnAngleWeight);
            if (!obstacleSensor.AreBothSidesBlocked(directions[heading], SideSightRadii * obstacleSensor.Radius)
                && !obstacleSensor.HitsObstacle(directions[heading] * ObstacleSightDistance))
                return heading;
            free &= ~(1u << heading);
        }
        return null;
    }

    private static int Cheapest(uint candidates, float angleToTarget, float turnAngleWeight)
    {
        var (cheapest, min) = (BitOperations.TrailingZeroCount(candidates), float.PositiveInfinity);
        for (; candidates != 0; candidates &= candidates - 1)
        {
            var heading = BitOperations.TrailingZeroCount(candidates);
            var missedAngle = MathF.Round(AngleBetween(Headings[heading], angleToTarget) * 100f) / 100f;
            var cost = missedAngle + MathF.Abs(Headings[heading]) * turnAngleWeight;
            if (cost < min)
                (cheapest, min) = (heading, cost);
        }
        return cheapest;
    }

    private static float AngleBetween(float a, float b) => MathF.Min(MathF.Abs(a - b), 360f - MathF.Abs(a - b));
}
