namespace Engine;

/// <summary>Stands for the task that each tree has under this number.</summary>
internal sealed class BehaviourLeaf(int number) : BehaviourNode
{
    public override BehaviourStatus Run(BehaviourTree tree) => tree.Tasks[number].Run();

    public override void Cancel(BehaviourTree tree) => tree.Tasks[number].Cancel();
}
