namespace GameHost;

/// <summary>
/// An ability with a state of its own that several kinds share. A kind takes it in its constructor, with
/// <see cref="UnitType.Has"/>; from then on it goes through every life of the soldier with him.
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
