using System.Collections;
using Engine;

namespace GameHost;

/// <summary>Waits for routines, made once for each length.</summary>
public static class Yielders
{
    /// <summary>Two delays that differ by no more than this are the same.</summary>
    private const float DelayTolerance = 0.00001f;

    private static readonly SortedList<float, Wait> Delays = new(100, Comparer<float>.Create(Compare));

    public static Wait EndOfFrame => Wait.EndOfFrame;

    public static Wait FixedUpdate => Wait.NextStep;

    /// <summary>Waits for a time of the game.</summary>
    public static Wait GetWaitForSeconds(float seconds)
    {
        if (!Delays.TryGetValue(seconds, out var wait))
            Delays[seconds] = wait = Wait.Seconds(seconds);
        return wait;
    }

    /// <summary>A routine that waits for a time of the game, and then calls back.</summary>
    public static IEnumerator RunAfterDelay(float seconds, Action? callback)
    {
        yield return GetWaitForSeconds(seconds);
        callback?.Invoke();
    }

    public static void ClearWaitForSeconds() => Delays.Clear();

    /// <summary>How many fixed steps a delay in seconds takes, as <see cref="Time.StepsFor"/> counts them.</summary>
    public static int GetFixedUpdateCount(float delayTime) => Time.StepsFor(delayTime);

    private static int Compare(float a, float b) => Math.Abs(a - b) <= DelayTolerance ? 0 : a.CompareTo(b);
}
