using System.Numerics;
using Engine;

namespace GameHost;

/// <summary>
/// The steering sees only soldiers: two enemies with a rock between them would push against it for ever. So a walking soldier looks
/// at the ground before him now and then, and where it ends warns the steering and gives it the way around. Always succeeds.
/// </summary>
public sealed class HeroAvoidObstacles : AlwaysSucceedsTask
{
    private const int StepsBetweenChecks = 15;
    private const float SightDistance = 4f;

    /// <summary>
    /// He passes a corner at this distance, and at least at that one: the edge of the ground has steps, in which he would catch.
    /// </summary>
    private const float CornerClearance = 1.3f, MinCornerClearance = 0.7f;

    /// <summary>So near to a corner he has reached it.</summary>
    private const float CornerReachedDistance = 1f;

    /// <summary>Filled and read within one look.</summary>
    private static readonly List<Vector3> Corners = [];

    private uint steps;

    private static Navigation Ground => Game.Current.Navigation;

    /// <summary>They take turns, so that an army does not look all at once; by slot, since troop numbers differ from try to try.</summary>
    private bool IsCheckDue() => (Unit.uID - Unit.tID + steps++) % StepsBetweenChecks == 0;

    protected override void Execute()
    {
        if (!Steering.GetIsCurMoveType(MoveType.Normal_Move) || !IsCheckDue() && Steering.Walk.IsNearRock is not null)
            return;
        var position = Owner.Position;
        Steering.Walk.DetourHeading = Unit.CurTargetUnit is { } target ? FindDetour(position, target.Position) : null;
        Steering.Walk.IsNearRock = Steering.Walk.IsNearRock == true || Steering.Walk.DetourHeading is not null
            || Ground.HitsEdge(position, position + Owner.Forward * SightDistance, Navigation.AllAreas);
    }

    /// <summary>To the last corner of the way that he can see.</summary>
    private Vector2? FindDetour(Vector3 from, Vector3 to)
    {
        var looksAllTheWay = Steering.Walk.DetourHeading is not null || Vector3.Distance(from, to) <= SightDistance;
        if (!Ground.HitsEdge(from, looksAllTheWay ? to : from + (to - from).Normalized() * SightDistance, Navigation.AllAreas))
            return null;
        Ground.FindPath(from, to, Navigation.AllAreas, Corners);
        if (Corners.Count <= 2)
            return null;
        var corner = 1;
        while (corner + 2 < Corners.Count && CanSkipCorner(corner, from))
            corner++;
        // From the corner he goes on along the rock and a little away from it; to the place beside it he would turn back.
        var direction = Vector3.Distance(from, Corners[corner]) < CornerReachedDistance
            ? (Corners[corner + 1] - Corners[corner]).Normalized() + OutwardDirection(corner)
            : PointBesideCorner(corner) - from;
        return direction.ToGround();
    }

    /// <summary>Whether the way straight to the next corner is free, and not too close to this one.</summary>
    private static bool CanSkipCorner(int corner, Vector3 from)
    {
        var next = PointBesideCorner(corner + 1);
        var (direction, off) = ((next - from).ToGround(), (Corners[corner] - from).ToGround());
        var elapsed = Math.Clamp(Vector2.Dot(direction, off) / direction.LengthSquared(), 0f, 1f);
        return Vector2.Distance(direction * elapsed, off) >= MinCornerClearance && !Ground.HitsEdge(from, next, Navigation.AllAreas);
    }

    private static Vector3 PointBesideCorner(int corner) => Corners[corner] + OutwardDirection(corner) * CornerClearance;

    /// <summary>To the outer side of the bend.</summary>
    private static Vector3 OutwardDirection(int corner)
    {
        var at = Corners[corner];
        return ((at - Corners[corner - 1]).Normalized() + (at - Corners[corner + 1]).Normalized()).Normalized();
    }
}
