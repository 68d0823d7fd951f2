using System.Numerics;
using System.Runtime.CompilerServices;
using Engine;

namespace GameHost;

/// <summary>
/// What a walking soldier sees from where he is. Only a friend blocks his way, and only one who stands, and stands at least as
/// firmly as he pushes. Directions have length 1.
/// </summary>
internal readonly struct Lookout
{
    /// <summary>How far he looks for another enemy, in radii of his body.</summary>
    private const float EnemySight = 16f;

    /// <summary>Who stands nearer than this is right before him, in radii of his body.</summary>
    private const float ElbowRoom = 3f;

    private const float Sidestep = 45f;

    private static readonly PerGame<Neighbours> Gathered = new(() => new Neighbours());

    private readonly Dictionary<SceneObject, CUnit> soldiers;
    private readonly Vector2 place;
    private readonly int camp;
    private readonly int push;

    public Lookout(CUnit walker)
    {
        (soldiers, place) = (walker.m_battleManager.mAllUnitTransDic, walker.Position.OnGround());
        (camp, push, Radius) = (walker.m_camp, walker.Steering.Push, walker.m_collisionRadius);
    }

    public float Radius { get; }

    /// <summary>Looking at the ground is dear, and only worth it where there is rock.</summary>
    public bool SeesRock { get; init; }

    private Neighbours? Friends { get; init; }

    /// <summary>For many short looks: it sees only the friends within this range, and lasts until he next looks around.</summary>
    public Lookout Within(float range)
    {
        Gathered.Value.Gather(InSpace(place), range, LayerOf(camp));
        return this with { Friends = Gathered.Value };
    }

    /// <summary>Whether he can go this way, but for its <paramref name="last"/> stretch. One side may brush somebody.</summary>
    public bool IsWayClear(Vector2 way, float last)
    {
        var length = way.Length();
        return length <= last || float.IsInfinity(FreeDistance(way / length, length - last))
            && !AreBothSidesBlocked(way / length, length - last);
    }

    /// <summary>
    /// This way, or past the friend right before him who stands there or comes towards him: one who is pushed in the middle is only
    /// pushed along.
    /// </summary>
    public Vector2 PastFriendAhead(Vector2 way)
    {
        var end = place + way / way.Length() * (ElbowRoom * Radius);
        if (!Game.Current.Physics.CastOnGround(InSpace(place), InSpace(end), LayerOf(camp) | 1 << UnitAiFindPath.MovingLayer, out var met)
            || SoldierOf(met.Collider, camp) is not { } friend
            || friend.Steering.GetIsOpenAIFind() && Vector2.Dot(friend.Owner.Forward.OnGround(), way) > 0f)
            return way;
        var isOnTheRight = Vector2.Dot(friend.Position.OnGround() - place, Yaw.RightOf(way)) > 0f;
        return Yaw.Turned(way, isOnTheRight ? -Sidestep : Sidestep);
    }

    public bool IsWayFreeTo(CUnit other) => other.Position.OnGround() - place is var way && IsWayClear(way, 0f) && !MeetsRock(way);

    public bool MeetsRock(Vector2 way) =>
        SeesRock && Game.Current.Navigation.MeetsEdge(InSpace(place), InSpace(place + way), Navigation.AllAreas);

    public bool AreBothSidesBlocked(Vector2 direction, float length)
    {
        var side = Yaw.RightOf(direction) * Radius;
        return FreeFrom(place - side, direction, length) < float.PositiveInfinity
            && FreeFrom(place + side, direction, length) < float.PositiveInfinity;
    }

    /// <summary>How far he would get; infinite when nobody blocks him within <paramref name="length"/>.</summary>
    public float FreeDistance(Vector2 direction, float length) => FreeFrom(place, direction, length);

    /// <summary>A bit for each direction in which nobody blocks him. Only for a lookout from <see cref="Within"/>.</summary>
    public uint FreeAmong(ReadOnlySpan<Vector2> directions, float length)
    {
        var met = new Sightings<CapsuleCollider>();
        Friends!.CastFan(InSpace(place), directions, length, met);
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
        var (met, near) = (new Sightings<CapsuleCollider>(), Gathered.Value);
        near.Gather(InSpace(place), EnemySight * Radius, LayerOf(Camps.Other(camp)));
        near.CastFan(InSpace(place), directions, EnemySight * Radius, met);
        for (var ray = 0; ray < directions.Length; ray++)
            found[ray] = SoldierOf(met[ray], Camps.Other(camp));
    }

    private float FreeFrom(Vector2 from, Vector2 direction, float length)
    {
        var (start, end) = (InSpace(from), InSpace(from + direction * length));
        var meets = Friends is null
            ? Game.Current.Physics.CastOnGround(start, end, LayerOf(camp), out var hit)
            : Friends.Cast(start, end, out hit);
        return meets && Blocks(hit.Collider) ? hit.Distance : float.PositiveInfinity;
    }

    private bool Blocks(Collider? met) => SoldierOf(met, camp)?.m_stopCollision >= push;

    private CUnit? SoldierOf(Collider? met, int ofCamp) =>
        met is not null && soldiers.TryGetValue(met.Owner, out var unit) && unit.m_camp == ofCamp ? unit : null;

    private static int LayerOf(int camp) => 1 << (UnitAiFindPath.BattleObstacle + camp);

    private static Vector3 InSpace(Vector2 point) => new(point.X, 0f, point.Y);

    /// <summary>Room for what the widest fan meets.</summary>
    [InlineArray(32)]
    public struct Sightings<T> where T : class
    {
        private T? first;
    }
}
