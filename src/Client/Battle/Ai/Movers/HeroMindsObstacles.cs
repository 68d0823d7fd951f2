using System.Numerics;
using Engine;

namespace GameHost;

/// <summary>
/// The steering sees only soldiers: two enemies with a rock between them would push against it for ever. So a walking soldier looks
/// at the ground before him now and then, and where it ends warns the steering and gives it the way around. Always succeeds.
/// </summary>
public sealed class HeroMindsObstacles : SoldierDeed
{
    private const int StepsBetweenLooks = 15;
    private const float Sight = 4f;

    /// <summary>
    /// He passes a corner at this distance, and at least at that one: the edge of the ground has steps, in which he would catch.
    /// </summary>
    private const float Berth = 1.3f, LeastBerth = 0.7f;

    /// <summary>So near to a corner he has reached it.</summary>
    private const float AtCorner = 1f;

    /// <summary>Filled and read within one look.</summary>
    private static readonly List<Vector3> Corners = [];

    private uint steps;

    private static Navigation Ground => Game.Current.Navigation;

    /// <summary>They take turns, so that an army does not look all at once; by slot, since troop numbers differ from try to try.</summary>
    private bool IsHisTurn() => (Unit.uID - Unit.tID + steps++) % StepsBetweenLooks == 0;

    protected override void Do()
    {
        if (!Steering.GetIsCurMoveType(MoveType.Normal_Move) || !IsHisTurn() && Steering.Walk.IsNearRock is not null)
            return;
        var place = Owner.Position;
        Steering.Walk.WayAround = Unit.CurTargetUnit is { } target ? FindWayAround(place, target.Position) : null;
        Steering.Walk.IsNearRock = Steering.Walk.IsNearRock == true || Steering.Walk.WayAround is not null
            || Ground.MeetsEdge(place, place + Owner.Forward * Sight, Navigation.AllAreas);
    }

    /// <summary>To the last corner of the way that he can see.</summary>
    private Vector2? FindWayAround(Vector3 from, Vector3 to)
    {
        var looksAllTheWay = Steering.Walk.WayAround is not null || Vector3.Distance(from, to) <= Sight;
        if (!Ground.MeetsEdge(from, looksAllTheWay ? to : from + (to - from).Normalized() * Sight, Navigation.AllAreas))
            return null;
        Ground.FindPath(from, to, Navigation.AllAreas, Corners);
        if (Corners.Count <= 2)
            return null;
        var corner = 1;
        while (corner + 2 < Corners.Count && CanCut(corner, from))
            corner++;
        // From the corner he goes on along the rock and a little away from it; to the place beside it he would turn back.
        var way = Vector3.Distance(from, Corners[corner]) < AtCorner
            ? (Corners[corner + 1] - Corners[corner]).Normalized() + Outwards(corner)
            : Beside(corner) - from;
        return way.OnGround();
    }

    /// <summary>Whether the way straight to the next corner is free, and not too close to this one.</summary>
    private static bool CanCut(int corner, Vector3 from)
    {
        var next = Beside(corner + 1);
        var (way, off) = ((next - from).OnGround(), (Corners[corner] - from).OnGround());
        var passed = Math.Clamp(Vector2.Dot(way, off) / way.LengthSquared(), 0f, 1f);
        return Vector2.Distance(way * passed, off) >= LeastBerth && !Ground.MeetsEdge(from, next, Navigation.AllAreas);
    }

    private static Vector3 Beside(int corner) => Corners[corner] + Outwards(corner) * Berth;

    /// <summary>To the outer side of the bend.</summary>
    private static Vector3 Outwards(int corner)
    {
        var at = Corners[corner];
        return ((at - Corners[corner - 1]).Normalized() + (at - Corners[corner + 1]).Normalized()).Normalized();
    }
}
