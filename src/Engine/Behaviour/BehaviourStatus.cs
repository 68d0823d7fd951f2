namespace Engine;

/// <summary>What a task, and with it a part of a behaviour tree, has come to.</summary>
public enum BehaviourStatus
{
    Failure,
    Success,

    /// <summary>Not finished; it goes on at the next tick.</summary>
    Running,
}
