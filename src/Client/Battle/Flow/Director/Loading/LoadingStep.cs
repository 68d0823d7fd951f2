namespace GameHost;

/// <summary>One step of a loading, and what it waits for.</summary>
/// <param name="Key">Its name.</param>
/// <param name="Work">What it does; null for one that only waits.</param>
internal sealed record LoadingStep<TKey>(TKey Key, Action? Work = null)
{
    /// <summary>The steps that must have run.</summary>
    public TKey[] Prerequisites { get; init; } = [];

    /// <summary>It waits for its flag, which some work in the background sets.</summary>
    public bool AwaitsFlag { get; init; }

    public Func<bool>? Condition { get; init; }

    /// <summary>The same, but the scripts decide, who may let the player read or choose first. No time runs out meanwhile.</summary>
    public Func<bool>? ScriptCondition { get; init; }
}
