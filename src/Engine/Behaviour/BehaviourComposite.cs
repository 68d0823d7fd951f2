namespace Engine;

/// <summary>
/// Runs its children in order as long as they return <paramref name="continueStatus"/>. Any other status ends the run and is returned.
/// </summary>
/// <param name="index">Index in <see cref="BehaviourTree.RunningChildren"/>.</param>
/// <param name="children">Child nodes, in the order in which they run.</param>
/// <param name="continueStatus">Success for a sequence, failure for a selector.</param>
/// <param name="resumesRunningChild">Resumes at the running child instead of running those before it again.</param>
internal sealed class BehaviourComposite(int index, BehaviourNode[] children, BehaviourStatus continueStatus, bool resumesRunningChild)
    : BehaviourNode
{
    public const short None = -1;

    public override BehaviourStatus Run(BehaviourTree tree)
    {
        ref var running = ref tree.RunningChildren[index];
        for (var i = resumesRunningChild && running != None ? running : 0; i < children.Length; i++)
        {
            var status = children[i].Run(tree);
            if (status == continueStatus)
                continue;
            if (running > i)
                children[running].Cancel(tree);
            running = status == BehaviourStatus.Running ? (short)i : None;
            return status;
        }
        running = None;
        return continueStatus;
    }

    public override void Cancel(BehaviourTree tree)
    {
        ref var running = ref tree.RunningChildren[index];
        if (running != None)
            children[running].Cancel(tree);
        running = None;
    }
}
