using System.Runtime.CompilerServices;

namespace Engine;

/// <summary>
/// A leaf of a behaviour tree: a single condition or action. The tree's file gives its class name and values for its public members. Every
/// tree has its own instance.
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

    /// <summary>
    /// Initializes the task. Runs once, before the first tick of the tree, and not again when the tree is switched off and on.
    /// </summary>
    protected virtual void OnLoad() { }

    /// <summary>
    /// Runs when the tree enters the task, directly before <see cref="OnRun"/>. It does not run again in the following ticks while the task
    /// is still running.
    /// </summary>
    protected virtual void OnStart() { }

    protected abstract BehaviourStatus OnRun();

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    internal BehaviourStatus Run()
    {
        if (!isRunning)
            OnStart();
        var status = OnRun();
        isRunning = status == BehaviourStatus.Running;
        // A task may switch off or destroy its own tree. Returning Running then keeps the tree from running any further node.
        return Tree.WasInterrupted || Tree.IsDestroyed ? BehaviourStatus.Running : status;
    }

    internal void Cancel() => isRunning = false;
}
