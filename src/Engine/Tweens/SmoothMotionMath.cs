using System.Numerics;

namespace Engine;

/// <summary>Movements without a fixed end, calculated frame by frame.</summary>
public static class SmoothMotionMath
{
    /// <summary>
    /// Returns the next position, one frame later, of something that moves smoothly to a goal, which may move itself. It moves like a
    /// critically damped spring, which does not overshoot.
    /// </summary>
    /// <param name="from">Current position.</param>
    /// <param name="goal">Target position.</param>
    /// <param name="velocity">Current velocity, which the caller keeps from frame to frame. Start with zero.</param>
    /// <param name="seconds">Approximate time to reach a goal that does not move.</param>
    public static Vector3 SmoothDamp(Vector3 from, Vector3 goal, ref Vector3 velocity, float seconds)
    {
        var pull = 2f / MathF.Max(seconds, 1e-4f);
        var left = MathF.Exp(-pull * Time.Delta);
        var off = from - goal;
        var swing = (velocity + pull * off) * Time.Delta;
        velocity = (velocity - pull * swing) * left;
        return goal + (off + swing) * left;
    }

    /// <summary>Returns a value that moves back and forth between 0 and <paramref name="length"/> as time increases.</summary>
    public static float PingPong(float time, float length) => length - MathF.Abs(time % (2f * length) - length);
}
