using System.Numerics;
using Engine;

namespace GameHost;

/// <summary>Tells whether a soldier who is running gets anywhere.</summary>
internal struct Headway
{
    /// <summary>The share of his speed below which he counts as stuck.</summary>
    private const float Least = 0.35f;

    private Vector3 place;
    private float stayed;

    public void Begin(CUnit unit) => (place, stayed) = (unit.Position, 0f);

    /// <summary>To be asked in every step of his run: has he come nowhere for so many seconds? If so it begins again.</summary>
    /// <param name="least">The share of his way that must lead him off.</param>
    public bool IsStuck(CUnit unit, float seconds, float least = Least)
    {
        stayed += Time.Delta;
        var isStuck = stayed >= seconds;
        if (isStuck || Vector3.Distance(unit.Position, place) > least * unit.Attributes.GetSpeed_Update() * seconds)
            Begin(unit);
        return isStuck;
    }
}
