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

    private const string Seeds = "seeds=", Seed = "seed=";
    private const int UsualSeeds = 3;

    /// <param name="words">
    /// Names of habits and of parts of the road; without any, all. "seeds=5" goes the road five times. After "seed=2" and one habit the
    /// road is gone here and once, and each fight is told as JSON.
    /// </param>
    public static void Run(params string[] words)
    {
        if (words is [var seed, var name, .. var parts] && seed.StartsWith(Seed, StringComparison.Ordinal))
            Travel(int.Parse(seed[Seed.Length..]), Habit.All.Single(habit => habit.Name == name), parts);
        else
            Compare(words);
    }

    private static void Travel(int seed, Habit habit, string[] parts)
    {
        Engine.Log.Enabled = false;
        using var traveller = new Traveller(seed);
        new Itinerary(traveller, habit, parts.Contains, fight => Console.WriteLine(JsonSerializer.Serialize(fight))).Travel();
    }

    private static void Compare(string[] words)
    {
        var seeds = words.LastOrDefault(word => word.StartsWith(Seeds, StringComparison.Ordinal));
        var habits = OrAll(Habit.All.Where(habit => words.Contains(habit.Name)), Habit.All);
        var parts = OrAll(Itinerary.Parts.Intersect(words), Itinerary.Parts);
        if (words.Except(Habit.All.Select(habit => habit.Name)).Except(Itinerary.Parts).Any(word => word != seeds))
            throw new ArgumentException($"The road knows {string.Join(", ", Habit.All.Select(habit => habit.Name).Concat(Itinerary.Parts))}.");

        // Builds the content, once for all.
        new InstalledGame(isUpdating: false).Dispose();
        using var room = new SemaphoreSlim(Environment.ProcessorCount);
        var roads = habits.Select(habit => Enumerable.Range(1, seeds is null ? UsualSeeds : int.Parse(seeds[Seeds.Length..]))
            .Select(seed => Send(room, [Name, $"{Seed}{seed}", habit.Name, .. parts])).ToArray()).ToArray();
        foreach (var (habit, fights) in habits.Zip(roads))
        {
            Fight[] all = [.. Task.WhenAll(fights).Result.SelectMany(one => one)];
            Print(habit, all);
            Rehearsal.Print([.. all.Where(fight => fight.Rehearsed.Length > 0)]);
        }

        static T[] OrAll<T>(IEnumerable<T> chosen, T[] all) => chosen.Any() ? [.. chosen] : all;
    }

    private static async Task<List<Fight>> Send(SemaphoreSlim room, string[] words)
    {
        await room.WaitAsync();
        var fights = new List<Fight>();
        await foreach (var line in Worker.Run(words))
            fights.Add(JsonSerializer.Deserialize<Fight>(line)!);
        room.Release();
        return fights;
    }

    private static void Print(Habit habit, Fight[] all)
    {
        Console.WriteLine($"\n{habit.Name}: {habit.About}");
        Console.WriteLine($"{"",-42}{"army",-32}{"enemy",5}{"earned",9}{"unspent",9}  soldiers left");
        foreach (var fights in all.GroupBy(fight => fight.Part).SelectMany(part => part.GroupBy(fight => (fight.Part, fight.Name))))
        {
            var (first, margins) = (fights.First(), string.Concat(fights.Select(fight => $"{InPercent(fight.Margin),5:+0;-0}")));
            var coins = $"{fights.Average(fight => fight.Earned),9:N0}{fights.Average(fight => fight.Unspent),9:N0}";
            Console.WriteLine($"{first.Part,-15}{first.Name,-27}{first.Army,-32}{(first.Enemy > 0 ? $"{first.Enemy}%" : ""),5}{coins} {margins}");
        }
    }

    /// <summary>A hair is 1, so that every fight shows who has won it.</summary>
    private static float InPercent(float margin) => Math.Sign(margin) * MathF.Ceiling(Math.Abs(margin) * 100f);
}
