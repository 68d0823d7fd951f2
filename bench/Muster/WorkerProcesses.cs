namespace Bench;

/// <summary>Runs further processes of this program, each with a part of the work, since a process can hold only one game.</summary>
internal static class WorkerProcesses
{
    private const int MaxForMuster = 4;

    /// <summary>Runs the balance test in several processes, and prints their lines as they arrive.</summary>
    /// <param name="lots">Arguments for the balance test; those of one array go to the same process.</param>
    /// <param name="common">Arguments that every process gets.</param>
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

    /// <param name="shares">The arguments of each process.</param>
    /// <param name="hear">Receives the output lines of all processes, one at a time.</param>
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
