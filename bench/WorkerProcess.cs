using System.Diagnostics;

namespace Bench;

/// <summary>A further process of this program. Each holds one game, so several share what takes long.</summary>
internal static class WorkerProcess
{
    /// <summary>Starts it with these words, and gives its lines as they come.</summary>
    public static async IAsyncEnumerable<string> Run(string[] words)
    {
        using var process = Process.Start(new ProcessStartInfo(Environment.ProcessPath!, words) { RedirectStandardOutput = true })!;
        while (await process.StandardOutput.ReadLineAsync() is { } line)
            yield return line;
        await process.WaitForExitAsync();
        if (process.ExitCode != 0)
            throw new InvalidOperationException($"\"{string.Join(' ', words)}\" broke off.");
    }
}
