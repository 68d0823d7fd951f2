using System.Numerics;

namespace GameHost;

/// <summary>Chooses a detour from a fan of headings, ten on each side of the unit's facing.</summary>
internal static class DetourFinder
{
    private const int HeadingsPerSide = 10;
    private const float DegreesBetweenHeadings = 9f;

    /// <summary>Distance up to which a heading must be free of friends, as a multiple of the unit's radius.</summary>
    private const float SightRadii = 8f;

    /// <summary>Distance up to which friends must not block both edges of the unit's body, as a multiple of its radius.</summary>
    private const float SideSightRadii = SightRadii * 0.3f;

    /// <summary>Distance up to which the free space in two headings is compared, as a multiple of the unit's radius.</summary>
    private const float FarSightRadii = SightRadii * 10f;

    /// <summary>
    /// Distance up to which a heading must be free of rocks. It does not depend on the unit's radius, since rocks
    /// stop only the unit's centre.
    /// </summary>
    private const float ObstacleSightDistance = 2f;

    /// <summary>
    /// Weight of the angle by which the unit must turn, when the costs of headings are compared. The angle by which a heading misses the
    /// target has the weight 1, so it only decides between equal turns.
    /// </summary>
    private const float TurnAngleWeight = 100f;

    /// <summary>
    /// The directions from which a detour is chosen, relative to the unit's facing: from far left to far right, without straight ahead.
    /// </summary>
    private static readonly RayFan Headings = new(
    [
        .. Enumerable.Range(-HeadingsPerSide, 2 * HeadingsPerSide + 1)
            .Where(step => step != 0)
            .Select(step => step * DegreesBetweenHeadings),
    ]);

    /// <summary>
    /// Returns the angle by which the unit should turn to walk around friends and rocks, usually towards the free heading closest to its
    /// target. If no heading is free, the unit turns a little to the right. <paramref name="angleToTarget"/> is measured from its facing.
    /// </summary>
    public static float Find(in BlockingUnitSensor sensor, Vector2 facing, float angleToTarget)
    {
        var directions = Headings.DirectionsAround(facing, stackalloc Vector2[Headings.Count]);
        var near = sensor.WithRange(SightRadii * sensor.Radius);
        var free = near.FindFreeDirections(directions, SightRadii * sensor.Radius);
        if (CheapestFree(near, directions, ref free, angleToTarget, 0f) is not { } direct)
            return DegreesBetweenHeadings;
        var directRoom = sensor.FreeDistance(directions[direct], FarSightRadii * sensor.Radius);
        if (float.IsInfinity(directRoom))
            return Headings[direct];

        // The free heading closest to the current facing is better if it has more room.
        var gentle = CheapestFree(near, directions, ref free, angleToTarget, TurnAngleWeight) ?? direct;
        var staysDirect = gentle == direct
            || sensor.FreeDistance(directions[gentle], FarSightRadii * sensor.Radius) < directRoom;
        return Headings[staysDirect ? direct : gentle];
    }

    /// <summary>
    /// Returns the index of the free heading with the lowest cost, or null if all are blocked. Each set bit of <paramref name="free"/> is a
    /// heading that may be free. The bits of headings that turn out to be blocked are cleared.
    /// </summary>
    private static int? CheapestFree(
        in BlockingUnitSensor sensor, ReadOnlySpan<Vector2> directions, ref uint free, float angleToTarget, float turnAngleWeight)
    {
        while (free != 0)
        {
            var heading = Cheapest(free, angleToTarget, turnAngleWeight);
            if (!sensor.AreBothSidesBlocked(directions[heading], SideSightRadii * sensor.Radius)
                && !sensor.HitsObstacle(directions[heading] * ObstacleSightDistance))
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
