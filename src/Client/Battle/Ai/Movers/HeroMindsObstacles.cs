using System.Numerics;
using Engine;

namespace GameHost;

/// <summary>
/// The steering sees only soldiers: two enemies with a rock between them would push against it for ever. So a walking soldier looks
/// at the ground before him now and then, and where it ends gives the steering the way around. Always succeeds.
/// </summary>
public sealed class HeroMindsObstacles : SoldierDeed
{
    private const int StepsBetweenLooks = 15;
    private const float Sight = 4f;

    /// <summary>A corner of the way that is nearer than this counts as passed. No more: a wall has steps in which he would catch.</summary>
    private const float AtCorner = 0.1f;

    private const int AllAreas = -1;

    /// <summary>Filled and read within one look.</summary>
    private static readonly List<Vector3> Corners = [];

    private uint steps;

    /// <summary>They take turns, so that an army does not look all at once; by slot, since troop numbers differ from try to try.</summary>
    protected override void Do()
    {
        if (Steering.GetIsCurMoveType(MoveType.Normal_Move) && (Unit.uID - Unit.tID + steps++) % StepsBetweenLooks == 0)
            Steering.WayAround = Unit.CurTargetUnit is { } target ? FindWayAround(Owner.Position, target.Position) : null;
    }

    private Vector2? FindWayAround(Vector3 from, Vector3 to)
    {
        var ground = Game.Current.Navigation;
        var looksAllTheWay = Steering.WayAround is not null || Vector3.Distance(from, to) <= Sight;
        if (!ground.MeetsEdge(from, looksAllTheWay ? to : from + (to - from).Normalized() * Sight, AllAreas))
            return null;
        ground.FindPath(from, to, AllAreas, Corners);
        for (var i = 1; i < Corners.Count - 1; i++)
            if ((Corners[i] - from).OnGround() is var way && way.Length() > AtCorner)
                return way;
        return null;
    }
}
