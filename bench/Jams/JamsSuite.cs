/*
 * Fights simulated battles in worker processes and sums up how badly soldiers jam. The parent
 * process starts this same suite again with the word "only" and a share of the battle numbers.
 * Each worker fights its battles one after another in a single game and prints one report line per
 * battle. The parent parses these lines back into reports, then prints totals for each line-up and
 * figures for the whole run.
 */
using System.Globalization;
using Engine;

namespace Bench;

/// <summary>
/// Lets armies of all corps fight each other, and counts soldiers who get stuck behind their friends. Letting soldiers slide through each
/// other would hide the problem, so it also measures how long friends overlap and how far attackers are pushed.
/// </summary>
internal static class JamsSuite
{
    public const string Name = "jams";

    private const string Only = "only";
    private const int Battles = 540;
    private const float MaxSeconds = 300f;

    /// <param name="words">Number of battles, for a sample; without it, all. "only 17 203" runs these two.</param>
    public static void Run(params string[] words)
    {
        // The workers come in here too. "only" without numbers fights nothing, and anything but a
        // single word below means all battles.
        if (words is [Only, .. var numbers])
            Fight(numbers.Select(int.Parse));
        else
            SplitAmongWorkers(words is [var count] ? int.Parse(count) : Battles);
    }

    private static void SplitAmongWorkers(int battles)
    {
        // Builds the content, which the workers cannot do in parallel.
        NewGame().Dispose();
        List<JamReport> reports = [];
        // Battles are dealt out in blocks of LineUpOrders consecutive numbers, so that a block
        // stays with one worker. With blocks of 3 and 4 processors, for example, the first worker
        // gets 0 to 2 and 12 to 14.
        var argumentsOfWorkers = Enumerable.Range(0, battles)
            .GroupBy(number => number / JamBattle.LineUpOrders % Environment.ProcessorCount)
            .Select(battlesOfWorker => (string[])[Name, Only, .. battlesOfWorker.Select(number => $"{number}")]);
        WorkerProcesses.Run(argumentsOfWorkers, line =>
        {
            if (JamReport.Parse(line) is { } report)
                reports.Add(report);
            // Reports within the tolerable time stay silent. Lines that are no report, such as
            // errors, parse to null and are therefore printed.
            if (JamReport.Parse(line) is not { MaxStuckSeconds: <= JamReport.TolerableSeconds })
                Console.WriteLine(line);
        });
        foreach (var lineUp in reports.GroupBy(report => report.LineUp).OrderBy(lineUp => lineUp.Key))
            Console.WriteLine(string.Create(CultureInfo.InvariantCulture,
                $"{lineUp.Key}: {lineUp.Sum(r => r.StuckSoldiers)} stuck in {lineUp.Count(r => r.StuckSoldiers > 0)} "
                + $"of {lineUp.Count()} battles, longest {lineUp.Max(r => r.MaxStuckSeconds):0.#} s"));
        Measure.Print("jam_soldiers", reports.Sum(report => report.StuckSoldiers), "soldiers");
        // Max and Average throw on an empty list, so at least one report must have arrived by now.
        Measure.Print("jam_longest_s", reports.Max(report => report.MaxStuckSeconds), "s");
        Measure.Print("jam_on_the_spot", reports.Average(report => report.SecondsRunningInPlace), "soldier-seconds");
        Measure.Print("jam_longest_on_the_spot_s", reports.Max(report => report.MaxSecondsRunningInPlace), "s");
        Measure.Print("jam_inside_friends", reports.Average(report => report.OverlapSeconds), "soldier-seconds");
        Measure.Print("jam_strikers_shoved", reports.Average(report => report.MetersPushed), "m");
    }

    private static void Fight(IEnumerable<int> numbers)
    {
        using var game = NewGame();
        var corps = game.KeysOf("CorpsRows").ToDictionary(id => id, id => Convert.ToInt32(game.Evaluate($"CorpsRows[{id}].type")));
        foreach (var number in numbers)
        {
            var battle = new JamBattle(number);
            game.Load(battle.Definition(corps));
            // The battle number is also the seed, so "only" with that number repeats the same
            // battle.
            game.Fight(seed: number).Logic.SetAutoSkill(true);
            var detector = new JamDetector(game.Logic);
            // Steps one at a time, so that the detector samples after each; a battle without a
            // winner ends after MaxSeconds.
            for (var left = Time.StepsFor(MaxSeconds); left > 0 && !game.Logic.IsOverFight; left--)
            {
                game.Steps(1);
                detector.Sample();
            }
            Console.WriteLine(JamReport.Create(battle, detector));
            game.Leave();
            // The indentation makes the first word of the line empty, so the parent does not take
            // it for a report.
            foreach (var error in game.TakeErrors().Distinct())
                Console.WriteLine($"    ERROR {error}");
        }
    }

    private static TestBattle NewGame() => new(battle: null, show: _ => { }) { ExpectsErrors = true };
}
