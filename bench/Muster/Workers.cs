namespace Bench;

/// <summary>Further processes, each of which musters a share. Their lines are printed as they come.</summary>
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
        Tally sum = default;
        await foreach (var line in Worker.Run([MusterSuite.Name, .. words]))
        {
            if (Tally.Read(line) is { } figure)
                sum += figure;
            else if (line != Tally.Legend)
                Console.WriteLine(line);
        }
        return sum;
    }
}
