using System.Globalization;
using System.Text.Json;

namespace Bench;

/// <summary>
/// Simulated players who do only what the game's arrows and sentences tell them. Shows whether they reach the ending, and whether all that
/// they are told is true. "content/README.md" describes how to read the tables.
/// </summary>
internal static class AdviceSuite
{
    public const string Name = "advice";

    private const string Seeds = "seeds=", First = "first=", Seed = "seed=", Eager = "eager";
    private const int DefaultSeeds = 8;

    /// <param name="words">
    /// "seeds=4" plays four games instead of eight, "first=9" begins with the ninth seed, and with "eager" the players repeat each purchase
    /// as long as they can. With "seed=2" this process itself plays once, and prints each event as JSON.
    /// </param>
    public static void Run(params string[] words)
    {
        if (ValueOf(words, Seed) is { } seed)
            PlayOnce(seed, words.Contains(Eager));
        else if (words.All(word => word == Eager || ValueOf([word], Seeds) is not null || ValueOf([word], First) is not null))
            PlayAll(ValueOf(words, First) ?? 1, ValueOf(words, Seeds) ?? DefaultSeeds, words.Contains(Eager) ? [Eager] : []);
        else
            throw new ArgumentException($"Unknown argument. Known are {Seeds}{DefaultSeeds}, {First}1, {Seed}1 and {Eager}.");
    }

    private static int? ValueOf(string[] words, string option) =>
        words.LastOrDefault(word => word.StartsWith(option, StringComparison.Ordinal)) is { } word
            ? int.Parse(word[option.Length..], CultureInfo.InvariantCulture) : null;

    private static void PlayOnce(int seed, bool isEager)
    {
        Engine.Log.Enabled = false;
        using var follower = new AdviceFollower(seed, isEager);
        follower.Play();
    }

    private static void PlayAll(int first, int count, string[] options)
    {
        // Builds the content, which the workers cannot do in parallel.
        new InstalledGame(isUpdating: false).Dispose();
        var events = new List<AdviceEvent>();
        WorkerProcesses.Run(Enumerable.Range(first, count).Select(seed => (string[])[Name, $"{Seed}{seed}", .. options]), line =>
            events.Add(JsonSerializer.Deserialize<AdviceEvent>(line)!));
        var games = events.GroupBy(one => one.Seed).OrderBy(game => game.Key);
        AdviceTables.Print([.. games.Select(game => new AdvisedGame(game.Key, [.. game]))]);
    }
}
