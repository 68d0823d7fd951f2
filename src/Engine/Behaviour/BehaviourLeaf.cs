namespace Engine;

/// <summary>Stands for the task that each tree has under this number.</summary>
internal sealed class BehaviourLeaf(int number) : BehaviourNode
{
    public override TreeStatus Run(BehaviourTree tree) => tree.Tasks[number].Run();

    public override void Drop(BehaviourTree tree) => tree.Tasks[number].Drop();
}
