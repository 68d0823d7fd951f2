using System.Numerics;

namespace Engine;

/// <summary>The part of an agent that the crowd controls in every step.</summary>
public sealed partial class NavAgent
{
    /// <summary>
    /// Maximum distance between an object and the walkable ground, in world units. Within it the agent moves the object onto the ground.
    /// </summary>
    private const float SnapDistance = 2f;

    private int groundVersion = -1;
    private NavRect? rect;
    private bool mustFindPath;
    private float currentSpeed;
    private Vector3 lastPosition;

    /// <summary>
    /// Position of the agent while a fixed step is calculated. At the end of the step <see cref="WritePosition"/> moves the object there.
    /// </summary>
    internal Vector3 Position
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

    private static NavigationSystem Ground => Game.Current.Navigation;

    /// <summary>
    /// Updates the agent's position from the object, which other code may have moved. Returns false if there is no walkable ground near it.
    /// </summary>
    internal bool ReadPosition()
    {
        if (groundVersion != Ground.Version)
        {
            groundVersion = Ground.Version;
            rect = null;
            mustFindPath = true;
        }
        Position = Owner.Position;
        rect ??= Ground.FindRect(Position, SnapDistance, AreaMask, out _);
        return IsOnGround;
    }

    /// <summary>
    /// Moves the agent and its object to a new position or, if that is outside the walkable ground,
    /// to the closest point on it. The object stays where it is if there is no ground nearby.
    /// </summary>
    internal void WritePosition(Vector3 newPosition)
    {
        Position = newPosition;
        if (!IsOnRect(rect, out var nearest) && (rect = Ground.FindRect(Position, SnapDistance, AreaMask, out nearest)) is null)
            return;
        Position = nearest;
        if (Vector3.DistanceSquared(Position, Owner.Position) > 1e-8f)
            Owner.Position = Position;
    }

    /// <summary>
    /// Walks along the path for one fixed step. Before that it searches for a new path if the ground
    /// has changed, or if the agent was pushed to where an edge of the ground blocks its way.
    /// </summary>
    internal void MoveStep()
    {
        if (!IsWalking)
        {
            currentSpeed = 0f;
            return;
        }
        var wasPushed = Vector3.DistanceSquared(Position, lastPosition) > 1e-6f;
        if (mustFindPath || wasPushed && NeedsNewPath())
            FindPath();

        // Skip a corner that is close, if the way to the next one is free: in a crowd not every agent can reach the exact point.
        while (wasPushed && corners.Count > 2 && Vector3.Distance(Position, corners[1]) < 2f * Radius
            && !Ground.HitsEdge(Position, corners[2], AreaMask))
            corners.RemoveAt(1);
        Walk(Time.FixedStep);
        lastPosition = Position;
    }

    private void FindPath()
    {
        mustFindPath = false;
        Ground.FindPath(Position, Destination, AreaMask, corners);
    }

    private bool IsOnRect(NavRect? ground, out Vector3 nearest)
    {
        nearest = default;
        if (ground is null || !ground.MatchesMask(AreaMask) || !ground.Bounds.Contains(Position.ToGround()))
            return false;
        nearest = ground.Nearest(Position);
        return MathF.Abs(nearest.Y - Position.Y) < SnapDistance;
    }

    /// <summary>
    /// Whether the agent must search for a new path, because an edge of the ground blocks the straight line to the next corner of the
    /// current one.
    /// </summary>
    private bool NeedsNewPath() => corners.Count > 1 && Ground.HitsEdge(Position, corners[1], AreaMask);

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
        TurnTo(corners[1] - Position, AngularSpeed * seconds);
        for (var stride = MathF.Min(currentSpeed * seconds, left); stride > 0f && corners.Count > 1;)
        {
            var direction = corners[1] - Position;
            var length = direction.Length();
            if (length > stride)
            {
                Position += direction / length * stride;
                return;
            }
            Position = corners[1];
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
        var wanted = RotationMath.LookRotation(direction with { Y = 0f });
        var angle = RotationMath.AngleBetween(Owner.Rotation, wanted);
        if (angle > 0.1f)
            Owner.Rotation = Quaternion.Slerp(Owner.Rotation, wanted, MathF.Min(1f, degrees / angle));
    }
}
