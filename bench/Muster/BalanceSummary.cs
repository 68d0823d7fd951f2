namespace Bench;

/// <summary>The totals of a balance test, or of one worker's part of it.</summary>
/// <param name="SilentSkills">Number of abilities without any effect.</param>
/// <param name="DeadLevels">Number of skill levels without an effect. Only from a test of levels, which has no other figure.</param>
internal readonly record struct BalanceSummary(
    int KindsFighting, int SilentSkills, int LopsidedCorps, int MispricedCorps, int? DeadLevels = null)
{
    public const string Legend = "Margins: percent of health that the winner has left, against assault, defenders, raiders, shooters and "
        + "casters. Worth: the same for a mixed army with this corps in place of a plain one, against the original army.";

    private const string Kinds = "kinds_fighting";
    private const string Silent = "silent_skills";
    private const string Lopsided = "lopsided_corps";
    private const string Mispriced = "mispriced_corps";
    private const string Dead = "dead_levels";

    public static BalanceSummary operator +(BalanceSummary a, BalanceSummary b) =>
        new(a.KindsFighting + b.KindsFighting, a.SilentSkills + b.SilentSkills, a.LopsidedCorps + b.LopsidedCorps,
            a.MispricedCorps + b.MispricedCorps, a.DeadLevels is null ? b.DeadLevels : a.DeadLevels + (b.DeadLevels ?? 0));

    /// <summary>Parses a line of <see cref="Print"/>; null for any other line.</summary>
    public static BalanceSummary? Parse(string line) => line.Split(' ') switch
    {
        [Kinds, var count, _] => new BalanceSummary(int.Parse(count), 0, 0, 0),
        [Silent, var count, _] => new BalanceSummary(0, int.Parse(count), 0, 0),
        [Lopsided, var count, _] => new BalanceSummary(0, 0, int.Parse(count), 0),
        [Mispriced, var count, _] => new BalanceSummary(0, 0, 0, int.Parse(count)),
        [Dead, var count, _] => new BalanceSummary(0, 0, 0, 0, int.Parse(count)),
        _ => null,
    };

    public void Print()
    {
        if (DeadLevels is { } dead)
        {
            Measure.Print(Dead, dead, "skills");
            return;
        }
        Measure.Print(Kinds, KindsFighting, "kinds");
        Measure.Print(Silent, SilentSkills, "skills");
        Measure.Print(Lopsided, LopsidedCorps, "corps");
        Measure.Print(Mispriced, MispricedCorps, "corps");
    }
}
