using System.Diagnostics;
using System.Globalization;

namespace Bench;

internal static class Measure
{
    /// <summary>
    /// Prints the median time of <paramref name="work"/> in milliseconds, after a warm-up. With <paramref name="cleanUp"/>, that call and a
    /// garbage collection follow each run, and are not timed.
    /// </summary>
    public static void Milliseconds(string name, Action work, int runs = 15, Action? cleanUp = null) => Print(name, Median(runs, () =>
    {
        var time = Time(work);
        if (cleanUp is null)
            return time;
        cleanUp();
        GC.Collect();
        return time;
    }), "ms");

    /// <summary>
    /// Prints the median time in nanoseconds of one of the <paramref name="calls"/> calls that <paramref name="work"/> makes.
    /// </summary>
    public static void Nanoseconds(string name, int calls, Action work, int runs = 15) =>
        Print(name, Median(runs, () => Time(work)) * 1e6 / calls, "ns");

    /// <summary>Prints how many bytes <paramref name="work"/> allocates in each run, after a warm-up.</summary>
    public static void Bytes(string name, Action work, int runs = 1000)
    {
        for (var i = 0; i < runs; i++)
            work();
        var before = GC.GetAllocatedBytesForCurrentThread();
        for (var i = 0; i < runs; i++)
            work();
        Print(name, (GC.GetAllocatedBytesForCurrentThread() - before) / (double)runs, "bytes");
    }

    /// <summary>Whether a window can be opened. If not, this prints which figures are left out.</summary>
    public static bool HasDisplay(string figures)
    {
        var hasDisplay = Desktop.GameWindowOpener.FindStartupError() is null;
        if (!hasDisplay)
            Console.Error.WriteLine($"No display: skipping {figures}. Run this under xvfb-run -a -s \"-screen 0 1280x720x24\".");
        return hasDisplay;
    }

    public static void Print(string name, double value, string unit) =>
        Console.WriteLine(string.Create(CultureInfo.InvariantCulture, $"{name} {value:0.###} {unit}"));

    /// <summary>The median of several measurements, after two for warm-up.</summary>
    public static double Median(int runs, Func<double> measure)
    {
        measure();
        measure();
        var values = Enumerable.Range(0, runs).Select(_ => measure()).Order().ToArray();
        return values[runs / 2];
    }

    /// <summary>Runs the work once and returns its time in milliseconds.</summary>
    public static double Time(Action work)
    {
        var start = Stopwatch.GetTimestamp();
        work();
        return Stopwatch.GetElapsedTime(start).TotalMilliseconds;
    }
}
