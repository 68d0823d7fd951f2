namespace Engine;

/// <summary>Result of running a task or another node of a behaviour tree.</summary>
public enum BehaviourStatus
{
    Failure,
    Success,

    /// <summary>Not finished; continues in the next tick.</summary>
    Running,
}
