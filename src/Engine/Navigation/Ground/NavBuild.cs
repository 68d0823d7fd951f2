namespace Engine;

/// <summary>A build of the walkable ground in the background. It is done when soldiers can walk on the new ground.</summary>
public sealed class NavBuild : IOperation
{
    private readonly Task<NavLand> task;

    internal NavBuild(Func<NavLand> build) => task = Task.Run(build);

    public bool IsDone { get; private set; }

    /// <summary>Gives the ground once it is built. A failed build is logged and leaves the old one.</summary>
    internal bool TryFinish(out NavLand? land)
    {
        land = null;
        if (!task.IsCompleted)
            return false;
        IsDone = true;
        if (task.Exception is { } failure)
            Log.Failure("Building the walkable ground", failure.GetBaseException());
        else
            land = task.Result;
        return true;
    }
}
