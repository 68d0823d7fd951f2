using System.Numerics;

namespace GameHost;

/// <summary>The state of one flight, kept together so that the carrier's next flight starts without it.</summary>
internal struct ProjectileFlightState
{
    public ProjectileFlightKind Kind;
    public BattlefieldLogic Battlefield;
    public bool IsPaused, IsSkipped;

    // The soldier that has launched the projectile. Not set if a commander or a trap has launched it.
    public UnitRef Sender;
    public CHero? Hero;
    public CAmbush? Trap;
    public int Camp;

    /// <summary>The follow-ups that have led to the launch.</summary>
    public FollowUpChain? Cause;

    public ProjectilePayload Payload;
    public UnitRef Target;
    public Vector3 Start, Goal;
    public float Speed;

    /// <summary>Seconds since the launch of the projectile or, for a shot that has arrived, since its arrival.</summary>
    public float Time;

    /// <summary>The value of <see cref="Time"/> at which the projectile is removed.</summary>
    public float LifeTime;

    // Only for shots: degrees by which the shot rises at the start, and length of its whole path.
    public float Angle, FullDistance;
    public bool Follows, HasArrived;
    public int JumpsLeft;

    // For finding the soldiers that it touches or jumps to.
    public float Radius;
    public int Rect, SearchedCamp;
    public float TouchInterval, SinceTouch, SinceGrowth;
    public bool IsReturning;
    public float Hover;
}
