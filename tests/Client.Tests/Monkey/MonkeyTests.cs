using Xunit;

public sealed class MonkeyTests
{
    /// <summary>"bench -- monkey" lets it play for much longer.</summary>
    [Fact]
    public void A_monkey_meets_no_error_and_always_gets_home()
    {
        using var monkey = new Monkey(seed: 1);
        monkey.Play(outings: 3, deedsEach: 100);
        Assert.True(monkey.Errors.Count == 0, string.Join("\n\n", monkey.Errors.Values));
        Assert.Contains(("battle", "11"), monkey.Seen.Visits.Keys);
        Assert.True(monkey.Seen.Visits.Count >= 15, $"It has only seen {string.Join(", ", monkey.Seen.Visits.Keys)}.");
    }
}
