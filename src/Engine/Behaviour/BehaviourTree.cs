namespace Engine;

/// <summary>
/// Lets its object act by a plan. An object may have several; each is switched on and off by itself. When a tree has come
/// to its end it begins again at the next tick.
/// </summary>
public sealed class BehaviourTree : Component
{
    private BehaviourNode? root;
    private bool isLoaded;

    /// <summary>Shared by all who act by it; set before the tree is switched on for the first time.</summary>
    public BehaviourPlan? Plan
    {
        get;
        set
        {
            Tasks.Clear();
            (field, root, isLoaded) = (value, value?.MakeFor(this), false);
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
            IsCutShort = true;
            if (value)
                Game.Current.Behaviours.Add(this);
        }
    }

    /// <summary>Switched since it last began at its root.</summary>
    internal bool IsCutShort { get; private set; }

    internal List<BehaviourTask> Tasks { get; } = [];

    internal void Begin()
    {
        IsCutShort = false;
        root?.Drop();
    }

    internal void Tick()
    {
        try
        {
            if (!isLoaded)
                Load();
            root?.Run();
        }
        catch (Exception failure)
        {
            root?.Drop();
            Log.Failure($"behaviour \"{Plan?.Name}\" of \"{Owner.Name}\"", failure);
        }
    }

    private void Load()
    {
        foreach (var task in Tasks)
            task.Load(this);
        isLoaded = true;
    }
}
