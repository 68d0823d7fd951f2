using System.Numerics;
using Engine;

namespace GameHost;

/// <summary>Detects that a running unit makes no progress.</summary>
internal struct StuckDetector
{
    /// <summary>A unit is stuck if it covers less than this fraction of the distance that it would cover at full speed.</summary>
    private const float MinProgress = 0.35f;

    private Vector3 position;
    private float stuckSeconds;

    /// <summary>Starts a new measurement of the unit's progress, from its current position.</summary>
    public void Begin(CUnit unit) => (position, stuckSeconds) = (unit.Position, 0f);

    /// <summary>
    /// Whether the unit has made too little progress for this number of seconds: less than the fraction <paramref name="minProgress"/> of
    /// the distance at full speed. If so, also starts a new measurement. Call it in every step in which the unit moves.
    /// </summary>
    public bool IsStuck(CUnit unit, float seconds, float minProgress = MinProgress)
    {
        stuckSeconds += Time.Delta;
        var isStuck = stuckSeconds >= seconds;
        if (isStuck || Vector3.Distance(unit.Position, position) > minProgress * unit.Attributes.GetSpeed_Update() * seconds)
            Begin(unit);
        return isStuck;
    }
}
