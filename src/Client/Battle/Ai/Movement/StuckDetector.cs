using System.Numerics;
using Engine;

namespace GameHost;

/// <summary>Tells whether a soldier who is running gets anywhere.</summary>
internal struct StuckDetector
{
    /// <summary>The share of his speed below which he counts as stuck.</summary>
    private const float MinProgress = 0.35f;

    private Vector3 position;
    private float stuckSeconds;

    public void Begin(CUnit unit) => (position, stuckSeconds) = (unit.Position, 0f);

    /// <summary>To be asked in every step of his run: has he come nowhere for so many seconds? If so it begins again.</summary>
    /// <param name="minProgress">The share of his way that must lead him off.</param>
    public bool IsStuck(CUnit unit, float seconds, float minProgress = MinProgress)
    {
        stuckSeconds += Time.Delta;
        var isStuck = stuckSeconds >= seconds;
        if (isStuck || Vector3.Distance(unit.Position, position) > minProgress * unit.Attributes.GetSpeed_Update() * seconds)
            Begin(unit);
        return isStuck;
    }
}
