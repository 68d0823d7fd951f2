using System.Numerics;

namespace GameHost;

/// <summary>Chooses the way around from a fan of headings, ten to each side of the soldier's facing.</summary>
internal static class Detour
{
    private const int HeadingsASide = 10;
    private const int Headings = 2 * HeadingsASide;
    private const float Spacing = 9f;

    // How far he looks, in radii of his body.
    private const float Sight = 8f;
    private const float SightAtTheSides = Sight * 0.3f;
    private const float FarSight = Sight * 10f;

    /// <summary>Rock he sees equally far whatever his size, for it stops only his middle.</summary>
    private const float SightOfRock = 2f;

    /// <summary>So heavily does a degree of turning count against one of missing the target, that the latter only settles ties.</summary>
    private const float TurningFirst = 100f;

    /// <summary>
    /// How far to turn: to the free heading that is closest to the target, unless the one that is closest to his facing leads
    /// further. With none free he keeps turning to the right.
    /// </summary>
    /// <param name="toTarget">The angle from his facing to the target.</param>
    public static float Find(in Lookout lookout, Vector2 facing, float toTarget)
    {
        Span<float> costs = stackalloc float[Headings];
        for (var i = 0; i < Headings; i++)
            costs[i] = MathF.Round(AngleBetween(OffsetOf(i), toTarget) * 100f) / 100f;
        var near = lookout.Within(Sight * lookout.Radius);
        if (CheapestFree(near, facing, costs) is not { } direct)
            return Spacing;
        var directRoom = RoomTowards(lookout, facing, direct);
        if (float.IsInfinity(directRoom))
            return direct;

        for (var i = 0; i < Headings; i++)
            costs[i] += MathF.Abs(OffsetOf(i)) * TurningFirst;
        var gentle = CheapestFree(near, facing, costs) ?? direct;
        return gentle == direct || RoomTowards(lookout, facing, gentle) < directRoom ? direct : gentle;
    }

    private static float RoomTowards(in Lookout lookout, Vector2 facing, float offset) =>
        lookout.FreeDistance(Yaw.Turned(facing, offset), FarSight * lookout.Radius);

    /// <summary>Tries the headings from the cheapest on, so that few rays are cast. The cost of a blocked one becomes infinite.</summary>
    private static float? CheapestFree(in Lookout lookout, Vector2 facing, Span<float> costs)
    {
        for (var i = IndexOfLeast(costs); !float.IsInfinity(costs[i]); i = IndexOfLeast(costs))
        {
            var direction = Yaw.Turned(facing, OffsetOf(i));
            if (!lookout.IsBlocked(direction, Sight * lookout.Radius)
                && !lookout.AreBothSidesBlocked(direction, SightAtTheSides * lookout.Radius)
                && !lookout.MeetsRock(direction * SightOfRock))
                return OffsetOf(i);
            costs[i] = float.PositiveInfinity;
        }
        return null;
    }

    private static float AngleBetween(float a, float b) => MathF.Min(MathF.Abs(a - b), 360f - MathF.Abs(a - b));

    private static int IndexOfLeast(ReadOnlySpan<float> costs)
    {
        var least = 0;
        for (var i = 1; i < costs.Length; i++)
            if (costs[i] < costs[least])
                least = i;
        return least;
    }

    /// <summary>From the far left to the far right; straight ahead is not among them.</summary>
    private static float OffsetOf(int heading) => Spacing * (heading - HeadingsASide + (heading < HeadingsASide ? 0 : 1));
}
