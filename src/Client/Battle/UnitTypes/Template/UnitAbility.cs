namespace GameHost;

/// <summary>
/// A reusable ability with state of its own. Unit types add it in their constructor with <see cref="UnitType.Has"/>; it then receives the
/// unit's life cycle calls.
/// </summary>
/// </summary>
public abstract class UnitAbility
{
    protected internal UnitType Unit { get; internal set; } = null!;

    /// <inheritdoc cref="UnitType.OnReset"/>
    protected internal virtual void OnReset() { }

    /// <inheritdoc cref="UnitType.OnSetUp"/>
    protected internal virtual void OnSetUp() { }

    /// <inheritdoc cref="UnitType.OnStep"/>
    protected internal virtual void OnStep() { }

    /// <inheritdoc cref="UnitType.OnClean"/>
    protected internal virtual void OnClean() { }
}
