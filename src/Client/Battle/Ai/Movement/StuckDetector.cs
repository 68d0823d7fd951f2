using System.Numerics;
using Engine;

namespace GameHost;

/// <summary>Detects that a running unit makes no progress.</summary>
internal struct StuckDetector
{
    /// <summary>Progress below which a unit is stuck, as a fraction of the distance that it covers at full speed.</summary>
    private const float MinProgress = 0.35f;

    private Vector3 position;
    private float stuckSeconds;

    /// <summary>Starts to measure the unit's progress from its current position.</summary>
    public void Begin(CUnit unit) => (position, stuckSeconds) = (unit.Position, 0f);

    /// <summary>
    /// Whether the unit has made no progress for the given time, which restarts the measurement. Call it in every step of a run.
    /// </summary>
    /// <param name="minProgress">Minimum progress, as a fraction of the distance that the unit covers at full speed.</param>
    public bool IsStuck(CUnit unit, float seconds, float minProgress = MinProgress)
    {
        stuckSeconds += Time.Delta;
        var isStuck = stuckSeconds >= seconds;
        if (isStuck || Vector3.Distance(unit.Position, position) > minProgress * unit.Attributes.GetSpeed_Update() * seconds)
            Begin(unit);
        return isStuck;
    }
}
