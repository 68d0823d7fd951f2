using System.Numerics;

namespace Engine;

/// <summary>
/// Moves its object along the ground to a destination. It also keeps the object on the ground and apart from other agents when other code
/// moves it. The agent becomes active as soon as there is ground near its object.
/// </summary>
public sealed partial class NavAgent : Component
{
    private readonly List<Vector3> corners = [];
    private Vector3? destination;

    /// <summary>Maximum speed in units per second.</summary>
    public float Speed { get; set; } = 3.5f;

    /// <summary>Turning speed in degrees per second.</summary>
    public float AngularSpeed { get; set; } = 120f;

    public float Acceleration { get; set; } = 8f;

    public float StoppingDistance { get; set; }

    /// <summary>Whether the agent slows down before its destination, instead of stopping abruptly.</summary>
    public bool BrakesBeforeGoal { get; set; } = true;

    public float Radius { get; set; } = 0.5f;

    /// <summary>
    /// Whether the agent can be pushed aside, by agents with the same or a
    /// lower <see cref="Priority"/> number. If false, it never makes way.
    /// </summary>
    public bool AvoidsOthers { get; set; } = true;

    /// <summary>Decides which of two agents pushes the other aside: the one with the lower number. With equal numbers both move.</summary>
    public int Priority { get; set; } = 50;

    /// <summary>Navigation areas that the agent may enter, one bit each.</summary>
    public int AreaMask { get; set; } = NavigationSystem.AllAreas;

    /// <summary>Whether the agent pauses on its path. When set to false again, the agent continues on the same path.</summary>
    public bool IsStopped { get; set; }

    public bool IsOnGround => rect is not null;

    /// <summary>Stays true after the agent has arrived.</summary>
    public bool HasPath => corners.Count > 0;

    /// <summary>
    /// Corner points of the remaining path: first the agent's current position, last the destination. Empty if there is no path.
    /// </summary>
    public IReadOnlyList<Vector3> Corners => corners;

    public float RemainingDistance
    {
        get
        {
            var sum = 0f;
            for (var i = 1; i < corners.Count; i++)
                sum += Vector3.Distance(corners[i - 1], corners[i]);
            return sum;
        }
    }

    /// <summary>
    /// Position to which the agent walks, or the object's own position if there is none. Setting it searches for a path at once, or as soon
    /// as there is walkable ground near the agent.
    /// </summary>
    public Vector3 Destination
    {
        get => destination ?? Owner.Position;
        set
        {
            if (value == destination && HasPath && !mustFindPath && groundVersion == Ground.Version)
                return;
            destination = value;
            mustFindPath = true;
            if (ReadPosition())
                FindPath();
        }
    }

    /// <summary>
    /// Position of the object. Setting it moves the object there, and the agent continues from that position in the next fixed step.
    /// </summary>
    public Vector3 NextPosition
    {
        get => Owner.Position;
        set => Owner.Position = value;
    }

    public void Move(Vector3 offset) => Owner.Position += offset;

    protected internal override void OnEnabled() => Game.Current.Navigation.Crowd.Add(this);

    /// <summary>
    /// Clears the path and the destination. To teleport the object, disable the agent, move the object and enable the agent again.
    /// </summary>
    protected internal override void OnDisabled()
    {
        Game.Current.Navigation.Crowd.Remove(this);
        corners.Clear();
        destination = null;
        rect = null;
    }
}
