namespace Bench;

/// <summary>
/// Every corps fights the same bouts, to show that it works, that all its abilities do, and that it is fair. Then all that supports an
/// army, from soul hearts to traps, must make a difference in a battle.
/// </summary>
internal static class MusterSuite
{
    public const string Name = "muster";

    private const string AllSupport = "support";
    private const string OnlyLevels = "levels";
    private const string Seed = "seed=";
    private const int FaultsShown = 3;

    /// <param name="words">
    /// Ids of corps, and the word "support"; nothing stands for all. With "levels" it only asks whether their levels do something.
    /// "seed=8" fights with other seeds.
    /// </param>
    public static void Run(params string[] words)
    {
        var seed = words.LastOrDefault(word => word.StartsWith(Seed, StringComparison.Ordinal)) ?? Seed + 1;
        string[] chosen = [.. words.Except([seed, OnlyLevels])];
        var firstSeed = int.Parse(seed[Seed.Length..]);
        if (words.Contains(OnlyLevels))
        {
            (chosen.Length == 0 ? OfAllLevels(seed) : OfLevels(chosen, firstSeed)).Print();
            return;
        }
        Console.WriteLine(Tally.Legend);
        (chosen.Length == 0 ? OfAll(seed) : Of(chosen, firstSeed)).Print();
    }

    /// <summary>A process holds one game, so several share the work. The corps of a kind stay together, for it counts once.</summary>
    private static Tally OfAll(string seed)
    {
        using var game = NewGame();
        Recruit[] corps = [.. game.KeysOf("CorpsRows").Select(id => Recruit.Read(game, id))];
        var tried = corps.SelectMany(one => one.Abilities).Concat(Support.All(game).SelectMany(support => support.Abilities));
        var untried = game.KeysOf("SkillTexts").Except(tried.SelectMany(ability => ability.Numbers)).ToArray();
        // What the content has and the muster does not know how to bring into a battle is silent too.
        if (untried.Length > 0)
            Print("in no battle", new Hearing(game, [.. untried.Select(number => Ability.Read(game, number))]));

        var kinds = corps.GroupBy(one => one.Kind, one => $"{one.Id}").Select(kind => kind.ToArray());
        return Workers.Share([[AllSupport], .. kinds], seed) + new Tally(0, untried.Length, 0, 0);
    }

    private static Tally Of(string[] chosen, int seed)
    {
        using var game = NewGame();
        var trials = chosen.Except([AllSupport]).Select(id => Try(game, int.Parse(id), seed)).ToList();
        var hearings = trials.ConvertAll(trial => trial.Hearing);
        if (chosen.Contains(AllSupport))
            hearings.AddRange(Support.All(game).Select(support => Print($"{support.Name,-12}", support.Hear(game, seed))));
        return new Tally(
            trials.GroupBy(trial => trial.Corps.Kind).Count(kind => kind.All(trial => trial.IsFighting)),
            hearings.Sum(hearing => hearing.Silent.Count),
            trials.Count(trial => trial.IsLopsided),
            trials.Count(trial => trial.IsMispriced));
    }

    private static Tally OfAllLevels(string seed)
    {
        using var game = NewGame();
        string[] corps = [.. game.KeysOf("CorpsRows").Where(id => !Recruit.Read(game, id).IsEnemyOnly).Select(id => $"{id}")];
        return Workers.Share([[AllSupport], .. corps.Select(id => new[] { id })], seed, OnlyLevels);
    }

    private static Tally OfLevels(string[] chosen, int seed)
    {
        using var game = NewGame();
        var hearings = chosen.Except([AllSupport]).Select(id => Print(id, Levels.OfCorps(game, int.Parse(id), seed))).ToList();
        if (chosen.Contains(AllSupport))
            hearings.AddRange(Levels.OfWeapons(game, seed).Select(weapon => Print(weapon.Name, weapon.Hearing)));
        return new Tally(0, 0, 0, 0, hearings.Sum(hearing => hearing.Silent.Count));
    }

    private static TestBattle NewGame() => new(battle: null, show: _ => { }) { ExpectsErrors = true };

    private static Trial Try(TestBattle game, int id, int seed)
    {
        var trial = new Trial(game, Recruit.Read(game, id)).Run(seed);
        var margins = string.Concat(trial.Margins.Select(margin => $"{Math.Sign(margin) * Math.Ceiling(Math.Abs(margin) * 100),4:+0;-0}"));
        Print(
            $"{id} {trial.Corps.Name,-22} {trial.Corps.Kind,-16} won {trial.Won}/{trial.Margins.Count} [{margins} ] "
            + $"damage {trial.Damage,6} healing {trial.Healing,6} worth {trial.Worth,3:+0;-0}"
            + $"{(trial.IsLopsided ? "  LOPSIDED" : "")}{(trial.IsMispriced ? "  MISPRICED" : "")}",
            trial.Hearing);
        return trial;
    }

    private static Hearing Print(string head, Hearing hearing)
    {
        var names = hearing.Abilities.Select(ability => hearing.Silent.Contains(ability) ? $"SILENT {ability.Name}" : ability.Name);
        Console.WriteLine($"{head}  {string.Join(", ", names)}");
        foreach (var fault in hearing.Faults.Distinct().Take(FaultsShown))
            Console.WriteLine($"    FAULT {fault.TrimEnd()}");
        return hearing;
    }
}
