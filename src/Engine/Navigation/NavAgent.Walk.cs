using System.Numerics;

namespace Engine;

/// <summary>What the crowd asks of an agent in every step.</summary>
public sealed partial class NavAgent
{
    /// <summary>How far an object may be off the ground and still be put on it.</summary>
    private const float SnapDistance = 2f;

    private int groundVersion = -1;
    private NavRect? rect;
    private bool mustFindPath;
    private float currentSpeed;
    private Vector3 lastPosition;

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
    internal bool ReadPosition()
    {
        if (groundVersion != Ground.Version)
            (groundVersion, rect, mustFindPath) = (Ground.Version, null, true);
        Place = Owner.Position;
        rect ??= Ground.FindPatch(Place, SnapDistance, AreaMask, out _);
        return IsOnGround;
    }

    /// <summary>Puts the object where it has come to, or as near as the ground allows.</summary>
    internal void WritePosition(Vector3 pushedTo)
    {
        Place = pushedTo;
        if (!IsOnRect(rect, out var nearest) && (rect = Ground.FindPatch(Place, SnapDistance, AreaMask, out nearest)) is null)
            return;
        Place = nearest;
        if (Vector3.DistanceSquared(Place, Owner.Position) > 1e-8f)
            Owner.Position = Place;
    }

    /// <summary>Walks on for one fixed step.</summary>
    internal void MoveStep()
    {
        if (!IsWalking)
        {
            currentSpeed = 0f;
            return;
        }
        var wasPushed = Vector3.DistanceSquared(Place, lastPosition) > 1e-6f;
        if (mustFindPath || wasPushed && NeedsNewPath())
            FindPath();

        // A crowd cannot all tread on the same corner.
        while (wasPushed && corners.Count > 2 && Vector3.Distance(Place, corners[1]) < Radius)
            corners.RemoveAt(1);
        Walk(Time.FixedStep);
        lastPosition = Place;
    }

    private void FindPath()
    {
        mustFindPath = false;
        Ground.FindPath(Place, Destination, AreaMask, corners);
    }

    private bool IsOnRect(NavRect? ground, out Vector3 nearest)
    {
        nearest = default;
        if (ground is null || !ground.MatchesMask(AreaMask) || !ground.Bounds.Contains(Place.ToGround()))
            return false;
        nearest = ground.Nearest(Place);
        return MathF.Abs(nearest.Y - Place.Y) < SnapDistance;
    }

    /// <summary>The next corner cannot be reached straight on.</summary>
    private bool NeedsNewPath() => corners.Count > 1 && Ground.HitsEdge(Place, corners[1], AreaMask);

    private void Walk(float seconds)
    {
        var left = RemainingDistance - StoppingDistance;
        if (left <= 0f)
        {
            currentSpeed = 0f;
            return;
        }
        var top = BrakesBeforeGoal ? MathF.Min(Speed, MathF.Sqrt(2f * Acceleration * left)) : Speed;
        currentSpeed = MathF.Min(top, currentSpeed + Acceleration * seconds);
        TurnTo(corners[1] - Place, AngularSpeed * seconds);
        for (var stride = MathF.Min(currentSpeed * seconds, left); stride > 0f && corners.Count > 1;)
        {
            var direction = corners[1] - Place;
            var length = direction.Length();
            if (length > stride)
            {
                Place += direction / length * stride;
                return;
            }
            Place = corners[1];
            stride -= length;
            if (corners.Count == 2)
                return;
            corners.RemoveAt(1);
        }
    }

    private void TurnTo(Vector3 direction, float degrees)
    {
        if (direction.ToGround() == Vector2.Zero)
            return;
        var wanted = EulerRotation.LookRotation(direction with { Y = 0f });
        var angle = EulerRotation.AngleBetween(Owner.Rotation, wanted);
        if (angle > 0.1f)
            Owner.Rotation = Quaternion.Slerp(Owner.Rotation, wanted, MathF.Min(1f, degrees / angle));
    }
}
