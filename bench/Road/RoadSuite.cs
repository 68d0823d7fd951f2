using System.Text.Json;

namespace Bench;

/// <summary>
/// Players of several habits go the whole road through the game, to show what it asks for and what it pays. Each line is a fight: what
/// the player had by then, how strong the enemy was in percent of that, the coins earned so far and those not spent, and for each seed
/// the percent of his soldiers who are left; below 0 he has lost, and the enemy has so much of his health left.
/// "content/README.md" tells how the tables should read, and what to change where they don't.
/// </summary>
internal static class RoadSuite
{
    public const string Name = "road";

    private const string Seeds = "seeds=", Seed = "seed=", Set = "weapons=";
    private const int DefaultSeeds = 3;

    /// <param name="words">
    /// Names of habits and of parts of the road; without any, all. "seeds=5" goes the road five times, "weapons=1245" with these four
    /// weapons. After "seed=2" the road is gone here and once, by one habit with one set of weapons, and each fight is told as JSON.
    /// </param>
    public static void Run(params string[] words)
    {
        if (ValueOf(words, Seed) is { } seed)
            Travel(int.Parse(seed), PlayerProfile.All.Single(playerProfile => words.Contains(playerProfile.Name)), SetOf(words)!, words);
        else
            Compare(words);
    }

    private static string? ValueOf(string[] words, string option) =>
        words.LastOrDefault(word => word.StartsWith(option, StringComparison.Ordinal))?[option.Length..];

    private static int[]? SetOf(string[] words) => ValueOf(words, Set)?.Select(digit => digit - '0').ToArray();

    private static void Travel(int seed, PlayerProfile playerProfile, int[] weapons, string[] parts)
    {
        Engine.Log.Enabled = false;
        using var simulatedPlayer = new SimulatedPlayer(seed) { WeaponSet = weapons };
        new GameRoute(simulatedPlayer, playerProfile, parts.Contains, fightResult =>
            Console.WriteLine(JsonSerializer.Serialize(fightResult))).Travel();
    }

    private static void Compare(string[] words)
    {
        var playerProfiles = OrAll(PlayerProfile.All.Where(playerProfile => words.Contains(playerProfile.Name)), PlayerProfile.All);
        var parts = OrAll(GameRoute.Parts.Intersect(words), GameRoute.Parts);
        string[] known = [.. PlayerProfile.All.Select(playerProfile => playerProfile.Name), .. GameRoute.Parts];
        if (words.Except(known).Any(word => ValueOf([word], Seeds) is null && ValueOf([word], Set) is null))
            throw new ArgumentException($"The road knows {string.Join(", ", known)}, {Seeds}3 and {Set}1236.");

        // Builds the content, once for all.
        new InstalledGame(isUpdating: false).Dispose();
        using var room = new SemaphoreSlim(Environment.ProcessorCount);
        var seeds = Enumerable.Range(1, int.Parse(ValueOf(words, Seeds) ?? $"{DefaultSeeds}")).ToArray();
        var journeys = playerProfiles.SelectMany(playerProfile =>
            (SetOf(words) is { } set ? [set] : playerProfile.WeaponSets).Select(weapons => (playerProfile, weapons)));
        var roads = journeys.Select(journey =>
            (journey, Task.WhenAll(seeds.Select(seed => Send(room, seed, journey.playerProfile, journey.weapons, parts)))));
        foreach (var ((playerProfile, weapons), fights) in roads.ToArray())
        {
            Console.WriteLine($"\n{playerProfile.Name}: {playerProfile.About}; weapons {string.Join(", ", weapons)}");
            FightResult[] all = [.. fights.Result.SelectMany(one => one)];
            Print(all);
            CastingComparison.Print([.. all.Where(fightResult => fightResult.Rehearsed.Length > 0)]);
            if (playerProfile.IsPersistent)
                PrintFurtherFights(fights.Result);
        }

        static T[] OrAll<T>(IEnumerable<T> chosen, T[] all) => chosen.Any() ? [.. chosen] : all;
    }

    private static async Task<List<FightResult>> Send(SemaphoreSlim room, int seed, PlayerProfile playerProfile, int[] weapons,
        string[] parts)
    {
        await room.WaitAsync();
        var fightResults = new List<FightResult>();
        await foreach (var line in WorkerProcess.Run([Name, $"{Seed}{seed}", playerProfile.Name, Set + string.Concat(weapons), .. parts]))
            fightResults.Add(JsonSerializer.Deserialize<FightResult>(line)!);
        room.Release();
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
            var coins = $"{fightResults.Average(fightResult => fightResult.Earned),9:N0}{fightResults.Average(fightResult => fightResult.Unspent),9:N0}";
            Console.WriteLine($"{first.Part,-15}{first.Name,-27}{first.Army,-32}{(first.Enemy > 0 ? $"{first.Enemy}%" : ""),5}{coins} {margins}");
        }
    }

    /// <summary>For each foe who has beaten somebody: how many further fights each needed to beat him, "never" if he gave up.</summary>
    private static void PrintFurtherFights(List<FightResult>[] roads)
    {
        Console.WriteLine("\nfurther fights after the first defeat, until the foe was beaten");
        var foes = roads.SelectMany(road => road.Where(fightResult => GameRoute.IsFloor(fightResult.Part)))
            .GroupBy(fightResult => (fightResult.Part, fightResult.Name));
        foreach (var foe in foes.Where(fightResults => fightResults.Any(fightResult => fightResult.Margin < 0f))
            .Select(fightResults => fightResults.Key))
        {
            var lastFights = roads.Select(road => road.Last(fightResult => (fightResult.Part, fightResult.Name) == foe));
            var needed = string.Concat(lastFights.Select(fightResult => fightResult.Margin > 0f ? $"{fightResult.Further,6}" : " never"));
            Console.WriteLine($"{foe.Part,-15}{foe.Name,-27}{needed}");
        }
    }

    /// <summary>A hair is 1, so that every fight shows who has won it.</summary>
    private static float InPercent(float margin) => Math.Sign(margin) * MathF.Ceiling(Math.Abs(margin) * 100f);
}
