namespace Bench;

/// <summary>Every corps fights the same bouts, to show that it works, that all its abilities do, and that it is fair.</summary>
internal static class MusterSuite
{
    public const string Name = "muster";

    private const int FaultsShown = 3;

    /// <param name="ids">Of the corps to muster; none stands for all.</param>
    public static void Run(params int[] ids)
    {
        using var game = new TestBattle(battle: null, show: _ => { }) { ExpectsErrors = true };
        Console.WriteLine("Margins: percent of the winner's health left, against assault, defenders, raiders, shooters and casters.");
        List<Trial> trials = [];
        foreach (var id in ids.Length > 0 ? ids : game.KeysOf("CorpsRows"))
        {
            trials.Add(new Trial(game, Recruit.Read(game, id)).Run());
            Print(trials[^1]);
        }
        Measure.Print("kinds_fighting", trials.GroupBy(t => t.Corps.Kind).Count(kind => kind.All(t => t.IsFighting)), "kinds");
        Measure.Print("silent_skills", trials.Sum(trial => trial.Silent.Count), "skills");
        Measure.Print("lopsided_corps", trials.Count(trial => trial.IsLopsided), "corps");
    }

    private static void Print(Trial trial)
    {
        var corps = trial.Corps;
        var margins = string.Concat(trial.Margins.Select(margin => $"{margin * 100,4:+0;-0}"));
        var abilities = corps.Abilities.Select(ability => trial.Silent.Contains(ability.Key) ? $"SILENT {ability.Value}" : ability.Value);
        Console.WriteLine(
            $"{corps.Id} {corps.Name,-22} {corps.Kind,-16} won {trial.Won}/{trial.Margins.Count} [{margins} ] "
            + $"damage {trial.Damage,6} healing {trial.Healing,6}  {(trial.IsLopsided ? "LOPSIDED  " : "")}{string.Join(", ", abilities)}");
        foreach (var fault in trial.Faults.Distinct().Take(FaultsShown))
            Console.WriteLine($"    FAULT {fault.TrimEnd()}");
    }
}
