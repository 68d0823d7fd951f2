namespace GameHost;

/// <summary>A hit of a common attack between the decision and its landing.</summary>
/// <param name="addition">The entry of the addition skill that takes its place, or a negative number.</param>
public struct QueuedHit(UnitRef target, int addition, bool isShot, float delay)
{
    public UnitRef Target { get; } = target;

    public int Addition { get; } = addition;

    public bool IsShot { get; } = isShot;

    public float TimeLeft { get; set; } = delay;

    /// <summary>It has come to the head of the queue, and its clip was begun.</summary>
    public bool HasStarted { get; set; }

    public bool IsBroken { get; set; }
}
