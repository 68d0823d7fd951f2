namespace Engine;

/// <summary>Loading that goes on in the background. Reading the result early waits for it.</summary>
public sealed class LoadOperation<T> : IOperation where T : class
{
    private readonly Task<T?> work;

    internal LoadOperation(Func<T?> load) => work = Task.Run(load);

    public bool IsDone => work.IsCompleted;

    /// <summary>Null when there was nothing to load.</summary>
    public T? Result => work.GetAwaiter().GetResult();
}
