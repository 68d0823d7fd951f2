using Engine;

namespace GameHost;

/// <summary>A soldier who is kept over time. Figures are pooled: once his has begun another life, the reference is empty.</summary>
public readonly struct UnitRef(CUnit? unit)
{
    public uint Uid { get; } = unit?.uID ?? 0;

    /// <summary>The soldier, alive or dead; none when he is gone.</summary>
    public CUnit? Unit => unit.Exists() && unit.uID == Uid ? unit : null;

    public static implicit operator UnitRef(CUnit? unit) => new(unit);
}
