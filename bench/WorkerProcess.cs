using System.Diagnostics;

namespace Bench;

/// <summary>A further process of this program. A process can hold only one game, so long measurements are split among several.</summary>
internal static class WorkerProcess
{
    /// <summary>Starts the process with these arguments, and returns its output lines as they arrive.</summary>
    public static async IAsyncEnumerable<string> Run(string[] words)
    {
        using var process = Process.Start(new ProcessStartInfo(Environment.ProcessPath!, words) { RedirectStandardOutput = true })!;
        while (await process.StandardOutput.ReadLineAsync() is { } line)
            yield return line;
        await process.WaitForExitAsync();
        if (process.ExitCode != 0)
            throw new InvalidOperationException($"The worker \"{string.Join(' ', words)}\" failed with exit code {process.ExitCode}.");
    }
}
