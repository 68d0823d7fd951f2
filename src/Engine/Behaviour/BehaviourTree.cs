namespace Engine;

/// <summary>
/// Lets its object act by a plan. An object may have several; each is switched on and off by itself. When a tree has come
/// to its end it begins again at the next tick.
/// </summary>
public sealed class BehaviourTree : Component
{
    private bool isLoaded;

    /// <summary>Shared by all who act by it; set before the tree is switched on for the first time.</summary>
    public BehaviourPlan? Plan
    {
        get;
        set
        {
            (field, isLoaded) = (value, false);
            RunningChildren = new short[value?.Composites ?? 0];
            RunningChildren.AsSpan().Fill(BehaviourComposite.None);
            Tasks = value?.CreateTasks() ?? [];
        }
    }

    /// <summary>Switching off drops the running task. Switched on, the tree begins at its root, at the next tick.</summary>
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

    /// <summary>Switched since it last began at its root.</summary>
    internal bool WasInterrupted { get; private set; }

    internal BehaviourTask[] Tasks { get; private set; } = [];

    /// <summary>For each group of the plan, the child that is running.</summary>
    internal short[] RunningChildren { get; private set; } = [];

    internal void Begin()
    {
        WasInterrupted = false;
        Plan?.Root.Cancel(this);
    }

    internal void Tick()
    {
        try
        {
            if (!isLoaded)
                Load();
            Plan?.Root.Run(this);
        }
        catch (Exception exception)
        {
            Plan?.Root.Cancel(this);
            Log.Failure($"behaviour \"{Plan?.Name}\" of \"{Owner.Name}\"", exception);
        }
    }

    private void Load()
    {
        foreach (var task in Tasks)
            task.Load(this);
        isLoaded = true;
    }
}
