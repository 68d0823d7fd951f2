using System.Globalization;
using Engine;

namespace Bench;

/// <summary>
/// Armies of all corps fight each other, and soldiers who get nowhere for their own friends are counted. So that nobody mends this by
/// letting them slide, it also counts how long friends are inside each other, and how far strikers are shoved.
/// </summary>
internal static class JamsSuite
{
    public const string Name = "jams";

    private const string Only = "only";
    private const int Battles = 540;
    private const float MaxSeconds = 300f;

    /// <param name="words">A number of battles, for a sample; nothing stands for all. "only 17 203" fights these.</param>
    public static void Run(params string[] words)
    {
        if (words is [Only, .. var numbers])
            Fight(numbers.Select(int.Parse));
        else
            Share(words is [var count] ? int.Parse(count) : Battles);
    }

    private static void Share(int battles)
    {
        // Builds the content, which the workers cannot do side by side.
        NewGame().Dispose();
        List<JamReport> reports = [];
        var shares = Enumerable.Range(0, battles).GroupBy(number => number / JamBattle.LineUpOrders % Environment.ProcessorCount);
        WorkerProcesses.Run(shares.Select(share => (string[])[Name, Only, .. share.Select(number => $"{number}")]), line =>
        {
            if (JamReport.Read(line) is { } report)
                reports.Add(report);
            if (JamReport.Read(line) is not { Longest: <= JamReport.TolerableSeconds })
                Console.WriteLine(line);
        });
        foreach (var lineUp in reports.GroupBy(report => report.LineUp).OrderBy(lineUp => lineUp.Key))
            Console.WriteLine(string.Create(CultureInfo.InvariantCulture,
                $"{lineUp.Key}: {lineUp.Sum(r => r.Jammed)} soldiers in {lineUp.Count(r => r.Jammed > 0)} of {lineUp.Count()} battles, "
                + $"longest {lineUp.Max(r => r.Longest):0.#} s"));
        Measure.Print("jam_soldiers", reports.Sum(report => report.Jammed), "soldiers");
        Measure.Print("jam_longest_s", reports.Max(report => report.Longest), "s");
        Measure.Print("jam_on_the_spot", reports.Average(report => report.OnTheSpot), "soldier-seconds");
        Measure.Print("jam_longest_on_the_spot_s", reports.Max(report => report.LongestOnTheSpot), "s");
        Measure.Print("jam_inside_friends", reports.Average(report => report.InsideFriends), "soldier-seconds");
        Measure.Print("jam_strikers_shoved", reports.Average(report => report.Shoved), "m");
    }

    private static void Fight(IEnumerable<int> numbers)
    {
        using var game = NewGame();
        var corps = game.KeysOf("CorpsRows").ToDictionary(id => id, id => Convert.ToInt32(game.Evaluate($"CorpsRows[{id}].type")));
        foreach (var number in numbers)
        {
            var battle = new JamBattle(number);
            game.Load(battle.Definition(corps));
            game.Fight(seed: number).Logic.SetAutoSkill(true);
            var detector = new JamDetector(game.Logic);
            for (var left = Time.StepsFor(MaxSeconds); left > 0 && !game.Logic.IsOverFight; left--)
            {
                game.Steps(1);
                detector.Sample();
            }
            Console.WriteLine(JamReport.Create(battle, detector));
            game.Leave();
            foreach (var error in game.TakeErrors().Distinct())
                Console.WriteLine($"    FAULT {error}");
        }
    }

    private static TestBattle NewGame() => new(battle: null, show: _ => { }) { ExpectsErrors = true };
}
