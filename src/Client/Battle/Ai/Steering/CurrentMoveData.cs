using System.Numerics;
using Engine;

namespace GameHost;

/// <summary>State of a unit's current move. Reset when it stops.</summary>
internal struct CurrentMoveData
{
    private const float SameDirectionAngle = 18f;

    public MoveType Type;

    /// <summary>
    /// Progress, from 0 to 1, of the unit's turn towards its target or towards the heading of a hop. Also used while the unit stands.
    /// </summary>
    public float TargetTurnProgress;

    /// <summary>Rotation to which a walking unit is turning. A new one is chosen only when the turn is complete or cancelled.</summary>
    public Quaternion Heading;

    /// <summary>Progress, from 0 to 1, of the turn to <see cref="Heading"/>. Reset to 0 when the turn is complete or cancelled.</summary>
    public float HeadingTurnProgress;

    /// <summary>Distance from the target within which friends on the path do not matter, because the unit can attack across them.</summary>
    public float AttackReach;

    /// <summary>Seconds since the walking unit last looked for a nearer target.</summary>
    public float SecondsSinceTargetSearch;

    /// <summary>Whether there are rocks nearby that detours must avoid. Null until the unit has checked the ground on this walk.</summary>
    public bool? IsNearRock;

    /// <summary>Whether the unit pushes friends aside. It still sidesteps one ahead that stands still or comes towards it.</summary>
    public bool IsPushingThrough;

    /// <summary>Whether the unit holds its position when other units push it.</summary>
    public bool CannotBePushed;

    /// <summary>
    /// Direction in which the unit walks around a rock. Null if it can walk
    /// straight towards its target. Setting it cancels a turn that leads elsewhere.
    /// </summary>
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
