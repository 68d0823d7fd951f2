namespace Engine;

/// <summary>Changes the answer of its child once that has finished.</summary>
internal sealed class BehaviourDecorator(BehaviourNode child, Func<TreeStatus, TreeStatus> change) : BehaviourNode
{
    internal override TreeStatus Run()
    {
        var status = child.Run();
        return status == TreeStatus.Running ? status : change(status);
    }

    internal override void Drop() => child.Drop();
}
