namespace GameHost;

/// <summary>A loading in steps. One that has to wait does not hold up those behind it, and the last one waits for all others.</summary>
internal sealed class LoadingSequence<TKey> where TKey : notnull
{
    private readonly List<LoadingStep<TKey>> left = [];
    private LoadingStep<TKey>? last;

    /// <summary>The steps that have not run yet, and whether what each waits for in the background is done.</summary>
    public Dictionary<TKey, bool> Flags { get; } = [];

    public bool IsDone => left.Count == 0;

    /// <summary>Something waits for nothing but the scripts.</summary>
    public bool AwaitsScripts => left.Exists(step => IsLoaded(step) && !ScriptsAgree(step));

    public void Add(params LoadingStep<TKey>[] steps)
    {
        left.AddRange(steps);
        last = steps[^1];
        foreach (var step in steps)
            Flags[step.Key] = false;
    }

    /// <summary>What sets a step's flag; it does nothing once the step has run.</summary>
    public Action FlagSetter(TKey key) => () =>
    {
        if (Flags.ContainsKey(key))
            Flags[key] = true;
    };

    /// <summary>Runs the first step that is due; false when all have to wait.</summary>
    public bool RunNext()
    {
        if (left.Find(IsDue) is not { } step)
            return false;
        step.Work?.Invoke();
        left.Remove(step);
        Flags.Remove(step.Key);
        return true;
    }

    public override string ToString() => string.Join(", ", Flags.Keys);

    private static bool ScriptsAgree(LoadingStep<TKey> step) => step.ScriptCondition is null || step.ScriptCondition();

    private bool IsDue(LoadingStep<TKey> step) => IsLoaded(step) && ScriptsAgree(step);

    private bool IsLoaded(LoadingStep<TKey> step) =>
        (step != last || left.Count == 1)
        && !step.Prerequisites.Any(Flags.ContainsKey)
        && (!step.AwaitsFlag || Flags[step.Key])
        && (step.Condition is null || step.Condition());
}
