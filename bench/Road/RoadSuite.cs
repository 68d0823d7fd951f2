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
    private const int UsualSeeds = 3;

    /// <param name="words">
    /// Names of habits and of parts of the road; without any, all. "seeds=5" goes the road five times, "weapons=1245" with these four
    /// weapons. After "seed=2" the road is gone here and once, by one habit with one set of weapons, and each fight is told as JSON.
    /// </param>
    public static void Run(params string[] words)
    {
        if (ValueOf(words, Seed) is { } seed)
            Travel(int.Parse(seed), Habit.All.Single(habit => words.Contains(habit.Name)), SetOf(words)!, words);
        else
            Compare(words);
    }

    private static string? ValueOf(string[] words, string option) =>
        words.LastOrDefault(word => word.StartsWith(option, StringComparison.Ordinal))?[option.Length..];

    private static int[]? SetOf(string[] words) => ValueOf(words, Set)?.Select(digit => digit - '0').ToArray();

    private static void Travel(int seed, Habit habit, int[] weapons, string[] parts)
    {
        Engine.Log.Enabled = false;
        using var traveller = new Traveller(seed) { WeaponSet = weapons };
        new Itinerary(traveller, habit, parts.Contains, fight => Console.WriteLine(JsonSerializer.Serialize(fight))).Travel();
    }

    private static void Compare(string[] words)
    {
        var habits = OrAll(Habit.All.Where(habit => words.Contains(habit.Name)), Habit.All);
        var parts = OrAll(Itinerary.Parts.Intersect(words), Itinerary.Parts);
        string[] known = [.. Habit.All.Select(habit => habit.Name), .. Itinerary.Parts];
        if (words.Except(known).Any(word => ValueOf([word], Seeds) is null && ValueOf([word], Set) is null))
            throw new ArgumentException($"The road knows {string.Join(", ", known)}, {Seeds}3 and {Set}1236.");

        // Builds the content, once for all.
        new InstalledGame(isUpdating: false).Dispose();
        using var room = new SemaphoreSlim(Environment.ProcessorCount);
        var seeds = Enumerable.Range(1, int.Parse(ValueOf(words, Seeds) ?? $"{UsualSeeds}")).ToArray();
        var journeys = habits.SelectMany(habit => (SetOf(words) is { } set ? [set] : habit.WeaponSets).Select(weapons => (habit, weapons)));
        var roads = journeys.Select(one => (one, Task.WhenAll(seeds.Select(seed => Send(room, seed, one.habit, one.weapons, parts)))));
        foreach (var ((habit, weapons), fights) in roads.ToArray())
        {
            Console.WriteLine($"\n{habit.Name}: {habit.About}; weapons {string.Join(", ", weapons)}");
            Fight[] all = [.. fights.Result.SelectMany(one => one)];
            Print(all);
            Rehearsal.Print([.. all.Where(fight => fight.Rehearsed.Length > 0)]);
            if (habit.IsPersistent)
                PrintFurtherFights(fights.Result);
        }

        static T[] OrAll<T>(IEnumerable<T> chosen, T[] all) => chosen.Any() ? [.. chosen] : all;
    }

    private static async Task<List<Fight>> Send(SemaphoreSlim room, int seed, Habit habit, int[] weapons, string[] parts)
    {
        await room.WaitAsync();
        var fights = new List<Fight>();
        await foreach (var line in Worker.Run([Name, $"{Seed}{seed}", habit.Name, Set + string.Concat(weapons), .. parts]))
            fights.Add(JsonSerializer.Deserialize<Fight>(line)!);
        room.Release();
        return fights;
    }

    private static void Print(Fight[] all)
    {
        Console.WriteLine($"{"",-42}{"army",-32}{"enemy",5}{"earned",9}{"unspent",9}  soldiers left");
        foreach (var fights in all.GroupBy(fight => fight.Part).SelectMany(part => part.GroupBy(fight => (fight.Part, fight.Name))))
        {
            var (first, margins) = (fights.First(), string.Concat(fights.Select(fight => $"{InPercent(fight.Margin),5:+0;-0}")));
            var coins = $"{fights.Average(fight => fight.Earned),9:N0}{fights.Average(fight => fight.Unspent),9:N0}";
            Console.WriteLine($"{first.Part,-15}{first.Name,-27}{first.Army,-32}{(first.Enemy > 0 ? $"{first.Enemy}%" : ""),5}{coins} {margins}");
        }
    }

    /// <summary>For each foe who has beaten somebody: how many further fights each needed to beat him, "never" if he gave up.</summary>
    private static void PrintFurtherFights(List<Fight>[] roads)
    {
        Console.WriteLine("\nfurther fights after the first defeat, until the foe was beaten");
        var foes = roads.SelectMany(road => road.Where(fight => Itinerary.IsFloor(fight.Part))).GroupBy(fight => (fight.Part, fight.Name));
        foreach (var foe in foes.Where(fights => fights.Any(fight => fight.Margin < 0f)).Select(fights => fights.Key))
        {
            var lastFights = roads.Select(road => road.Last(fight => (fight.Part, fight.Name) == foe));
            var needed = string.Concat(lastFights.Select(fight => fight.Margin > 0f ? $"{fight.Further,6}" : " never"));
            Console.WriteLine($"{foe.Part,-15}{foe.Name,-27}{needed}");
        }
    }

    /// <summary>A hair is 1, so that every fight shows who has won it.</summary>
    private static float InPercent(float margin) => Math.Sign(margin) * MathF.Ceiling(Math.Abs(margin) * 100f);
}
