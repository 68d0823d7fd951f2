namespace Engine;

/// <summary>
/// Runs its children in order as long as they return <paramref name="goesOnWith"/>. Any other status ends the run and is returned.
/// </summary>
/// <param name="number">Index in <see cref="BehaviourTree.RunningChildren"/>.</param>
/// <param name="children">Child nodes, in the order in which they run.</param>
/// <param name="goesOnWith">Success for a sequence, failure for a selector.</param>
/// <param name="remembers">Resumes at the running child instead of running those before it again.</param>
internal sealed class BehaviourComposite(int number, BehaviourNode[] children, BehaviourStatus goesOnWith, bool remembers) : BehaviourNode
{
    public const short None = -1;

    public override BehaviourStatus Run(BehaviourTree tree)
    {
        ref var running = ref tree.RunningChildren[number];
        for (var i = remembers && running != None ? running : 0; i < children.Length; i++)
        {
            var status = children[i].Run(tree);
            if (status == goesOnWith)
                continue;
            if (running > i)
                children[running].Cancel(tree);
            running = status == BehaviourStatus.Running ? (short)i : None;
            return status;
        }
        running = None;
        return goesOnWith;
    }

    public override void Cancel(BehaviourTree tree)
    {
        ref var running = ref tree.RunningChildren[number];
        if (running != None)
            children[running].Cancel(tree);
        running = None;
    }
}
