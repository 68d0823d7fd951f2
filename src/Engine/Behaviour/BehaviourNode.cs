namespace Engine;

/// <summary>A part of a plan. All trees of the plan share it; how far one of them has come is kept in that tree.</summary>
internal abstract class BehaviourNode
{
    public abstract BehaviourStatus Run(BehaviourTree tree);

    /// <summary>Forgets that it was running, because the tree has gone another way.</summary>
    public abstract void Cancel(BehaviourTree tree);
}
