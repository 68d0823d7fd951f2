namespace Engine;

/// <summary>
/// All behaviour trees that are switched on. They act only when they are told to, in the order in which they were switched on.
/// </summary>
public sealed class BehaviourScheduler
{
    private readonly List<BehaviourTree> trees = [];
    private readonly List<BehaviourTree> added = [];
    private bool anyStopped;

    /// <summary>
    /// Lets every tree act once. Tasks may switch trees on and off, add and destroy them: a tree that is switched off stops after
    /// its current task, one that is switched on has its turn in the next tick.
    /// </summary>
    public void Tick()
    {
        // One that is to begin anew may still be listed from before.
        if (anyStopped || added.Count > 0)
            trees.RemoveAll(static t => t.WasInterrupted || t.IsDestroyed);
        anyStopped = false;
        foreach (var tree in added)
            if (tree is { IsOn: true, WasInterrupted: true })
                Begin(tree);
        added.Clear();
        foreach (var tree in trees)
        {
            if (tree.WasInterrupted || tree.IsDestroyed)
                anyStopped = true;
            else if (tree.IsRunning)
                tree.Tick();
        }
    }

    public void DisableAll()
    {
        foreach (var tree in trees.Concat(added))
            tree.IsOn = false;
    }

    internal void Add(BehaviourTree tree) => added.Add(tree);

    private void Begin(BehaviourTree tree)
    {
        tree.Begin();
        trees.Add(tree);
    }
}
