namespace Engine;

/// <summary>A node of a plan. It has no state of its own, as all trees with the plan share it; each tree stores its own progress.</summary>
internal abstract class BehaviourNode
{
    public abstract BehaviourStatus Run(BehaviourTree tree);

    /// <summary>Resets the running state of the node's subtree because the tree has left it.</summary>
    public abstract void Cancel(BehaviourTree tree);
}
