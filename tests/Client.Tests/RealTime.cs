using System.Diagnostics;
using Engine;

/// <summary>For tests in which threads or servers have a part.</summary>
internal static class RealTime
{
    /// <summary>Runs a frame of so many seconds; who has a window lets that do it.</summary>
    public static Action<double> Frame { get; set; } = seconds => Game.Current.Frame(seconds);

    /// <summary>
    /// Runs the game in real time until something has happened; gives up after two minutes, which even a slow machine does not need.
    /// </summary>
    public static void Until(Func<bool> happened)
    {
        var clock = Stopwatch.StartNew();
        for (var last = TimeSpan.Zero; !happened(); Thread.Yield())
        {
            var now = clock.Elapsed;
            if (now.TotalSeconds > 120)
                throw new TimeoutException("What the test waits for has not come.");
            Frame((now - last).TotalSeconds);
            last = now;
        }
    }
}
