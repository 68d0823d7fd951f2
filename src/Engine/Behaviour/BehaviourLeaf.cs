namespace Engine;

/// <summary>Runs the task with this index in <see cref="BehaviourTree.Tasks"/>.</summary>
internal sealed class BehaviourLeaf(int taskIndex) : BehaviourNode
{
    public override BehaviourStatus Run(BehaviourTree tree) => tree.Tasks[taskIndex].Run();

    public override void Cancel(BehaviourTree tree) => tree.Tasks[taskIndex].Cancel();
}
