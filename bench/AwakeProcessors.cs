using System.Diagnostics;

namespace Bench;

/// <summary>
/// Keeps all processors of a Linux machine awake, with loops that run only when nothing else does. A virtual machine can take 0.1 s to wake
/// a sleeping processor. The slowest frame of a measurement would then show that time, and not the game's. The loops also slow the game
/// down a little, so frames per second are measured without them.
/// </summary>
internal sealed class AwakeProcessors : IDisposable
{
    /// <summary>Shell script that also ends if this process has been killed.</summary>
    private static readonly string Loop =
        $"while [ -d /proc/{Environment.ProcessId} ]; do i=0; while [ $i -lt 100000 ]; do i=$((i+1)); done; done";

    private readonly List<Process> processes = [];

    public AwakeProcessors()
    {
        for (var i = 0; i < Environment.ProcessorCount; i++)
            processes.Add(Process.Start("chrt", ["--idle", "0", "sh", "-c", Loop]));
    }

    public void Dispose()
    {
        foreach (var process in processes)
        {
            process.Kill();
            process.Dispose();
        }
    }
}
