using System.Text.Json;

namespace Bench;

/// <summary>
/// Simulated players of several profiles play through the whole game, to show how hard it is and what it pays. Each line is a fight: the
/// player's army, the enemy's strength in percent of it, the coins earned so far and those not spent, and for each seed the percentage of
/// his soldiers who are left. A negative number is a defeat, and the percentage of health that the enemy has left. "content/README.md"
/// describes how the tables should read, and what to change if they don't.
/// </summary>
internal static class RoadSuite
{
    public const string Name = "road";

    private const string Seeds = "seeds=", Seed = "seed=", Set = "weapons=";
    private const int DefaultSeeds = 3;

    /// <param name="words">
    /// Names of player profiles and of parts of the game; without any, all. "seeds=5" plays five times, "weapons=1245" with these four
    /// weapons. With "seed=2" this process itself plays once, with one profile and one set of weapons, and prints each fight as JSON.
    /// </param>
    public static void Run(params string[] words)
    {
        if (ValueOf(words, Seed) is { } seed)
            PlayOnce(int.Parse(seed), PlayerProfile.All.Single(playerProfile => words.Contains(playerProfile.Name)), SetOf(words)!, words);
        else
            Compare(words);
    }

    private static string? ValueOf(string[] words, string option) =>
        words.LastOrDefault(word => word.StartsWith(option, StringComparison.Ordinal))?[option.Length..];

    private static int[]? SetOf(string[] words) => ValueOf(words, Set)?.Select(digit => digit - '0').ToArray();

    private static void PlayOnce(int seed, PlayerProfile playerProfile, int[] weapons, string[] parts)
    {
        Engine.Log.Enabled = false;
        using var simulatedPlayer = new SimulatedPlayer(seed) { WeaponSet = weapons };
        var route = new GameRoute(simulatedPlayer, playerProfile, parts.Contains, fightResult =>
            Console.WriteLine(JsonSerializer.Serialize(fightResult)));
        route.PlayThrough();
    }

    private static void Compare(string[] words)
    {
        var playerProfiles = OrAll(PlayerProfile.All.Where(playerProfile => words.Contains(playerProfile.Name)), PlayerProfile.All);
        var parts = OrAll(GameRoute.Parts.Intersect(words), GameRoute.Parts);
        string[] known = [.. PlayerProfile.All.Select(playerProfile => playerProfile.Name), .. GameRoute.Parts];
        if (words.Except(known).Any(word => ValueOf([word], Seeds) is null && ValueOf([word], Set) is null))
            throw new ArgumentException($"Unknown argument. Known are {string.Join(", ", known)}, {Seeds}3 and {Set}1236.");

        // Builds the content once for all workers.
        new InstalledGame(isUpdating: false).Dispose();
        using var workerSlots = new SemaphoreSlim(Environment.ProcessorCount);
        var seeds = Enumerable.Range(1, int.Parse(ValueOf(words, Seeds) ?? $"{DefaultSeeds}")).ToArray();
        var runs = playerProfiles.SelectMany(playerProfile =>
            (SetOf(words) is { } set ? [set] : playerProfile.WeaponSets).Select(weapons => (playerProfile, weapons)));
        var pendingResults = runs.Select(run =>
            (run, Task.WhenAll(seeds.Select(seed => PlayInWorker(workerSlots, seed, run.playerProfile, run.weapons, parts)))));
        foreach (var ((playerProfile, weapons), fights) in pendingResults.ToArray())
        {
            Console.WriteLine($"\n{playerProfile.Name}: {playerProfile.About}; weapons {string.Join(", ", weapons)}");
            FightResult[] all = [.. fights.Result.SelectMany(one => one)];
            Print(all);
            CastingComparison.Print([.. all.Where(fightResult => fightResult.ComparisonMargins.Length > 0)]);
            if (playerProfile.IsPersistent)
                PrintFurtherFights(fights.Result);
        }

        static T[] OrAll<T>(IEnumerable<T> chosen, T[] all) => chosen.Any() ? [.. chosen] : all;
    }

    private static async Task<List<FightResult>> PlayInWorker(
        SemaphoreSlim workerSlots, int seed, PlayerProfile playerProfile, int[] weapons, string[] parts)
    {
        await workerSlots.WaitAsync();
        var fightResults = new List<FightResult>();
        await foreach (var line in WorkerProcess.Run([Name, $"{Seed}{seed}", playerProfile.Name, Set + string.Concat(weapons), .. parts]))
            fightResults.Add(JsonSerializer.Deserialize<FightResult>(line)!);
        workerSlots.Release();
        return fightResults;
    }

    private static void Print(FightResult[] all)
    {
        Console.WriteLine($"{"",-42}{"army",-32}{"enemy",5}{"earned",9}{"unspent",9}  soldiers left");
        foreach (var fightResults in all.GroupBy(fightResult => fightResult.Part)
            .SelectMany(part => part.GroupBy(fightResult => (fightResult.Part, fightResult.Name))))
        {
            var (first, margins) =
                (fightResults.First(), string.Concat(fightResults.Select(fightResult => $"{InPercent(fightResult.Margin),5:+0;-0}")));
            var (earned, unspent) = (fightResults.Average(result => result.Earned), fightResults.Average(result => result.Unspent));
            var enemy = first.Enemy > 0 ? $"{first.Enemy}%" : "";
            Console.WriteLine($"{first.Part,-15}{first.Name,-27}{first.Army,-32}{enemy,5}{earned,9:N0}{unspent,9:N0} {margins}");
        }
    }

    /// <summary>Prints for each enemy that has beaten a player how many further fights each seed needed to beat it, or "never".</summary>
    private static void PrintFurtherFights(List<FightResult>[] resultsOfSeeds)
    {
        Console.WriteLine("\nfurther fights after the first defeat, until the enemy was beaten");
        var foes = resultsOfSeeds.SelectMany(results => results.Where(fightResult => GameRoute.IsFloor(fightResult.Part)))
            .GroupBy(fightResult => (fightResult.Part, fightResult.Name));
        foreach (var foe in foes.Where(fightResults => fightResults.Any(fightResult => fightResult.Margin < 0f))
            .Select(fightResults => fightResults.Key))
        {
            var lastFights = resultsOfSeeds.Select(results => results.Last(fightResult => (fightResult.Part, fightResult.Name) == foe));
            var needed = string.Concat(lastFights.Select(fightResult =>
                fightResult.Margin > 0f ? $"{fightResult.FurtherFights,6}" : " never"));
            Console.WriteLine($"{foe.Part,-15}{foe.Name,-27}{needed}");
        }
    }

    /// <summary>A margin in percent, rounded away from 0, so that the sign always shows which side has won.</summary>
    private static float InPercent(float margin) => Math.Sign(margin) * MathF.Ceiling(Math.Abs(margin) * 100f);
}
