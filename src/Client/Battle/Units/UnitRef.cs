using Engine;

namespace GameHost;

/// <summary>
/// A reference to a soldier that can be kept over time. Figures are pooled: when that of the soldier is reused,
/// <see cref="Unit"/> becomes null.
/// </summary>
public readonly struct UnitRef(CUnit? unit)
{
    public uint Uid { get; } = unit?.uID ?? 0;

    /// <summary>The soldier that is referred to, dead or alive; null when its figure was destroyed or reused for another soldier.</summary>
    public CUnit? Unit => unit.Exists() && unit.uID == Uid ? unit : null;

    public static implicit operator UnitRef(CUnit? unit) => new(unit);
}
