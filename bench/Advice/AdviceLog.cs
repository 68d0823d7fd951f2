using System.Text.Json;

namespace Bench;

/// <summary>Judges what the game tells a player, and prints everything that happens to him: a line of JSON for each event.</summary>
internal sealed class AdviceLog(int seed, AdviceReader reader)
{
    public void Report(AdviceEventKind kind, string subject, string result = "")
    {
        var facts = reader.ReadFacts();
        Console.WriteLine(JsonSerializer.Serialize(new AdviceEvent(seed, kind, subject, result, facts.Floor, facts.Coins, facts.Strength)));
    }

    public void Judge(AdviceText text) => Report(text, AdviceJudge.FindFalsehood(text, reader.ReadFacts()) ?? "");

    /// <summary>Reports a text that the player has been shown, with the reason why it is false; "" if it is true.</summary>
    public void Report(AdviceText text, string falsehood) => Report(AdviceEventKind.Advice, $"{text.Key}: {text.Text}", falsehood);

    /// <summary>Reports the texts of the game that nothing judges.</summary>
    public void ReportUnjudged()
    {
        foreach (var key in AdviceJudge.FindUnjudged(reader.TextKeys))
            Report(new AdviceText(key, ""), AdviceJudge.NoClaims);
    }
}
