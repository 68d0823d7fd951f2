namespace Bench;

/// <summary>
/// Every corps fights the same bouts, to show that it works, that all its abilities do, and that it is fair. Then all that supports an
/// army, from soul hearts to traps, must make a difference in a battle.
/// </summary>
internal static class MusterSuite
{
    public const string Name = "muster";

    private const string AllSupport = "support";
    private const int FaultsShown = 3;

    /// <param name="chosen">Ids of corps, and the word "support"; nothing stands for all.</param>
    public static void Run(params string[] chosen)
    {
        using var game = new TestBattle(battle: null, show: _ => { }) { ExpectsErrors = true };
        var isWhole = chosen.Length == 0;
        Console.WriteLine("Margins: percent of the winner's health left, against assault, defenders, raiders, shooters and casters.");
        var ids = isWhole ? game.KeysOf("CorpsRows") : chosen.Except([AllSupport]).Select(int.Parse);
        var trials = ids.Select(id => Try(game, id)).ToList();
        var hearings = trials.ConvertAll(trial => trial.Hearing);
        if (isWhole || chosen.Contains(AllSupport))
            hearings.AddRange(Support.All(game).Select(support => Print($"{support.Name,-12}", support.Hear(game))));
        if (isWhole && Untried(game, hearings) is [_, ..] untried)
            hearings.Add(Print("in no battle", new Hearing(game, untried)));

        var kinds = trials.GroupBy(trial => trial.Corps.Kind);
        Measure.Print("kinds_fighting", kinds.Count(kind => kind.All(trial => trial.IsFighting)), "kinds");
        Measure.Print("silent_skills", hearings.Sum(hearing => hearing.Silent.Count), "skills");
        Measure.Print("lopsided_corps", trials.Count(trial => trial.IsLopsided), "corps");
    }

    private static Trial Try(TestBattle game, int id)
    {
        var trial = new Trial(game, Recruit.Read(game, id)).Run();
        var margins = string.Concat(trial.Margins.Select(margin => $"{Math.Sign(margin) * Math.Ceiling(Math.Abs(margin) * 100),4:+0;-0}"));
        Print(
            $"{id} {trial.Corps.Name,-22} {trial.Corps.Kind,-16} won {trial.Won}/{trial.Margins.Count} [{margins} ] "
            + $"damage {trial.Damage,6} healing {trial.Healing,6}{(trial.IsLopsided ? "  LOPSIDED" : "")}",
            trial.Hearing);
        return trial;
    }

    /// <summary>What the content has and the muster does not know how to bring into a battle is silent too.</summary>
    private static Ability[] Untried(TestBattle game, List<Hearing> hearings)
    {
        var tried = hearings.SelectMany(hearing => hearing.Abilities).SelectMany(ability => ability.Numbers);
        return [.. game.KeysOf("SkillTexts").Except(tried).Select(number => Ability.Read(game, number))];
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
