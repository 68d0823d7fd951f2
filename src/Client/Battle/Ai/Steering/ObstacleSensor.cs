using System.Numerics;
using System.Runtime.CompilerServices;
using Engine;

namespace GameHost;

/// <summary>
/// What a walking soldier sees from where he is. Only a friend blocks his way, and only one who stands, and stands at least as
/// firmly as he pushes. Directions have length 1.
/// </summary>
internal readonly struct ObstacleSensor
{
    /// <summary>How far he looks for another enemy, in radii of his body.</summary>
    private const float EnemySightRadii = 16f;

    /// <summary>Who stands nearer than this is right before him, in radii of his body.</summary>
    private const float BlockingRadii = 3f;

    private const float SidestepAngle = 45f;

    private static readonly PerGame<NeighbourCapsules> SharedNeighbours = new(() => new NeighbourCapsules());

    private readonly Dictionary<SceneObject, CUnit> soldiers;
    private readonly Vector2 position;
    private readonly int camp;
    private readonly int push;

    public ObstacleSensor(CUnit walker)
    {
        (soldiers, position) = (walker.m_battleManager.mAllUnitTransDic, walker.Position.ToGround());
        (camp, push, Radius) = (walker.m_camp, walker.Steering.Push, walker.m_collisionRadius);
    }

    public float Radius { get; }

    /// <summary>Looking at the ground is dear, and only worth it where there is rock.</summary>
    public bool ChecksObstacles { get; init; }

    private NeighbourCapsules? Friends { get; init; }

    /// <summary>For many short looks: it sees only the friends within this range, and lasts until he next looks around.</summary>
    public ObstacleSensor WithRange(float range)
    {
        SharedNeighbours.Value.Collect(ToWorld(position), range, LayerOf(camp));
        return this with { Friends = SharedNeighbours.Value };
    }

    /// <summary>Whether he can go this way, but for its <paramref name="ignoredEnd"/> stretch. One side may brush somebody.</summary>
    public bool IsPathClear(Vector2 path, float ignoredEnd)
    {
        var length = path.Length();
        return length <= ignoredEnd || float.IsInfinity(FreeDistance(path / length, length - ignoredEnd))
            && !AreBothSidesBlocked(path / length, length - ignoredEnd);
    }

    /// <summary>
    /// This way, or past the friend right before him who stands there or comes towards him: one who is pushed in the middle is only
    /// pushed along.
    /// </summary>
    public Vector2 SteerPastFriend(Vector2 heading)
    {
        var end = position + heading / heading.Length() * (BlockingRadii * Radius);
        if (!Game.Current.Physics.CastOnGround(ToWorld(position), ToWorld(end), LayerOf(camp) | 1 << UnitAiFindPath.MovingLayer,
            out var hit)
            || SoldierOf(hit.Collider, camp) is not { } friend
            || friend.Steering.GetIsOpenAIFind() && Vector2.Dot(friend.Owner.Forward.ToGround(), heading) > 0f)
            return heading;
        var isOnTheRight = Vector2.Dot(friend.Position.ToGround() - position, YawMath.RightOf(heading)) > 0f;
        return YawMath.Rotate(heading, isOnTheRight ? -SidestepAngle : SidestepAngle);
    }

    public bool IsPathFreeTo(CUnit other) =>
        other.Position.ToGround() - position is var direction && IsPathClear(direction, 0f) && !HitsObstacle(direction);

    public bool HitsObstacle(Vector2 path) =>
        ChecksObstacles && Game.Current.Navigation.HitsEdge(ToWorld(position), ToWorld(position + path), Navigation.AllAreas);

    public bool AreBothSidesBlocked(Vector2 direction, float length)
    {
        var side = YawMath.RightOf(direction) * Radius;
        return FreeDistanceFrom(position - side, direction, length) < float.PositiveInfinity
            && FreeDistanceFrom(position + side, direction, length) < float.PositiveInfinity;
    }

    /// <summary>How far he would get; infinite when nobody blocks him within <paramref name="length"/>.</summary>
    public float FreeDistance(Vector2 direction, float length) => FreeDistanceFrom(position, direction, length);

    /// <summary>A bit for each direction in which nobody blocks him. Only for a lookout from <see cref="WithRange"/>.</summary>
    public uint FindFreeDirections(ReadOnlySpan<Vector2> directions, float length)
    {
        var met = new FanHits<CapsuleCollider>();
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

    /// <summary>The nearest standing enemy in each direction.</summary>
    public void FindEnemies(ReadOnlySpan<Vector2> directions, Span<CUnit?> found)
    {
        var (met, near) = (new FanHits<CapsuleCollider>(), SharedNeighbours.Value);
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

    /// <summary>Room for what the widest fan meets.</summary>
    [InlineArray(32)]
    public struct FanHits<T> where T : class
    {
        private T? firstHit;
    }
}
