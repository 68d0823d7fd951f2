using System.Numerics;

namespace Engine;

/// <summary>Movements without a fixed end, worked out anew in every frame.</summary>
public static class SmoothMotion
{
    /// <summary>
    /// The next place on the way to a goal that may move itself: drawn by a spring that comes to rest without swinging back.
    /// </summary>
    /// <param name="from">Where it is.</param>
    /// <param name="goal">Where it wants to be.</param>
    /// <param name="velocity">Zero at first; kept from frame to frame.</param>
    /// <param name="seconds">About how long it takes to a goal that stands still.</param>
    public static Vector3 SmoothDamp(Vector3 from, Vector3 goal, ref Vector3 velocity, float seconds)
    {
        var pull = 2f / MathF.Max(seconds, 1e-4f);
        var left = MathF.Exp(-pull * Time.Delta);
        var off = from - goal;
        var swing = (velocity + pull * off) * Time.Delta;
        velocity = (velocity - pull * swing) * left;
        return goal + (off + swing) * left;
    }

    /// <summary>From 0 up to <paramref name="length"/> and back, for ever, as <paramref name="time"/> goes on.</summary>
    public static float PingPong(float time, float length) => length - MathF.Abs(time % (2f * length) - length);
}
