using System.Numerics;
using Engine;

namespace GameHost;

/// <summary>From one local place to another in so many seconds of real time, however fast the game runs.</summary>
internal sealed class TimedLinearMove(SceneObject walker)
{
    private Vector3 start, target;
    private float duration, elapsed, lastTime;

    /// <summary>Begun, and not yet put at its end.</summary>
    public bool IsMoving { get; private set; }

    public bool IsTimeUp => duration <= elapsed;

    public float Speed => duration > 0f ? Vector3.Distance(start, target) / duration : 0f;

    public void Begin(Vector3 from, Vector3 to, float seconds, bool looksAhead)
    {
        (start, target, duration) = (from, to, seconds);
        (elapsed, lastTime, IsMoving) = (0f, Time.RealNow, true);
        walker.LocalPosition = from;
        if (looksAhead)
            walker.LookAt(walker.Position + (to - from));
    }

    /// <summary>From where the walker is. Without speed he never arrives, unless he is there already.</summary>
    public void Begin(Vector3 to, float speed, bool looksAhead)
    {
        var from = walker.LocalPosition;
        Begin(from, to, from == to ? 0f : Vector3.Distance(from, to) / speed, looksAhead);
    }

    /// <summary>Puts the walker where he is by now; true when that is the end.</summary>
    public bool Advance()
    {
        (elapsed, lastTime) = (elapsed + (Time.RealNow - lastTime), Time.RealNow);
        walker.LocalPosition = IsTimeUp ? target : Vector3.Lerp(start, target, elapsed / duration);
        IsMoving = !IsTimeUp;
        return IsTimeUp;
    }

    public void Finish() => elapsed = duration;
}
