namespace Engine;

/// <summary>Runs the task with this index in <see cref="BehaviourTree.Tasks"/>.</summary>
internal sealed class BehaviourLeaf(int number) : BehaviourNode
{
    public override BehaviourStatus Run(BehaviourTree tree) => tree.Tasks[number].Run();

    public override void Cancel(BehaviourTree tree) => tree.Tasks[number].Cancel();
}
