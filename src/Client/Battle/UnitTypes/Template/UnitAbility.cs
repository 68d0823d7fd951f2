namespace GameHost;

/// <summary>
/// A reusable ability with state of its own. Unit types add it in their constructor with <see cref="CombatUnit.AddAbility"/>; it then
/// receives the unit's life cycle calls.
/// </summary>
public abstract class UnitAbility
{
    protected internal CombatUnit Unit { get; internal set; } = null!;

    /// <summary>Clears the combat state of the ability. Called together with <see cref="CombatUnit.OnReset"/>.</summary>
    protected internal virtual void OnReset() { }

    /// <summary>Prepares the ability for a new life of its unit. Called together with <see cref="CombatUnit.OnSetUp"/>.</summary>
    protected internal virtual void OnSetUp() { }

    /// <summary>Runs the rules of the ability. Called together with <see cref="CombatUnit.OnStep"/>.</summary>
    protected internal virtual void OnStep() { }

    /// <summary>Reverts the bonuses that the ability has given the unit. Called together with <see cref="CombatUnit.OnClean"/>.</summary>
    protected internal virtual void OnClean() { }
}
