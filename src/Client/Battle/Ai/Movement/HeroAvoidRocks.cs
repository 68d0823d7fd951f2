using System.Numerics;
using Engine;

namespace GameHost;

/// <summary>
/// Leads walking units around rocks. The steering only detects other units, so two enemies on either side of a rock would push against it
/// forever. This task regularly checks the ground ahead and gives the steering a detour. Always succeeds.
/// </summary>
public sealed class HeroAvoidRocks : AlwaysSucceedingSoldierTask
{
    private const int StepsBetweenChecks = 15;
    private const float SightDistance = 4f;

    /// <summary>
    /// Distance that a detour normally keeps from the corners of a rock. The edge of the navigation mesh has steps on which a closer unit
    /// would get caught.
    /// </summary>
    private const float CornerClearance = 1.3f;

    /// <summary>Smallest distance from the corner of a rock at which the unit may pass it on its way to the next corner.</summary>
    private const float MinCornerClearance = 0.7f;

    /// <summary>Distance at which the unit has reached a corner of its path, and heads for the next one.</summary>
    private const float CornerReachedDistance = 1f;

    /// <summary>
    /// Corners of the path that the last search for a detour has found. All units share this list, and each search overwrites it.
    /// </summary>
    private static readonly List<Vector3> Corners = [];

    private uint steps;

    private static NavigationSystem Ground => Game.Current.Navigation;

    /// <summary>
    /// Whether the unit checks its path for rocks in this step. The unit's slot within its troop determines the steps, which spreads the
    /// checks of an army. Troop ids are not used, because they differ between battles.
    /// </summary>
    private bool IsCheckDue() => (Unit.uID - Unit.tID + steps++) % StepsBetweenChecks == 0;

    protected override void Execute()
    {
        if (!Steering.GetIsCurMoveType(MoveType.Normal_Move) || !IsCheckDue() && Steering.CurrentMove.IsNearRock is not null)
            return;
        var position = Owner.Position;
        Steering.CurrentMove.DetourHeading = Unit.CurTargetUnit is { } target ? FindDetour(position, target.Position) : null;
        Steering.CurrentMove.IsNearRock = Steering.CurrentMove.IsNearRock == true || Steering.CurrentMove.DetourHeading is not null
            || Ground.HitsEdge(position, position + Owner.Forward * SightDistance, NavigationSystem.AllAreas);
    }

    /// <summary>
    /// Searches for a path around the rocks between two points. Returns the direction in which the unit must
    /// start, towards the farthest corner that it can reach in a straight line. Null if no rock is in the
    /// way; unless the unit is already on a detour, only rocks within <see cref="SightDistance"/> count.
    /// </summary>
    private Vector2? FindDetour(Vector3 from, Vector3 to)
    {
        var looksAllTheWay = Steering.CurrentMove.DetourHeading is not null || Vector3.Distance(from, to) <= SightDistance;
        if (!Ground.HitsEdge(from, looksAllTheWay ? to : from + (to - from).Normalized() * SightDistance, NavigationSystem.AllAreas))
            return null;
        Ground.FindPath(from, to, NavigationSystem.AllAreas, Corners);
        if (Corners.Count <= 2)
            return null;
        var corner = 1;
        while (corner + 2 < Corners.Count && CanSkipCorner(corner, from))
            corner++;
        // Follow the rock from the corner on, slightly away from it. The point next to the corner would now lead back.
        var direction = Vector3.Distance(from, Corners[corner]) < CornerReachedDistance
            ? (Corners[corner + 1] - Corners[corner]).Normalized() + OutwardDirection(corner)
            : PointBesideCorner(corner) - from;
        return direction.ToGround();
    }

    /// <summary>
    /// Whether the unit can walk straight to the corner after the one with this index: no rock is in the way, and the line keeps its
    /// distance from the skipped corner.
    /// </summary>
    private static bool CanSkipCorner(int corner, Vector3 from)
    {
        var next = PointBesideCorner(corner + 1);
        var (direction, toCorner) = ((next - from).ToGround(), (Corners[corner] - from).ToGround());
        var elapsed = Math.Clamp(Vector2.Dot(direction, toCorner) / direction.LengthSquared(), 0f, 1f);
        return Vector2.Distance(direction * elapsed, toCorner) >= MinCornerClearance
            && !Ground.HitsEdge(from, next, NavigationSystem.AllAreas);
    }

    private static Vector3 PointBesideCorner(int corner) => Corners[corner] + OutwardDirection(corner) * CornerClearance;

    /// <summary>Returns the direction from a corner of the path away from the rock at that corner.</summary>
    private static Vector3 OutwardDirection(int corner)
    {
        var at = Corners[corner];
        return ((at - Corners[corner - 1]).Normalized() + (at - Corners[corner + 1]).Normalized()).Normalized();
    }
}
