using System.Diagnostics;
using Engine;

/// <summary>For tests in which threads or servers have a part.</summary>
internal static class RealTime
{
    private const double LongestFrame = 5;

    /// <summary>Runs a frame of so many seconds; who has a window lets that do it.</summary>
    public static Action<double> Frame { get; set; } = seconds => Game.Current.Frame(seconds);

    /// <summary>
    /// Runs the game in real time until something has happened; gives up after two minutes, which even a slow machine does not need.
    /// Time in which the whole program was held does not count.
    /// </summary>
    public static void Until(Func<bool> happened)
    {
        var (clock, waited) = (Stopwatch.StartNew(), 0.0);
        for (; !happened(); Thread.Yield())
        {
            var seconds = Math.Min(clock.Elapsed.TotalSeconds, LongestFrame);
            clock.Restart();
            if ((waited += seconds) > 120)
                throw new TimeoutException("What the test waits for has not come.");
            Frame(seconds);
        }
    }
}
