namespace Engine;

/// <summary>What a search for a way has found.</summary>
public enum NavPathStatus
{
    /// <summary>The start is not on walkable ground.</summary>
    None,

    /// <summary>The way ends where the goal comes nearest.</summary>
    Partial,

    Complete,
}
