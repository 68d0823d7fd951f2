namespace GameHost;

/// <summary>
/// A reusable ability with state of its own. Unit types add it in their constructor with <see cref="UnitTypeBase.AddAbility"/>; it then
/// receives the unit's life cycle calls.
/// </summary>
public abstract class UnitAbility
{
    protected internal UnitTypeBase Unit { get; internal set; } = null!;

    /// <summary>Clears the combat state of the ability. Called together with <see cref="UnitTypeBase.OnReset"/>.</summary>
    protected internal virtual void OnReset() { }

    /// <summary>Prepares the ability for a new life of its unit. Called together with <see cref="UnitTypeBase.OnSetUp"/>.</summary>
    protected internal virtual void OnSetUp() { }

    /// <summary>Runs the rules of the ability. Called together with <see cref="UnitTypeBase.OnStep"/>.</summary>
    protected internal virtual void OnStep() { }

    /// <summary>Reverts the bonuses that the ability has given the unit. Called together with <see cref="UnitTypeBase.OnClean"/>.</summary>
    protected internal virtual void OnClean() { }
}
