namespace GameHost;

/// <summary>A step of a <see cref="BattleLoadingStepRunner{TKey}"/> and its conditions.</summary>
/// <param name="Key">Identifies the step in its sequence.</param>
/// <param name="Work">Null for a step that only waits.</param>
internal sealed record BattleLoadingStep<TKey>(TKey Key, Action? Work = null)
{
    /// <summary>Keys of the steps that must have run before this step.</summary>
    public TKey[] Prerequisites { get; init; } = [];

    /// <summary>
    /// Whether the step must wait for background work. That work sets the step's flag in
    /// <see cref="BattleLoadingStepRunner{TKey}.Flags"/> when it is done.
    /// </summary>
    public bool AwaitsFlag { get; init; }

    public Func<bool>? Condition { get; init; }

    /// <summary>
    /// Condition that scripts must fulfil before the step can run. Waiting for it does not time out, because the
    /// scripts may wait for the player.
    /// </summary>
    public Func<bool>? ScriptCondition { get; init; }
}
