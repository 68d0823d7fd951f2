namespace Bench;

/// <summary>
/// A variant of a battle that is fought without its reward, before the player fights it on Auto. With the same army it shows what manual
/// casting is worth against Auto, and what more training would be worth, so that the one can be expressed in levels of the other.
/// </summary>
/// <param name="Levels">Levels added to all corps; just enough to raise their skills by one level.</param>
internal sealed record CastingComparison(string Name, ManualCastingSkill? CastingSkill, int Levels = 0)
{
    public static readonly CastingComparison[] All =
        [new("trained", CastingSkill: null, Levels: 5), new("beginner", ManualCastingSkill.Beginner), new("good", ManualCastingSkill.Good)];

    /// <summary>Prints the mean margin of each fight and of each floor in percent, for Auto and for every variant.</summary>
    public static void Print(FightResult[] all)
    {
        if (all.Length == 0)
            return;
        Console.WriteLine($"\n{"",-42}{"Auto",9}{string.Concat(All.Select(one => $"{one.Name,9}"))}");
        foreach (var floor in all.GroupBy(fightResult => fightResult.Part))
        {
            foreach (var fightResults in floor.GroupBy(fightResult => fightResult.Name))
                Print(floor.Key, fightResults.Key, MeansOf(fightResults));
            var means = MeansOf(floor);
            Print(floor.Key, "all", means);
            var level = (means[1] - means[0]) / All[0].Levels;
            var worth = All.Zip(means[1..]).Skip(1)
                .Select(variant => $"{variant.First.Name} {(variant.Second - means[0]) / level:+0.0;-0.0}");
            Console.WriteLine($"{floor.Key,-15}manual casting, in levels of training: {string.Join(", ", worth)}");
        }
    }

    private static void Print(string floor, string name, float[] means) =>
        Console.WriteLine($"{floor,-15}{name,-27}{string.Concat(means.Select(mean => $"{mean * 100f,9:+0;-0}"))}");

    private static float[] MeansOf(IEnumerable<FightResult> fightResults) =>
    [
        fightResults.Average(fightResult => fightResult.Margin),
        .. All.Select((_, variant) => fightResults.Average(fightResult => fightResult.ComparisonMargins[variant])),
    ];
}
