namespace GameHost;

/// <summary>A hit of a common attack that has not landed yet.</summary>
/// <param name="addition">Index of the addition skill's effect unit that replaces the hit; negative if none.</param>
public struct QueuedHit(UnitRef target, int addition, bool isShot, float delay)
{
    public UnitRef Target { get; } = target;

    public int Addition { get; } = addition;

    public bool IsShot { get; } = isShot;

    public float TimeLeft { get; set; } = delay;

    /// <summary>Whether the hit has reached the head of the queue and its clip was started.</summary>
    public bool HasStarted { get; set; }

    public bool IsBroken { get; set; }
}
