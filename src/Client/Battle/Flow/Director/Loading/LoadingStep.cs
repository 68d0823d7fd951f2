namespace GameHost;

/// <summary>A step of a <see cref="LoadingSequence{TKey}"/> and its conditions.</summary>
/// <param name="Key">Identifies the step in its sequence.</param>
/// <param name="Work">Null for a step that only waits.</param>
internal sealed record LoadingStep<TKey>(TKey Key, Action? Work = null)
{
    /// <summary>Steps that must have run before this one.</summary>
    public TKey[] Prerequisites { get; init; } = [];

    /// <summary>Waits until background work sets this step's entry in <see cref="LoadingSequence{TKey}.Flags"/>.</summary>
    public bool AwaitsFlag { get; init; }

    public Func<bool>? Condition { get; init; }

    /// <summary>
    /// Like <see cref="Condition"/>, but controlled by scripts, which may wait for the player. This wait does not time out.
    /// </summary>
    public Func<bool>? ScriptCondition { get; init; }
}
