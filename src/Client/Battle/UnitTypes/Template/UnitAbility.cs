namespace GameHost;

/// <summary>
/// A reusable ability with state of its own. Unit types add it in their constructor with <see cref="CombatUnit.AddAbility"/>; it then
/// receives the
/// unit's life cycle calls.
/// </summary>
public abstract class UnitAbility
{
    protected internal CombatUnit Unit { get; internal set; } = null!;

    /// <inheritdoc cref="CombatUnit.OnReset"/>
    protected internal virtual void OnReset() { }

    /// <inheritdoc cref="CombatUnit.OnSetUp"/>
    protected internal virtual void OnSetUp() { }

    /// <inheritdoc cref="CombatUnit.OnStep"/>
    protected internal virtual void OnStep() { }

    /// <inheritdoc cref="CombatUnit.OnClean"/>
    protected internal virtual void OnClean() { }
}
