using System.Collections;
using Engine;

namespace GameHost;

/// <summary>Wait instructions for routines, cached by duration.</summary>
public static class Yielders
{
    /// <summary>Two delays that differ by less than this many seconds share a cached wait instruction.</summary>
    private const float DelayTolerance = 0.00001f;

    private static readonly SortedList<float, Wait> Delays = new(100, Comparer<float>.Create(Compare));

    public static Wait EndOfFrame => Wait.EndOfFrame;

    public static Wait FixedUpdate => Wait.NextStep;

    /// <summary>Waits for this many seconds of game time.</summary>
    public static Wait GetWaitForSeconds(float seconds)
    {
        if (!Delays.TryGetValue(seconds, out var wait))
            Delays[seconds] = wait = Wait.Seconds(seconds);
        return wait;
    }

    /// <summary>Routine that waits for a number of seconds of game time and then calls the callback.</summary>
    public static IEnumerator RunAfterDelay(float seconds, Action? callback)
    {
        yield return GetWaitForSeconds(seconds);
        callback?.Invoke();
    }

    public static void ClearWaitForSeconds() => Delays.Clear();

    /// <summary>The number of fixed steps in a delay, given in seconds; see <see cref="Time.StepsFor"/>.</summary>
    public static int GetFixedUpdateCount(float delayTime) => Time.StepsFor(delayTime);

    private static int Compare(float a, float b) => Math.Abs(a - b) <= DelayTolerance ? 0 : a.CompareTo(b);
}
