namespace Engine;

/// <summary>
/// A build of the navigation mesh in the background. It is done when the new mesh is in use, or when the build has failed or was discarded.
/// </summary>
public sealed class NavMeshBuildTask : IWaitableOperation
{
    private readonly Task<NavMesh> task;

    internal NavMeshBuildTask(Func<NavMesh> build) => task = Task.Run(build);

    public bool IsDone { get; private set; }

    /// <summary>Marks the build as done, so that no coroutine waits for a mesh that will never be used.</summary>
    internal void Discard() => IsDone = true;

    /// <summary>
    /// Returns false while the build is still running, and afterwards true with the new mesh. If the build has failed, its error is logged
    /// and <paramref name="mesh"/> is null: the old mesh then stays in use.
    /// </summary>
    internal bool TryFinish(out NavMesh? mesh)
    {
        mesh = null;
        if (!task.IsCompleted)
            return false;
        IsDone = true;
        if (task.Exception is { } exception)
            Log.Failure("building the navigation mesh", exception.GetBaseException());
        else
            mesh = task.Result;
        return true;
    }
}
