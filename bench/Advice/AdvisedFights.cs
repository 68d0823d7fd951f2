using Engine;

namespace Bench;

/// <summary>Fights the battles of a player who follows the game's advice, and keeps what it says after a defeat.</summary>
internal sealed class AdvisedFights(TestBattle game, SimulatedPlayer player, AdviceReader reader, AdviceLog log)
{
    /// <summary>The result of a fight that is lost.</summary>
    public const string Defeat = "defeat";

    private const string ByHand = "hand", Shields = "shields";

    public int Count { get; private set; }

    /// <summary>The sentence after the last defeat, until the player has followed it; null after a victory.</summary>
    public AdviceText? Sentence { get; set; }

    /// <summary>The node of the last defeat on a floor.</summary>
    public int Victor { get; private set; }

    /// <summary>Fights the battle that has been started. Returns false after a defeat; to wound a warlord is none.</summary>
    /// <param name="stage">The challenge of the city and its stage; null on a floor.</param>
    public bool Fight(string? stage = null)
    {
        game.AwaitDeployment();
        var foe = player.EvaluateText("Text(Battle.Current.name)");
        var isByHand = stage is null && Sentence?.Subject == ByHand;
        player.FightToResult(isByHand ? ManualCastingSkill.Beginner : null);
        Count++;
        var outcome = player.EvaluateText($"Battle.Result.won and 'victory' or Battle.Result.gain and 'gain' or '{Defeat}'");
        var isLost = outcome == Defeat;
        log.Report(stage is null ? AdviceEventKind.Fight : AdviceEventKind.FightForCoins, stage ?? foe, outcome);
        var note = isLost ? reader.ReadNote() : [];
        foreach (var line in note)
            log.Judge(line);
        // The first line can be about the battle; what to do next is in the last one.
        Sentence = note.LastOrDefault();
        if (isLost && stage is null)
            Victor = player.EvaluateNumber("Battle.Current.reward");
        CloseResult();
        return !isLost;
    }

    private void CloseResult()
    {
        TestPlayerInput.Touch("Result/home");
        game.Await(() => TestPlayerInput.Find("Result") is null && reader.Screen is not ("" or "Result" or "Fight"));
        Time.Scale = 1f;
        if (Sentence?.Subject != Shields)
            return;
        // He does that at the next deployment, which changes the line-up.
        player.Run("AdviceFacts.PutShieldsInFront()");
        Sentence = null;
    }
}
