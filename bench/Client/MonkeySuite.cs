/*
 * Plays monkey sessions for a row of seeds and prints totals over all of them. Run turns its
 * arguments into seeds, or takes the default ones, and Play runs one monkey per seed. Play hands
 * back visits, frames and error count, which Run then adds up.
 */
using Engine;

namespace Bench;

/// <summary>Long monkey tests, one for each seed. Each error is printed with the actions that led to it.</summary>
internal static class MonkeySuite
{
    public const string Name = "monkey";

    private const int Sessions = 8, ActionsPerSession = 300;

    private static readonly int[] DefaultSeeds = [1, 2, 3];

    public static void Run(params string[] seeds)
    {
        Log.Enabled = false;
        // ToList plays each seed once. Left lazy, the three passes over the runs below would each
        // play them again.
        var runs = (seeds.Length > 0 ? seeds.Select(int.Parse) : DefaultSeeds).Select(Play).ToList();
        var visits = runs.SelectMany(run => run.Seen.Visits).ToLookup(seen => seen.Key, seen => seen.Value);
        foreach (var kind in visits.OrderBy(sight => sight.Key).GroupBy(sight => sight.Key.Kind))
        {
            foreach (var sight in kind)
                Measure.Print($"monkey_{kind.Key}_{sight.Key.Name.ToLowerInvariant()}", sight.Sum(), "visits");
            // Counts different names: one seen 3 times with one seed and 4 times with another
            // gives 7 visits above, but adds 1 here.
            Measure.Print($"monkey_{kind.Key}s", kind.Count(), "kinds");
        }
        Measure.Print("monkey_frames", runs.Sum(run => run.Frames), "frames");
        Measure.Print("monkey_errors", runs.Sum(run => run.Errors), "errors");
    }

    private static (VisitLog Seen, long Frames, int Errors) Play(int seed)
    {
        using var monkey = new Monkey(seed);
        monkey.Play(Sessions, ActionsPerSession);
        foreach (var error in monkey.Errors.Values)
            Console.Error.WriteLine(error);
        return (monkey.Visits, Time.Frames, monkey.Errors.Count);
    }
}
