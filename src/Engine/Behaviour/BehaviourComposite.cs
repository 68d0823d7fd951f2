namespace Engine;

/// <summary>
/// Asks its children in order, as long as they answer with <paramref name="goesOnWith"/>; the first other answer is its own.
/// </summary>
/// <param name="number">Its place in <see cref="BehaviourTree.RunningChildren"/>.</param>
/// <param name="children">What it asks.</param>
/// <param name="goesOnWith">Success for a sequence, failure for a choice.</param>
/// <param name="remembers">Goes on at the running child instead of asking those before it again.</param>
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
