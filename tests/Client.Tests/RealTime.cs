using System.Diagnostics;
using Engine;

/// <summary>
/// The one way to wait for what other threads, servers and sockets do. The game's clock stands still while they are at work, so that
/// however busy the machine is, no delay of the game passes before they had their turn; and it goes on at once when only it is waited for.
/// </summary>
internal static class RealTime
{
    /// <summary>Two minutes of the game.</summary>
    private const int MaxFrames = 6000;

    /// <summary>Somebody who never rests may not hold up the game for good.</summary>
    private static readonly TimeSpan MaxWaitPerFrame = TimeSpan.FromSeconds(0.1);

    private static readonly TimeSpan Timeout = TimeSpan.FromMinutes(2);

    /// <summary>Runs a frame of so many seconds; who has a window lets that do it, in its own time.</summary>
    public static Action<double> Frame { get; set; } = seconds =>
    {
        WaitForOtherThreads();
        Game.Current.Frame(seconds);
    };

    /// <summary>Runs the game until something has happened. Gives up when that has taken too long both by the clock and in frames.</summary>
    /// <param name="frameSeconds">With 0 the game waits for others alone, and nothing in it can time out.</param>
    public static void RunUntil(Func<bool> happened, double frameSeconds = 0.02)
    {
        var clock = Stopwatch.StartNew();
        for (var frames = 0; !happened(); frames++)
        {
            if (clock.Elapsed > Timeout && frames > MaxFrames)
                throw new TimeoutException("What the test waits for has not come.");
            Frame(frameSeconds);
        }
    }

    /// <summary>Lets the other threads work until all of them wait for something.</summary>
    public static void WaitForOtherThreads()
    {
        var clock = Stopwatch.StartNew();
        for (var pause = 1; AreOtherThreadsRunning() && clock.Elapsed < MaxWaitPerFrame; pause++)
            Thread.Sleep(pause);
    }

    /// <summary>Asks the system, which alone knows of all threads: those of the servers, of the libraries and of the runtime.</summary>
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
                // What is compiled anew runs faster, and changes nothing else.
                if (!isAsleep && text.IndexOf("(.NET Tiered"u8) < 0 && ++working > 1)
                    return true;
            }
            catch (IOException) { } // it has just ended
        }
        return false; // but this one
    }
}
