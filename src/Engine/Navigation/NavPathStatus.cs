namespace Engine;

/// <summary>Result of a path search.</summary>
public enum NavPathStatus
{
    /// <summary>There is no walkable ground near the start or the goal.</summary>
    None,

    /// <summary>The path ends at the reachable point closest to the goal.</summary>
    Partial,

    Complete,
}
