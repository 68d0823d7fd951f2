namespace Engine;

/// <summary>A load operation on a worker thread. Reading <see cref="Result"/> before it is done blocks.</summary>
public sealed class LoadOperation<T> : IWaitableOperation where T : class
{
    private readonly Task<T?> work;

    internal LoadOperation(Func<T?> load) => work = Task.Run(load);

    public bool IsDone => work.IsCompleted;

    /// <summary>The loaded object; null if there was nothing to load. Blocks until the operation is done.</summary>
    public T? Result => work.GetAwaiter().GetResult();
}
