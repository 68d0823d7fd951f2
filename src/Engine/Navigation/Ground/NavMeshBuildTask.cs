namespace Engine;

/// <summary>A build of the walkable ground in the background. It is done when soldiers can walk on the new ground.</summary>
public sealed class NavMeshBuildTask : IOperation
{
    private readonly Task<NavMesh> task;

    internal NavMeshBuildTask(Func<NavMesh> build) => task = Task.Run(build);

    public bool IsDone { get; private set; }

    /// <summary>Gives the ground once it is built. A failed build is logged and leaves the old one.</summary>
    internal bool TryFinish(out NavMesh? mesh)
    {
        mesh = null;
        if (!task.IsCompleted)
            return false;
        IsDone = true;
        if (task.Exception is { } exception)
            Log.Failure("Building the walkable ground", exception.GetBaseException());
        else
            mesh = task.Result;
        return true;
    }
}
