using System.Numerics;

namespace Engine;

/// <summary>
/// Walks its object over the ground to a destination, and keeps it on the ground and apart from others also while other
/// code moves it. It joins the ground as soon as there is some near its object.
/// </summary>
public sealed partial class NavAgent : Component
{
    private readonly List<Vector3> corners = [];
    private Vector3? destination;

    /// <summary>Units per second.</summary>
    public float Speed { get; set; } = 3.5f;

    /// <summary>Degrees per second.</summary>
    public float AngularSpeed { get; set; } = 120f;

    public float Acceleration { get; set; } = 8f;

    public float StoppingDistance { get; set; }

    /// <summary>Slows down before the destination instead of stopping short.</summary>
    public bool BrakesBeforeGoal { get; set; } = true;

    public float Radius { get; set; } = 0.5f;

    /// <summary>Lets itself be pushed aside by agents that are as important or more.</summary>
    public bool AvoidsOthers { get; set; } = true;

    /// <summary>0 is the most important.</summary>
    public int Priority { get; set; } = 50;

    /// <summary>The areas it may walk, one bit each.</summary>
    public int AreaMask { get; set; } = Navigation.AllAreas;

    /// <summary>Stands still but keeps its way.</summary>
    public bool IsStopped { get; set; }

    public bool IsOnGround => rect is not null;

    /// <summary>It keeps its way after it has arrived.</summary>
    public bool HasPath => corners.Count > 0;

    /// <summary>The way that is left, from where it stands.</summary>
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

    /// <summary>Where it goes. The way is known when this returns, or once there is ground.</summary>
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

    /// <summary>Where the next fixed step takes it up; its object stands there too.</summary>
    public Vector3 NextPosition
    {
        get => Owner.Position;
        set => Owner.Position = value;
    }

    public void Move(Vector3 offset) => Owner.Position += offset;

    protected internal override void OnEnabled() => Game.Current.Navigation.Crowd.Add(this);

    /// <summary>Whoever places the object elsewhere disables the agent, moves the object and enables it again.</summary>
    protected internal override void OnDisabled()
    {
        Game.Current.Navigation.Crowd.Remove(this);
        corners.Clear();
        destination = null;
        rect = null;
    }
}
