using System.Numerics;
using Engine;

namespace GameHost;

/// <summary>What a soldier keeps in mind while he moves. When he stops, all of it begins anew.</summary>
internal struct Walk
{
    private const float SameDirectionAngle = 18f;

    public MoveType Move;

    /// <summary>Progress of the turn to the target, or to the heading of a hop. It also counts while he stands.</summary>
    public float TurnToTarget;

    /// <summary>The heading he is turning to. No other is chosen until <see cref="TurnToHeading"/> says that he has it.</summary>
    public Quaternion Heading;

    public float TurnToHeading;

    /// <summary>The last so much of the way to the target need not be free.</summary>
    public float Reach;

    /// <summary>Seconds since he has looked for a nearer target.</summary>
    public float SecondsSinceTargetSearch;

    /// <summary>Whether his detours must keep clear of rock. Null until somebody has looked at the ground on this walk.</summary>
    public bool? IsNearRock;

    /// <summary>He pushes standing friends aside instead of walking around them.</summary>
    public bool IsPushingThrough;

    /// <summary>Nobody pushes him aside.</summary>
    public bool CannotBePushed;

    /// <summary>While it is set he heads this way instead of at his target.</summary>
    public Vector2? DetourHeading
    {
        readonly get;
        set
        {
            field = value;
            // He does not finish a turn that leads elsewhere: beside a rock he would sway to and fro.
            if (value is { } direction && EulerRotation.AngleBetween(Heading, YawMath.ToRotation(direction)) > SameDirectionAngle)
                TurnToHeading = 0f;
        }
    }
}
