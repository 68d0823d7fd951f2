namespace Bench;

/// <summary>
/// Balance test. Every corps fights the same battles, to show that it works, that all its abilities have an effect, and that it is fair.
/// Then everything that supports an army, from soul hearts to traps, must make a difference in a battle.
/// </summary>
internal static class MusterSuite
{
    public const string Name = "muster";

    private const string AllSupport = "support";
    private const string OnlyLevels = "levels";
    private const string Seed = "seed=";
    private const int MaxShownErrors = 3;

    /// <param name="words">
    /// Ids of corps, and the word "support"; without any, everything. "levels" only checks whether the skills' levels have an effect.
    /// "seed=8" uses other random seeds.
    /// </param>
    public static void Run(params string[] words)
    {
        var seed = words.LastOrDefault(word => word.StartsWith(Seed, StringComparison.Ordinal)) ?? Seed + 1;
        string[] chosen = [.. words.Except([seed, OnlyLevels])];
        var firstSeed = int.Parse(seed[Seed.Length..]);
        if (words.Contains(OnlyLevels))
        {
            (chosen.Length == 0 ? CheckAllLevels(seed) : CheckLevels(chosen, firstSeed)).Print();
            return;
        }
        Console.WriteLine(BalanceSummary.Legend);
        (chosen.Length == 0 ? CheckAll(seed) : CheckCorps(chosen, firstSeed)).Print();
    }

    /// <summary>
    /// Splits the work among several processes, as each can hold only one game. Corps of a kind stay together, since the kind counts once.
    /// </summary>
    private static BalanceSummary CheckAll(string seed)
    {
        using var game = NewGame();
        CorpsInfo[] corps = [.. game.KeysOf("CorpsRows").Select(id => CorpsInfo.Read(game, id))];
        var tried = corps.SelectMany(one => one.Abilities)
            .Concat(SupportAbilities.All(game).SelectMany(supportAbilities => supportAbilities.Abilities));
        var untried = game.KeysOf("SkillTexts").Except(tried.SelectMany(ability => ability.Numbers)).ToArray();
        // Abilities of the content that this test cannot bring into a battle also count as having no effect.
        if (untried.Length > 0)
            Print("not tested", new AbilityDetector(game, [.. untried.Select(number => Ability.Read(game, number))]));

        var kinds = corps.GroupBy(one => one.Kind, one => $"{one.Id}").Select(kind => kind.ToArray());
        return WorkerProcesses.RunBalanceTest([[AllSupport], .. kinds], seed) + new BalanceSummary(0, untried.Length, 0, 0);
    }

    private static BalanceSummary CheckCorps(string[] chosen, int seed)
    {
        using var game = NewGame();
        var corpsBalances = chosen.Except([AllSupport]).Select(id => TestCorps(game, int.Parse(id), seed)).ToList();
        var abilityDetectors = corpsBalances.ConvertAll(corpsBalance => corpsBalance.Detector);
        if (chosen.Contains(AllSupport))
            abilityDetectors.AddRange(SupportAbilities.All(game)
                .Select(supportAbilities => Print($"{supportAbilities.Name,-12}", supportAbilities.Check(game, seed))));
        return new BalanceSummary(
            corpsBalances.GroupBy(corpsBalance => corpsBalance.Corps.Kind).Count(kind => kind.All(corpsBalance => corpsBalance.IsFighting)),
            abilityDetectors.Sum(abilityDetector => abilityDetector.WithoutEffect.Count),
            corpsBalances.Count(corpsBalance => corpsBalance.IsLopsided),
            corpsBalances.Count(corpsBalance => corpsBalance.IsMispriced));
    }

    private static BalanceSummary CheckAllLevels(string seed)
    {
        using var game = NewGame();
        string[] corps = [.. game.KeysOf("CorpsRows").Where(id => !CorpsInfo.Read(game, id).IsEnemyOnly).Select(id => $"{id}")];
        return WorkerProcesses.RunBalanceTest([[AllSupport], .. corps.Select(id => new[] { id })], seed, OnlyLevels);
    }

    private static BalanceSummary CheckLevels(string[] chosen, int seed)
    {
        using var game = NewGame();
        var abilityDetectors = chosen.Except([AllSupport]).Select(id => Print(id, LevelEffectCheck.CheckCorps(game, int.Parse(id), seed)))
            .ToList();
        if (chosen.Contains(AllSupport))
            abilityDetectors.AddRange(LevelEffectCheck.CheckWeapons(game, seed).Select(weapon => Print(weapon.Name, weapon.Detector)));
        return new BalanceSummary(0, 0, 0, 0, abilityDetectors.Sum(abilityDetector => abilityDetector.WithoutEffect.Count));
    }

    private static TestBattle NewGame() => new(battle: null, show: _ => { }) { ExpectsErrors = true };

    private static CorpsBalance TestCorps(TestBattle game, int id, int seed)
    {
        var corpsBalance = new CorpsBalance(game, CorpsInfo.Read(game, id)).Run(seed);
        var margins = string.Concat(corpsBalance.Margins.Select(margin =>
            $"{Math.Sign(margin) * Math.Ceiling(Math.Abs(margin) * 100),4:+0;-0}"));
        Print(
            $"{id} {corpsBalance.Corps.Name,-22} {corpsBalance.Corps.Kind,-16} "
            + $"won {corpsBalance.Won}/{corpsBalance.Margins.Count} [{margins} ] "
            + $"damage {corpsBalance.Damage,6} healing {corpsBalance.Healing,6} worth {corpsBalance.RelativeStrengthPercent,3:+0;-0}"
            + $"{(corpsBalance.IsLopsided ? "  LOPSIDED" : "")}{(corpsBalance.IsMispriced ? "  MISPRICED" : "")}",
            corpsBalance.Detector);
        return corpsBalance;
    }

    private static AbilityDetector Print(string head, AbilityDetector abilityDetector)
    {
        var names = abilityDetector.Abilities.Select(ability =>
            abilityDetector.WithoutEffect.Contains(ability) ? $"NO EFFECT {ability.Name}" : ability.Name);
        Console.WriteLine($"{head}  {string.Join(", ", names)}");
        foreach (var error in abilityDetector.Errors.Distinct().Take(MaxShownErrors))
            Console.WriteLine($"    ERROR {error.TrimEnd()}");
        return abilityDetector;
    }
}
