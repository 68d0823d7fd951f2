namespace GameHost;

/// <summary>
/// Runs loading steps one at a time. A step that must wait does not block later steps, but the last step runs only after all others.
/// </summary>
internal sealed class BattleLoadingStepRunner<TKey> where TKey : notnull
{
    private readonly List<BattleLoadingStep<TKey>> remaining = [];
    private BattleLoadingStep<TKey>? finalStep;

    /// <summary>
    /// All steps that have not run yet, by key. The value is the step's flag: true once the background work for the step is done.
    /// </summary>
    public Dictionary<TKey, bool> Flags { get; } = [];

    public bool IsDone => remaining.Count == 0;

    /// <summary>
    /// Whether at least one step waits only for scripts, to fulfil its <see cref="BattleLoadingStep{TKey}.ScriptCondition"/>.
    /// </summary>
    public bool AwaitsScripts => remaining.Exists(step => HasPrerequisites(step) && !MeetsScriptCondition(step));

    public void Add(params BattleLoadingStep<TKey>[] steps)
    {
        remaining.AddRange(steps);
        finalStep = steps[^1];
        foreach (var step in steps)
            Flags[step.Key] = false;
    }

    /// <summary>
    /// Returns a callback that sets the flag of the step with this key. The callback has no effect once the step has run.
    /// </summary>
    public Action FlagSetter(TKey key) => () =>
    {
        if (Flags.ContainsKey(key))
            Flags[key] = true;
    };

    /// <summary>Runs the first step whose conditions are met. Returns false if there is none.</summary>
    public bool RunNext()
    {
        if (remaining.Find(CanRun) is not { } step)
            return false;
        step.Work?.Invoke();
        remaining.Remove(step);
        Flags.Remove(step.Key);
        return true;
    }

    public override string ToString() => string.Join(", ", Flags.Keys);

    private static bool MeetsScriptCondition(BattleLoadingStep<TKey> step) => step.ScriptCondition is null || step.ScriptCondition();

    private bool CanRun(BattleLoadingStep<TKey> step) => HasPrerequisites(step) && MeetsScriptCondition(step);

    private bool HasPrerequisites(BattleLoadingStep<TKey> step) =>
        (step != finalStep || remaining.Count == 1)
        && !step.Prerequisites.Any(Flags.ContainsKey)
        && (!step.AwaitsFlag || Flags[step.Key])
        && (step.Condition is null || step.Condition());
}
