using System.Runtime.CompilerServices;

namespace Engine;

/// <summary>
/// One small thing that a behaviour tree asks or does. A plan names the class and gives its public members;
/// every tree has an instance of its own.
/// </summary>
public abstract class BehaviourTask
{
    private bool isRunning;

    protected BehaviourTree Tree { get; private set; } = null!;

    protected SceneObject Owner => Tree.Owner;

    internal void Load(BehaviourTree tree)
    {
        Tree = tree;
        OnLoad();
    }

    /// <summary>Runs once, when the tree is begun for the first time; what it binds and clears lasts over all later starts.</summary>
    protected virtual void OnLoad() { }

    /// <summary>Runs each time the tree comes to the task, but not while it stays running.</summary>
    protected virtual void OnStart() { }

    protected abstract BehaviourStatus OnRun();

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    internal BehaviourStatus Run()
    {
        if (!isRunning)
            OnStart();
        var status = OnRun();
        isRunning = status == BehaviourStatus.Running;
        // A task may switch its own tree off or destroy it; running is the answer with which nothing else of the tree is asked.
        return Tree.WasInterrupted || Tree.IsDestroyed ? BehaviourStatus.Running : status;
    }

    internal void Cancel() => isRunning = false;
}
