namespace Bench;

/// <summary>The game of one player who follows the advice, with all its events in their order.</summary>
internal sealed record AdvisedGame(int Seed, AdviceEvent[] Events)
{
    /// <summary>The last event: how far he got, and why he gave up if he did not reach the ending.</summary>
    public AdviceEvent End => Events[^1];

    public bool HasReachedEnding => End.Subject == AdviceFollower.Ending;

    public AdviceEvent[] Fights { get; } = [.. Events.Where(one => one.Kind is AdviceEventKind.Fight or AdviceEventKind.FightForCoins)];

    public AdviceEvent[] FalseTexts { get; } = [.. Events.Where(one => one.Kind == AdviceEventKind.Advice && one.Result != "")];

    public int Defeats => Fights.Count(IsDefeat);

    /// <summary>The enemies on the floors who have beaten him, with the number of further fights until he won, or null.</summary>
    public Dictionary<string, int?> FurtherFights => Fights.Where(fight => fight.Kind == AdviceEventKind.Fight && IsDefeat(fight))
        .Select(fight => fight.Subject).Distinct().ToDictionary(enemy => enemy, CountFurtherFights);

    public int Count(AdviceEventKind kind) => Events.Count(one => one.Kind == kind);

    private static bool IsDefeat(AdviceEvent fight) => fight.Result == AdvisedFights.Defeat;

    private int? CountFurtherFights(string enemy)
    {
        var firstDefeat = Array.FindIndex(Fights, fight => fight.Subject == enemy && IsDefeat(fight));
        var victory = Array.FindIndex(Fights, firstDefeat, fight => fight.Subject == enemy && !IsDefeat(fight));
        return victory < 0 ? null : victory - firstDefeat;
    }
}
