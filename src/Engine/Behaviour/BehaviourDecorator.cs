namespace Engine;

/// <summary>Changes the answer of its child once that has finished.</summary>
internal sealed class BehaviourDecorator(BehaviourNode child, Func<TreeStatus, TreeStatus> change) : BehaviourNode
{
    public override TreeStatus Run(BehaviourTree tree)
    {
        var status = child.Run(tree);
        return status == TreeStatus.Running ? status : change(status);
    }

    public override void Drop(BehaviourTree tree) => child.Drop(tree);
}
