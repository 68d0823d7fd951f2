using System.Numerics;

namespace Engine;

/// <summary>What the crowd asks of an agent in every step.</summary>
public sealed partial class NavAgent
{
    /// <summary>How far an object may be off the ground and still be put on it.</summary>
    private const float Reach = 2f;

    private int groundVersion = -1;
    private NavPatch? patch;
    private bool mustFindPath;
    private float pace;
    private Vector3 walkedTo;

    /// <summary>Where it stands while the crowd is moved; the object follows at the end.</summary>
    internal Vector3 Place
    {
        get;
        set
        {
            field = value;
            if (destination is not null && HasPath)
                corners[0] = value;
        }
    }

    internal bool IsWalking => destination is not null && !IsStopped;

    private static Navigation Ground => Game.Current.Navigation;

    /// <summary>Takes in where the object was put meanwhile. False when there is no ground near it.</summary>
    internal bool TakePlace()
    {
        if (groundVersion != Ground.Version)
            (groundVersion, patch, mustFindPath) = (Ground.Version, null, true);
        Place = Owner.Position;
        patch ??= Ground.FindPatch(Place, Reach, AreaMask, out _);
        return IsOnGround;
    }

    /// <summary>Puts the object where it has come to, or as near as the ground allows.</summary>
    internal void WritePlace(Vector3 pushedTo)
    {
        Place = pushedTo;
        if (!IsOver(patch, out var nearest) && (patch = Ground.FindPatch(Place, Reach, AreaMask, out nearest)) is null)
            return;
        Place = nearest;
        if (Vector3.DistanceSquared(Place, Owner.Position) > 1e-8f)
            Owner.Position = Place;
    }

    /// <summary>Walks on for one fixed step.</summary>
    internal void WalkOn()
    {
        if (!IsWalking)
        {
            pace = 0f;
            return;
        }
        var wasPushed = Vector3.DistanceSquared(Place, walkedTo) > 1e-6f;
        if (mustFindPath || wasPushed && IsOffItsWay())
            FindPath();

        // A crowd cannot all tread on the same corner.
        while (wasPushed && corners.Count > 2 && Vector3.Distance(Place, corners[1]) < Radius)
            corners.RemoveAt(1);
        Walk(Time.FixedStep);
        walkedTo = Place;
    }

    private void FindPath()
    {
        mustFindPath = false;
        Ground.FindPath(Place, Destination, AreaMask, corners);
    }

    private bool IsOver(NavPatch? ground, out Vector3 nearest)
    {
        nearest = default;
        if (ground is null || !ground.IsIn(AreaMask) || !ground.Bounds.Contains(Place.OnGround()))
            return false;
        nearest = ground.Nearest(Place);
        return MathF.Abs(nearest.Y - Place.Y) < Reach;
    }

    /// <summary>The next corner cannot be reached straight on.</summary>
    private bool IsOffItsWay() => corners.Count > 1 && Ground.MeetsEdge(Place, corners[1], AreaMask);

    private void Walk(float seconds)
    {
        var left = RemainingDistance - StoppingDistance;
        if (left <= 0f)
        {
            pace = 0f;
            return;
        }
        var top = BrakesBeforeGoal ? MathF.Min(Speed, MathF.Sqrt(2f * Acceleration * left)) : Speed;
        pace = MathF.Min(top, pace + Acceleration * seconds);
        TurnTo(corners[1] - Place, AngularSpeed * seconds);
        for (var stride = MathF.Min(pace * seconds, left); stride > 0f && corners.Count > 1;)
        {
            var way = corners[1] - Place;
            var length = way.Length();
            if (length > stride)
            {
                Place += way / length * stride;
                return;
            }
            Place = corners[1];
            stride -= length;
            if (corners.Count == 2)
                return;
            corners.RemoveAt(1);
        }
    }

    private void TurnTo(Vector3 way, float degrees)
    {
        if (way.OnGround() == Vector2.Zero)
            return;
        var wanted = Angles.Look(way with { Y = 0f });
        var angle = Angles.Between(Owner.Rotation, wanted);
        if (angle > 0.1f)
            Owner.Rotation = Quaternion.Slerp(Owner.Rotation, wanted, MathF.Min(1f, degrees / angle));
    }
}
