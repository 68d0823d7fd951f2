using System.Diagnostics;
using Engine;

/// <summary>
/// Waits for other threads, servers and sockets. Game time stands still while they work, so that no timeout of the game depends on how busy
/// the machine is. It runs at full speed as soon as they are all idle.
/// </summary>
internal static class RealTime
{
    /// <summary>Two minutes of game time.</summary>
    private const int MaxFrames = 6000;

    /// <summary>A thread that never becomes idle must not block the game.</summary>
    private static readonly TimeSpan MaxWaitPerFrame = TimeSpan.FromSeconds(0.1);

    private static readonly TimeSpan Timeout = TimeSpan.FromMinutes(2);

    /// <summary>Runs a frame of this many seconds. A program with a window replaces this, and uses the window's real frame time.</summary>
    public static Action<double> Frame { get; set; } = seconds =>
    {
        WaitForOtherThreads();
        Game.Current.Frame(seconds);
    };

    /// <summary>Runs the game until the condition holds. Fails when this has taken too long both in real time and in frames.</summary>
    /// <param name="frameSeconds">With 0 only other threads make progress, and nothing in the game can time out.</param>
    public static void RunUntil(Func<bool> happened, double frameSeconds = 0.02)
    {
        var clock = Stopwatch.StartNew();
        for (var frames = 0; !happened(); frames++)
        {
            if (clock.Elapsed > Timeout && frames > MaxFrames)
                throw new TimeoutException("The expected condition did not occur in time.");
            Frame(frameSeconds);
        }
    }

    /// <summary>Waits until all other threads are idle.</summary>
    public static void WaitForOtherThreads()
    {
        var clock = Stopwatch.StartNew();
        for (var pause = 1; AreOtherThreadsRunning() && clock.Elapsed < MaxWaitPerFrame; pause++)
            Thread.Sleep(pause);
    }

    /// <summary>Reads the thread states from the system, which also knows the threads of servers, libraries and the runtime.</summary>
    private static bool AreOtherThreadsRunning()
    {
        var working = 0;
        Span<byte> line = stackalloc byte[64];
        foreach (var thread in Directory.EnumerateDirectories("/proc/self/task"))
        {
            try
            {
                using var file = File.OpenHandle(thread + "/stat");
                // "27 (its name) S …", where S is sleep.
                var text = line[..RandomAccess.Read(file, line, 0)];
                var isAsleep = text.IndexOf(") S"u8) > 0;
                // Ignores the JIT's background thread, which only makes code faster.
                if (!isAsleep && text.IndexOf("(.NET Tiered"u8) < 0 && ++working > 1)
                    return true;
            }
            catch (IOException) { } // the thread has just ended
        }
        return false; // only the current thread is running
    }
}
