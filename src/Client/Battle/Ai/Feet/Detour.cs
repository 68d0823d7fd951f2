using System.Numerics;

namespace GameHost;

/// <summary>Chooses the way around from a fan of headings, ten to each side of the soldier's facing.</summary>
internal static class Detour
{
    private const int HeadingsASide = 10;
    private const float Spacing = 9f;

    // How far he looks, in radii of his body.
    private const float Sight = 8f;
    private const float SightAtTheSides = Sight * 0.3f;
    private const float FarSight = Sight * 10f;

    /// <summary>Rock he sees equally far whatever his size, for it stops only his middle.</summary>
    private const float SightOfRock = 2f;

    /// <summary>So heavily does a degree of turning count against one of missing the target, that the latter only settles ties.</summary>
    private const float TurningFirst = 100f;

    /// <summary>From the far left to the far right; straight ahead is not among them.</summary>
    private static readonly Fan Headings =
        new([.. Enumerable.Range(-HeadingsASide, 2 * HeadingsASide + 1).Where(step => step != 0).Select(step => step * Spacing)]);

    /// <summary>
    /// How far to turn: to the free heading that is closest to the target, unless the one that is closest to his facing leads
    /// further. With none free he keeps turning to the right.
    /// </summary>
    /// <param name="toTarget">The angle from his facing to the target.</param>
    public static float Find(in Lookout lookout, Vector2 facing, float toTarget)
    {
        var directions = Headings.Around(facing, stackalloc Vector2[Headings.Count]);
        var near = lookout.Within(Sight * lookout.Radius);
        var free = near.FreeAmong(directions, Sight * lookout.Radius);
        if (CheapestFree(near, directions, ref free, toTarget, 0f) is not { } direct)
            return Spacing;
        var directRoom = lookout.FreeDistance(directions[direct], FarSight * lookout.Radius);
        if (float.IsInfinity(directRoom))
            return Headings[direct];

        var gentle = CheapestFree(near, directions, ref free, toTarget, TurningFirst) ?? direct;
        var staysDirect = gentle == direct || lookout.FreeDistance(directions[gentle], FarSight * lookout.Radius) < directRoom;
        return Headings[staysDirect ? direct : gentle];
    }

    /// <summary>Looks at the sides from the cheapest heading on, so that few rays are cast.</summary>
    /// <param name="free">A bit for each heading that is not known to be blocked.</param>
    private static int? CheapestFree(in Lookout lookout, ReadOnlySpan<Vector2> directions, ref uint free, float toTarget, float turning)
    {
        while (free != 0)
        {
            var heading = Cheapest(free, toTarget, turning);
            if (!lookout.AreBothSidesBlocked(directions[heading], SightAtTheSides * lookout.Radius)
                && !lookout.MeetsRock(directions[heading] * SightOfRock))
                return heading;
            free &= ~(1u << heading);
        }
        return null;
    }

    private static int Cheapest(uint among, float toTarget, float turning)
    {
        var (cheapest, least) = (BitOperations.TrailingZeroCount(among), float.PositiveInfinity);
        for (; among != 0; among &= among - 1)
        {
            var heading = BitOperations.TrailingZeroCount(among);
            var cost = MathF.Round(AngleBetween(Headings[heading], toTarget) * 100f) / 100f + MathF.Abs(Headings[heading]) * turning;
            if (cost < least)
                (cheapest, least) = (heading, cost);
        }
        return cheapest;
    }

    private static float AngleBetween(float a, float b) => MathF.Min(MathF.Abs(a - b), 360f - MathF.Abs(a - b));
}
