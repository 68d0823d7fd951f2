namespace Engine;

/// <summary>
/// Attaches an object to the code that runs until this is disposed of, such as what has caused it. Coroutines that are started meanwhile
/// keep the object whenever they resume.
/// </summary>
public readonly struct RoutineContext : IDisposable
{
    private readonly object? outer;

    public RoutineContext(object? value) => (outer, Current) = (Current, value);

    /// <summary>The object of the running code, or null.</summary>
    public static object? Current { get; private set; }

    public void Dispose() => Current = outer;
}
