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

    /// <summary>Whether agents of the same or a higher priority push this one aside.</summary>
    public bool AvoidsOthers { get; set; } = true;

    /// <summary>Decides which of two agents makes way for the other. 0 is the highest priority.</summary>
    public int Priority { get; set; } = 50;

    /// <summary>Navigation areas that the agent may enter, one bit each.</summary>
    public int AreaMask { get; set; } = Navigation.AllAreas;

    /// <summary>Whether the agent stands still. It keeps its path, and continues on it when this is reset.</summary>
    public bool IsStopped { get; set; }

    public bool IsOnGround => rect is not null;

    /// <summary>Stays true after the agent has arrived.</summary>
    public bool HasPath => corners.Count > 0;

    /// <summary>The rest of the path, beginning at the agent's position.</summary>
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
    /// Destination of the current path; the object's position if there is none. Setting it finds the path at once, or as soon as there is
    /// ground near the agent.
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

    /// <summary>The object's position, from which the next fixed step continues.</summary>
    public Vector3 NextPosition
    {
        get => Owner.Position;
        set => Owner.Position = value;
    }

    public void Move(Vector3 offset) => Owner.Position += offset;

    protected internal override void OnEnabled() => Game.Current.Navigation.Crowd.Add(this);

    /// <summary>Clears the path. To teleport the object, disable the agent, move the object and enable the agent again.</summary>
    protected internal override void OnDisabled()
    {
        Game.Current.Navigation.Crowd.Remove(this);
        corners.Clear();
        destination = null;
        rect = null;
    }
}
