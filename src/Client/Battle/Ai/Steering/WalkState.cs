using System.Numerics;
using Engine;

namespace GameHost;

/// <summary>State of a unit's current move. Reset when it stops.</summary>
internal struct WalkState
{
    private const float SameDirectionAngle = 18f;

    public MoveType Move;

    /// <summary>
    /// Progress of the unit's turn to its target, or to the heading of a hop; see <see cref="UnitTurnEasing.Step"/>. Also used while the
    /// unit
    /// stands.
    /// </summary>
    public float TargetTurnProgress;

    /// <summary>Heading that the unit is turning to. A new heading is chosen only when <see cref="HeadingTurnProgress"/> is back at 0.</summary>
    public Quaternion Heading;

    /// <summary>Progress of the turn to <see cref="Heading"/>; 0 when it is complete.</summary>
    public float HeadingTurnProgress;

    /// <summary>Length at the end of the path to the target that may be blocked, since the unit's attack reaches across it.</summary>
    public float AttackReach;

    /// <summary>Seconds since the last search for a nearer target.</summary>
    public float SecondsSinceTargetSearch;

    /// <summary>Whether detours must avoid rocks. Null until the ground has been checked on this walk.</summary>
    public bool? IsNearRock;

    /// <summary>Whether the unit pushes standing friends aside instead of walking around them.</summary>
    public bool IsPushingThrough;

    /// <summary>Whether other units cannot push this one aside.</summary>
    public bool CannotBePushed;

    /// <summary>Direction that the unit follows instead of heading for its target; null for none.</summary>
    public Vector2? DetourHeading
    {
        readonly get;
        set
        {
            field = value;
            // Cancel a turn that leads elsewhere: next to a rock the unit would sway to and fro.
            if (value is { } direction && RotationMath.AngleBetween(Heading, YawMath.ToRotation(direction)) > SameDirectionAngle)
                HeadingTurnProgress = 0f;
        }
    }
}
