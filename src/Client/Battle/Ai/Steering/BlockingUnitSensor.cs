using System.Numerics;
using System.Runtime.CompilerServices;
using Engine;

namespace GameHost;

/// <summary>
/// Detects what blocks a walking unit. Only friends do, and only if they stand still and resist the unit's push.
/// Directions must be normalised.
/// </summary>
internal readonly struct BlockingUnitSensor
{
    /// <summary>Distance up to which the sensor detects enemies, as a multiple of the unit's radius.</summary>
    private const float EnemySightRadii = 16f;

    /// <summary>Distance up to which the unit steers past a friend directly ahead, as a multiple of the unit's radius.</summary>
    private const float BlockingRadii = 3f;

    private const float SidestepAngle = 45f;

    private static readonly PerGame<NearbyCapsuleRaycaster> SharedNeighbours = new(() => new NearbyCapsuleRaycaster());

    private readonly Dictionary<SceneObject, CUnit> soldiers;
    private readonly Vector2 position;
    private readonly int camp;
    private readonly int push;

    public BlockingUnitSensor(CUnit walker)
    {
        (soldiers, position) = (walker.m_battleManager.mAllUnitTransDic, walker.Position.ToGround());
        camp = walker.m_camp;
        push = walker.Steering.Push;
        Radius = walker.m_collisionRadius;
    }

    public float Radius { get; }

    /// <summary>
    /// Whether the sensor also detects rocks and the battlefield's edge, not only units.
    /// This is expensive, so it is enabled only near rocks.
    /// </summary>
    public bool ChecksObstacles { get; init; }

    private NearbyCapsuleRaycaster? Friends { get; init; }

    /// <summary>
    /// Returns a copy of the sensor that is faster for many short rays, because it only detects friends within this range. It is valid
    /// until the next call of this method or of <see cref="FindEnemies"/>, for any unit.
    /// </summary>
    public BlockingUnitSensor WithRange(float range)
    {
        SharedNeighbours.Value.Collect(ToWorld(position), range, LayerOf(camp));
        return this with { Friends = SharedNeighbours.Value };
    }

    /// <summary>
    /// Whether the unit can walk along the path without being blocked by standing friends. The last part of the path,
    /// <paramref name="ignoredEndLength"/>, is not checked. A friend that blocks only one edge of the unit's body is allowed.
    /// </summary>
    public bool IsPathClear(Vector2 path, float ignoredEndLength)
    {
        var length = path.Length();
        return length <= ignoredEndLength
            || float.IsInfinity(FreeDistance(path / length, length - ignoredEndLength))
                && !AreBothSidesBlocked(path / length, length - ignoredEndLength);
    }

    /// <summary>
    /// Returns the heading, turned aside if a friend directly ahead stands still or approaches. A unit that pushes through a crowd would
    /// otherwise only move that friend along.
    /// </summary>
    public Vector2 SteerPastFriend(Vector2 heading)
    {
        var end = position + heading / heading.Length() * (BlockingRadii * Radius);
        if (!Game.Current.Physics.CastOnGround(
                ToWorld(position), ToWorld(end), LayerOf(camp) | 1 << UnitAiFindPath.MovingLayer, out var hit)
            || SoldierOf(hit.Collider, camp) is not { } friend
            || friend.Steering.GetIsOpenAIFind() && Vector2.Dot(friend.Owner.Forward.ToGround(), heading) > 0f)
            return heading;
        var isOnTheRight = Vector2.Dot(friend.Position.ToGround() - position, YawMath.RightOf(heading)) > 0f;
        return YawMath.Rotate(heading, isOnTheRight ? -SidestepAngle : SidestepAngle);
    }

    public bool IsPathFreeTo(CUnit other) =>
        other.Position.ToGround() - position is var direction && IsPathClear(direction, 0f) && !HitsObstacle(direction);

    /// <summary>
    /// Whether a rock or the edge of the battlefield is on the path. Always false if <see cref="ChecksObstacles"/> is false.
    /// </summary>
    public bool HitsObstacle(Vector2 path) =>
        ChecksObstacles && Game.Current.Navigation.HitsEdge(ToWorld(position), ToWorld(position + path), NavigationSystem.AllAreas);

    /// <summary>Whether friends within this distance block both the left and the right edge of the unit's body.</summary>
    public bool AreBothSidesBlocked(Vector2 direction, float length)
    {
        var side = YawMath.RightOf(direction) * Radius;
        return FreeDistanceFrom(position - side, direction, length) < float.PositiveInfinity
            && FreeDistanceFrom(position + side, direction, length) < float.PositiveInfinity;
    }

    /// <summary>
    /// Returns the distance to the first standing friend that blocks the unit in this direction.
    /// Infinity if there is none within <paramref name="length"/>.
    /// </summary>
    public float FreeDistance(Vector2 direction, float length) => FreeDistanceFrom(position, direction, length);

    /// <summary>
    /// Returns a bit mask of the directions that no friend blocks: bit n belongs to the n-th direction.
    /// The sensor must come from <see cref="WithRange"/>.
    /// </summary>
    public uint FindFreeDirections(ReadOnlySpan<Vector2> directions, float length)
    {
        var met = new RayFanHits<CapsuleCollider>();
        Friends!.CastFan(ToWorld(position), directions, length, met);
        var (free, isFree) = (0u, true);
        for (var ray = 0; ray < directions.Length; ray++)
        {
            if (ray == 0 || met[ray] != met[ray - 1])
                isFree = !Blocks(met[ray]);
            free |= isFree ? 1u << ray : 0u;
        }
        return free;
    }

    /// <summary>
    /// Looks for enemies in each direction, and stores the nearest one at the same index in
    /// <paramref name="found"/>, or null if there is none. Ignores enemies that are walking.
    /// </summary>
    public void FindEnemies(ReadOnlySpan<Vector2> directions, Span<CUnit?> found)
    {
        var (met, near) = (new RayFanHits<CapsuleCollider>(), SharedNeighbours.Value);
        near.Collect(ToWorld(position), EnemySightRadii * Radius, LayerOf(CampIds.Other(camp)));
        near.CastFan(ToWorld(position), directions, EnemySightRadii * Radius, met);
        for (var ray = 0; ray < directions.Length; ray++)
            found[ray] = SoldierOf(met[ray], CampIds.Other(camp));
    }

    private float FreeDistanceFrom(Vector2 from, Vector2 direction, float length)
    {
        var (start, end) = (ToWorld(from), ToWorld(from + direction * length));
        var meets = Friends is null
            ? Game.Current.Physics.CastOnGround(start, end, LayerOf(camp), out var hit)
            : Friends.Cast(start, end, out hit);
        return meets && Blocks(hit.Collider) ? hit.Distance : float.PositiveInfinity;
    }

    private bool Blocks(Collider? hit) => SoldierOf(hit, camp)?.m_stopCollision >= push;

    private CUnit? SoldierOf(Collider? hit, int ofCamp) =>
        hit is not null && soldiers.TryGetValue(hit.Owner, out var unit) && unit.m_camp == ofCamp ? unit : null;

    private static int LayerOf(int camp) => 1 << (UnitAiFindPath.BattleObstacle + camp);

    private static Vector3 ToWorld(Vector2 point) => new(point.X, 0f, point.Y);

    /// <summary>One entry per ray, with room for the widest fan.</summary>
    [InlineArray(32)]
    public struct RayFanHits<T> where T : class
    {
        private T? firstHit;
    }
}
