namespace Engine;

/// <summary>Changes the status that its child returns when finished.</summary>
internal sealed class BehaviourDecorator(BehaviourNode child, Func<BehaviourStatus, BehaviourStatus> change) : BehaviourNode
{
    public override BehaviourStatus Run(BehaviourTree tree)
    {
        var status = child.Run(tree);
        return status == BehaviourStatus.Running ? status : change(status);
    }

    public override void Cancel(BehaviourTree tree) => child.Cancel(tree);
}
