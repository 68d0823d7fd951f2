namespace GameHost;

/// <summary>
/// A reusable ability with state of its own. Unit types add it in their constructor with <see cref="SoldierBase.AddAbility"/>; it then
/// receives the unit's life cycle calls.
/// </summary>
public abstract class UnitAbility
{
    protected internal SoldierBase Unit { get; internal set; } = null!;

    /// <summary>Clears the combat state of the ability. Called together with <see cref="SoldierBase.OnReset"/>.</summary>
    protected internal virtual void OnReset() { }

    /// <summary>Prepares the ability for a new life of its unit. Called together with <see cref="SoldierBase.OnSetUp"/>.</summary>
    protected internal virtual void OnSetUp() { }

    /// <summary>Runs the rules of the ability. Called together with <see cref="SoldierBase.OnStep"/>.</summary>
    protected internal virtual void OnStep() { }

    /// <summary>
    /// Reverts the bonuses and ends the visual effects of the ability. Called together with <see cref="SoldierBase.OnClean"/>: when the
    /// unit dies and at the end of a wave.
    /// </summary>
    protected internal virtual void OnClean() { }
}
