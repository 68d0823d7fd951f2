namespace Bench;

/// <summary>Further processes of this program, each of which does a share of the work: a process holds one game.</summary>
internal static class WorkerProcesses
{
    private const int MaxForMuster = 4;

    /// <summary>Musters in several processes, and prints their lines as they come.</summary>
    /// <param name="lots">Words for the muster; those of one lot go to the same worker.</param>
    /// <param name="common">The words that each is given.</param>
    public static BalanceSummary Share(string[][] lots, params string[] common)
    {
        BalanceSummary sum = default;
        var workers = Math.Min(MaxForMuster, Environment.ProcessorCount);
        var shares = lots.Index().GroupBy(lot => lot.Index % workers, lot => lot.Item);
        Run(shares.Select(share => (string[])[MusterSuite.Name, .. common, .. share.SelectMany(lot => lot)]), line =>
        {
            if (BalanceSummary.Read(line) is { } figure)
                sum += figure;
            else if (line != BalanceSummary.Legend)
                Console.WriteLine(line);
        });
        return sum;
    }

    /// <param name="shares">The words with which each worker is started.</param>
    /// <param name="hear">Gets the lines of all, one after the other.</param>
    public static void Run(IEnumerable<string[]> shares, Action<string> hear)
    {
        var hearing = new Lock();
        Task.WhenAll([.. shares.Select(words => Task.Run(() => Run(words, line =>
        {
            lock (hearing)
                hear(line);
        })))]).GetAwaiter().GetResult();
    }

    private static async Task Run(string[] words, Action<string> hear)
    {
        await foreach (var line in WorkerProcess.Run(words))
            hear(line);
    }
}
