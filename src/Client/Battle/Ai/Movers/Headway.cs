using System.Numerics;
using Engine;

namespace GameHost;

/// <summary>Tells whether a soldier who is running gets anywhere.</summary>
internal struct Headway
{
    /// <summary>The share of his speed below which he counts as stuck.</summary>
    private const float Least = 0.35f;

    private Vector3 measuredFrom;
    private float measuredFor;

    /// <param name="grace">Seconds that he is given on top, once.</param>
    public void Begin(CUnit unit, float grace = 0f) => (measuredFrom, measuredFor) = (unit.Position, -grace);

    /// <summary>To be asked in every step of his run. It judges once in so many seconds, and then begins again.</summary>
    public bool IsStuck(CUnit unit, float seconds)
    {
        if ((measuredFor += Time.Delta) < seconds)
            return false;
        var covered = Vector3.Distance(unit.Position, measuredFrom);
        Begin(unit);
        return covered <= Least * unit.Attributes.GetSpeed_Update() * seconds;
    }
}
