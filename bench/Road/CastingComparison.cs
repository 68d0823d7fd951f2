namespace Bench;

/// <summary>
/// A way to fight a battle in which the traveller then lets the game cast. With the same army it shows what a hand is worth against
/// Auto, and what more training would be: so the one can be told in levels of the other.
/// </summary>
/// <param name="Levels">So many more all his corps have: as many as bring their skills a level.</param>
internal sealed record CastingComparison(string Name, ManualCastingSkill? Hand, int Levels = 0)
{
    public static readonly CastingComparison[] All =
        [new("trained", Hand: null, Levels: 5), new("beginner", ManualCastingSkill.Beginner), new("good", ManualCastingSkill.Good)];

    /// <summary>The mean margin of each fight and of each floor, for Auto and for every rehearsal, in percent.</summary>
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
            var worth = All.Zip(means[1..]).Skip(1).Select(hand => $"{hand.First.Name} {(hand.Second - means[0]) / level:+0.0;-0.0}");
            Console.WriteLine($"{floor.Key,-15}a hand's worth in levels of training: {string.Join(", ", worth)}");
        }
    }

    private static void Print(string floor, string name, float[] means) =>
        Console.WriteLine($"{floor,-15}{name,-27}{string.Concat(means.Select(mean => $"{mean * 100f,9:+0;-0}"))}");

    private static float[] MeansOf(IEnumerable<FightResult> fightResults) =>
        [fightResults.Average(fightResult => fightResult.Margin),
        .. All.Select((_, way) => fightResults.Average(fightResult => fightResult.Rehearsed[way]))];
}
