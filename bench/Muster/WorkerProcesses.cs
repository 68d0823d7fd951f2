namespace Bench;

/// <summary>Runs further processes of this program, each with a part of the work, since a process can hold only one game.</summary>
internal static class WorkerProcesses
{
    private const int MaxBalanceWorkers = 4;

    /// <summary>Runs the balance test in several processes, and prints their lines as they arrive.</summary>
    /// <param name="argumentGroups">Arguments for the balance test; those of one array go to the same process.</param>
    /// <param name="commonArguments">Arguments that every process gets.</param>
    public static BalanceSummary RunBalanceTest(string[][] argumentGroups, params string[] commonArguments)
    {
        BalanceSummary sum = default;
        var workers = Math.Min(MaxBalanceWorkers, Environment.ProcessorCount);
        var argumentsOfWorkers = argumentGroups.Index()
            .GroupBy(group => group.Index % workers, group => group.Item)
            .Select(groups => (string[])[MusterSuite.Name, .. commonArguments, .. groups.SelectMany(group => group)]);
        Run(argumentsOfWorkers, line =>
        {
            if (BalanceSummary.Parse(line) is { } figure)
                sum += figure;
            else if (line != BalanceSummary.Legend)
                Console.WriteLine(line);
        });
        return sum;
    }

    /// <param name="argumentsOfWorkers">The arguments of each process.</param>
    /// <param name="onLine">Receives the output lines of all processes, one at a time.</param>
    public static void Run(IEnumerable<string[]> argumentsOfWorkers, Action<string> onLine)
    {
        var outputLock = new Lock();
        Task.WhenAll([.. argumentsOfWorkers.Select(words => Task.Run(() => Run(words, line =>
        {
            lock (outputLock)
                onLine(line);
        })))]).GetAwaiter().GetResult();
    }

    private static async Task Run(string[] words, Action<string> onLine)
    {
        await foreach (var line in WorkerProcess.Run(words))
            onLine(line);
    }
}
