namespace Engine;

/// <summary>
/// A node of a behaviour tree. It has no state of its own, as many trees can share it:
/// each <see cref="BehaviourTree"/> stores its own progress.
/// </summary>
internal abstract class BehaviourNode
{
    public abstract BehaviourStatus Run(BehaviourTree tree);

    /// <summary>
    /// Marks the node and its subtree as not running. Called when the tree leaves the node before it has finished, so that it later starts
    /// from the beginning.
    /// </summary>
    public abstract void Cancel(BehaviourTree tree);
}
