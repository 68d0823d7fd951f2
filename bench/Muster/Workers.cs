using System.Diagnostics;

namespace Bench;

/// <summary>Further processes of this program, each of which musters a share. Their lines are printed as they come.</summary>
internal static class Workers
{
    private const int Most = 4;

    /// <param name="lots">Words for the muster; those of one lot go to the same worker.</param>
    /// <param name="common">The words that each is given.</param>
    public static Tally Share(string[][] lots, params string[] common)
    {
        var workers = Math.Min(Most, Environment.ProcessorCount);
        var running = lots.Index().GroupBy(lot => lot.Index % workers, lot => lot.Item)
            .Select(share => Task.Run(() => Muster([.. common, .. share.SelectMany(lot => lot)])));
        return Task.WhenAll(running).Result.Aggregate((sum, tally) => sum + tally);
    }

    private static async Task<Tally> Muster(string[] words)
    {
        var start = new ProcessStartInfo(Environment.ProcessPath!, [MusterSuite.Name, .. words]) { RedirectStandardOutput = true };
        using var worker = Process.Start(start)!;
        Tally sum = default;
        while (await worker.StandardOutput.ReadLineAsync() is { } line)
        {
            if (Tally.Read(line) is { } figure)
                sum += figure;
            else if (line != Tally.Legend)
                Console.WriteLine(line);
        }
        await worker.WaitForExitAsync();
        return worker.ExitCode == 0 ? sum : throw new InvalidOperationException($"The muster of {string.Join(' ', words)} broke off.");
    }
}
