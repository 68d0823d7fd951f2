namespace Engine;

/// <summary>
/// Controls its object by a behaviour tree. An object may have several, each switched on and off separately. A tree that has finished
/// starts again in the next tick.
/// </summary>
public sealed class BehaviourTree : Component
{
    private bool isLoaded;

    /// <summary>
    /// The nodes of the tree, read from a file that many trees can share. Set it before the tree is switched on for the first time.
    /// </summary>
    public BehaviourTreeAsset? Asset
    {
        get;
        set
        {
            (field, isLoaded) = (value, false);
            RunningChildren = new short[value?.CompositeCount ?? 0];
            RunningChildren.AsSpan().Fill(BehaviourComposite.None);
            Tasks = value?.CreateTasks() ?? [];
        }
    }

    /// <summary>
    /// Whether the tree is switched on and runs in every tick. Switching it off cancels the running task. When switched on again, it starts
    /// at its root in the next tick.
    /// </summary>
    public bool IsOn
    {
        get;
        set
        {
            if (field == value)
                return;
            field = value;
            WasInterrupted = true;
            if (value)
                Game.Current.Behaviours.Add(this);
        }
    }

    /// <summary>
    /// Whether the tree was switched on or off since it last started at its root. If so, the current tick of the tree ends after the
    /// running task.
    /// </summary>
    internal bool WasInterrupted { get; private set; }

    internal BehaviourTask[] Tasks { get; private set; } = [];

    /// <summary>For each composite node of the tree, the index of the child that is currently running, or −1.</summary>
    internal short[] RunningChildren { get; private set; } = [];

    internal void Begin()
    {
        WasInterrupted = false;
        Asset?.Root.Cancel(this);
    }

    internal void Tick()
    {
        try
        {
            if (!isLoaded)
                Load();
            Asset?.Root.Run(this);
        }
        catch (Exception exception)
        {
            Asset?.Root.Cancel(this);
            Log.Failure($"behaviour \"{Asset?.Name}\" of \"{Owner.Name}\"", exception);
        }
    }

    private void Load()
    {
        foreach (var task in Tasks)
            task.Load(this);
        isLoaded = true;
    }
}
