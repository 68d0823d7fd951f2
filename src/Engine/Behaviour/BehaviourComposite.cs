namespace Engine;

/// <summary>
/// Asks its children in order, as long as they answer with <paramref name="goesOnWith"/>; the first other answer is its own.
/// </summary>
/// <param name="children">What it asks.</param>
/// <param name="goesOnWith">Success for a sequence, failure for a choice.</param>
/// <param name="remembers">Goes on at the running child instead of asking those before it again.</param>
internal sealed class BehaviourComposite(BehaviourNode[] children, TreeStatus goesOnWith, bool remembers) : BehaviourNode
{
    private int running = -1;

    internal override TreeStatus Run()
    {
        for (var i = remembers ? Math.Max(running, 0) : 0; i < children.Length; i++)
        {
            var status = children[i].Run();
            if (status == goesOnWith)
                continue;
            if (running > i)
                children[running].Drop();
            running = status == TreeStatus.Running ? i : -1;
            return status;
        }
        running = -1;
        return goesOnWith;
    }

    internal override void Drop()
    {
        if (running >= 0)
            children[running].Drop();
        running = -1;
    }
}
