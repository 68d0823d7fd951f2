using System.Numerics;
using Engine;

namespace GameHost;

/// <summary>Moves an object from one local position to another within a given real time, whatever the speed of the game.</summary>
internal sealed class TimedLinearMove(SceneObject walker)
{
    private Vector3 start, target;
    private float duration, elapsed, lastTime;

    /// <summary>Whether a move was started and has not reached its end.</summary>
    public bool IsMoving { get; private set; }

    public bool IsTimeUp => duration <= elapsed;

    public float Speed => duration > 0f ? Vector3.Distance(start, target) / duration : 0f;

    public void Begin(Vector3 from, Vector3 to, float seconds, bool looksAhead)
    {
        start = from;
        target = to;
        duration = seconds;
        elapsed = 0f;
        lastTime = Time.RealNow;
        IsMoving = true;
        walker.LocalPosition = from;
        if (looksAhead)
            walker.LookAt(walker.Position + (to - from));
    }

    /// <summary>
    /// Starts a move from the current position, at a speed in units per second. With a speed of 0 the object never arrives, unless it is
    /// there already.
    /// </summary>
    public void Begin(Vector3 to, float speed, bool looksAhead)
    {
        var from = walker.LocalPosition;
        Begin(from, to, from == to ? 0f : Vector3.Distance(from, to) / speed, looksAhead);
    }

    /// <summary>
    /// Moves the object to where it must be at the current time. Returns true when it has arrived at the end of its move.
    /// </summary>
    public bool Advance()
    {
        (elapsed, lastTime) = (elapsed + (Time.RealNow - lastTime), Time.RealNow);
        walker.LocalPosition = IsTimeUp ? target : Vector3.Lerp(start, target, elapsed / duration);
        IsMoving = !IsTimeUp;
        return IsTimeUp;
    }

    public void Finish() => elapsed = duration;
}
