/*
 * Turns finished games into a plain-text report on the console, in which only the last section
 * passes a verdict. `Print` hands the same array to each section: a row for each game, the fights
 * needed after a first defeat, false texts and errors grouped by cause, and the goals. Nothing is
 * stored between sections, but the array's order matters, because it sets both the rows of the
 * first table and the unlabelled columns of the second.
 */
using System.Globalization;

namespace Bench;

/// <summary>Prints how players have fared who follow the advice, and whether that meets the goals.</summary>
internal static class AdviceTables
{
    private const int MaxMeanFights = 40, MaxFights = 60, MaxSilentReturns = 1, MaxFurtherFights = 15;

    public static void Print(AdvisedGame[] games)
    {
        PrintGames(games);
        PrintFurtherFights(games);
        PrintReasons("false", games.SelectMany(game => game.FalseTexts));
        PrintReasons("errors", games.SelectMany(game => game.Events.Where(one => one.Kind == AdviceEventKind.Error)));
        PrintGoals(games);
    }

    private static void PrintGames(AdvisedGame[] games)
    {
        Console.WriteLine("seed  reached   fights  defeats  for coins  unspent  false  silent  trips home");
        foreach (var game in games)
            Console.WriteLine(string.Create(CultureInfo.InvariantCulture,
                $"{game.Seed,4}  {game.End.Subject,-9}{game.Fights.Length,7}{game.Defeats,9}{game.Count(AdviceEventKind.FightForCoins),11}"
                + $"{game.End.Coins,9:N0}{game.FalseTexts.Length,7}{game.Count(AdviceEventKind.SilentReturn),8}"
                + $"{game.Count(AdviceEventKind.TripHome),12}  {game.End.Result}"));
    }

    /// <summary>
    /// The count is a distance within all fights of a game, so coin fights and other enemies in
    /// between count too: first defeat at index 4 and victory at index 7 give 3.
    /// </summary>
    private static void PrintFurtherFights(AdvisedGame[] games)
    {
        Console.WriteLine("\nfurther fights from the first defeat to the victory, by seed");
        foreach (var enemy in games.SelectMany(game => game.FurtherFights.Keys).Distinct())
            Console.WriteLine($"{enemy,-27}{string.Concat(games.Select(game => $"{Describe(game, enemy),6}"))}");

        // A missing key means that this enemy never beat the player; a null value means that it
        // did and he never won afterwards.
        static string Describe(AdvisedGame game, string enemy) =>
            !game.FurtherFights.TryGetValue(enemy, out var fights) ? "-" : fights is null ? "never" : $"{fights}";
    }

    /// <summary>
    /// Equal pairs of subject and result share one row, the most frequent first; without events
    /// even the title is left out.
    /// </summary>
    private static void PrintReasons(string title, IEnumerable<AdviceEvent> events)
    {
        var groups = events.GroupBy(one => (one.Subject, one.Result)).OrderByDescending(group => group.Count()).ToArray();
        if (groups.Length > 0)
            Console.WriteLine($"\n{title}");
        foreach (var group in groups)
            Console.WriteLine($"{group.Count(),4}  {group.Key.Subject}\n      {group.Key.Result}");
    }

    /// <summary>
    /// Needs at least one game, because `Average` throws on an empty sequence. The mean is not
    /// rounded: 321 fights in 8 games give 40.125 and miss the limit of 40.
    /// </summary>
    private static void PrintGoals(AdvisedGame[] games)
    {
        Console.WriteLine("\ngoals");
        Print("all reach the ending", games.All(game => game.HasReachedEnding));
        Print($"at most {MaxMeanFights} fights on average", games.Average(game => game.Fights.Length) <= MaxMeanFights);
        Print($"at most {MaxFights} fights in a game", games.All(game => game.Fights.Length <= MaxFights));
        Print("no false sentence", games.All(game => game.FalseTexts.Length == 0));
        Print($"at most {MaxSilentReturns} silent return in a game",
            games.All(game => game.Count(AdviceEventKind.SilentReturn) <= MaxSilentReturns));
        // A null count compares as false, so an enemy who was never beaten after a defeat misses
        // this goal.
        Print($"at most {MaxFurtherFights} further fights against an enemy",
            games.All(game => game.FurtherFights.Values.All(fights => fights <= MaxFurtherFights)));

        static void Print(string goal, bool isMet) => Console.WriteLine($"{(isMet ? "met" : "MISSED"),-8}{goal}");
    }
}
