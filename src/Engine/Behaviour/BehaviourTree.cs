namespace Engine;

/// <summary>
/// Lets its object act by a plan. An object may have several; each is switched on and off by itself. When a tree has come
/// to its end it begins again at the next tick.
/// </summary>
public sealed class BehaviourTree : Component
{
    private BehaviourNode? root;

    /// <summary>Shared by all who act by it; set before the tree is switched on for the first time.</summary>
    public BehaviourPlan? Plan { get; set; }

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

    internal void Begin()
    {
        IsCutShort = false;
        root?.Drop();
    }

    internal void Tick()
    {
        try
        {
            root ??= Plan?.MakeFor(this);
            root?.Run();
        }
        catch (Exception failure)
        {
            root?.Drop();
            Log.Failure($"behaviour \"{Plan?.Name}\" of \"{Owner.Name}\"", failure);
        }
    }
}
