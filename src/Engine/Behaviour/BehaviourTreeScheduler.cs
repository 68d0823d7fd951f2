namespace Engine;

/// <summary>
/// Runs all behaviour trees that are switched on, in the order in which they were switched on.
/// They run only when <see cref="Tick"/> is called.
/// </summary>
public sealed class BehaviourTreeScheduler
{
    private readonly List<BehaviourTree> trees = [];
    private readonly List<BehaviourTree> added = [];
    private bool anyStopped;

    /// <summary>
    /// Runs every tree once. Tasks may switch trees on and off, create and destroy them: a tree that is switched off stops after its
    /// current task, and one that is switched on first runs in the next tick.
    /// </summary>
    public void Tick()
    {
        // A tree that was switched off and on again is still in the list. Remove it before it is added again.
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

    internal void Add(BehaviourTree tree)
    {
        // Without a tick since then, these would keep all soldiers of an earlier battle in memory.
        if (added is [{ IsDestroyed: true }, ..])
            added.RemoveAll(static t => t.IsDestroyed);
        added.Add(tree);
    }

    private void Begin(BehaviourTree tree)
    {
        tree.Begin();
        trees.Add(tree);
    }
}
