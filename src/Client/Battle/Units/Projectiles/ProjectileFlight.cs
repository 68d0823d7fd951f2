using System.Numerics;

namespace GameHost;

/// <summary>All that belongs to one flight of a carrier, so that the next has nothing of it.</summary>
internal struct ProjectileFlight
{
    public ProjectileFlightKind Kind;
    public BattlefieldLogic Battlefield;
    public bool IsPaused, IsSkipped;

    // Who sent it: one of the three.
    public UnitRef Sender;
    public CHero? Hero;
    public CAmbush? Trap;
    public int Camp;

    public ProjectilePayload Payload;
    public UnitRef Target;
    public Vector3 Start, Goal;
    public float Speed;

    /// <summary>For a flyer since it set out, for a shot since it arrived.</summary>
    public float Time;

    /// <summary>When <see cref="Time"/> is over.</summary>
    public float LifeTime;

    // Of a shot.
    public float Angle, FullDistance;
    public bool Follows, HasArrived;
    public int JumpsLeft;

    // Whom it touches or jumps to.
    public float Radius;
    public int Rect, SearchedCamp;
    public float TouchInterval, SinceTouch, SinceGrowth;
    public bool IsReturning;
    public float Hover;
}
