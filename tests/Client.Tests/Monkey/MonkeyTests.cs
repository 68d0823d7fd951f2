/*
 * Plays three random sessions of 100 actions with a fixed seed, then requires an empty error list,
 * a visit to battle kind 11 and at least 15 distinct places.
 */
using Xunit;

public sealed class MonkeyTests
{
    /// <summary>"bench -- monkey" runs this for much longer.</summary>
    [Fact]
    public void Random_play_causes_no_errors_and_always_returns_home()
    {
        using var monkey = new Monkey(seed: 1);
        monkey.Play(sessions: 3, actionsPerSession: 100);
        Assert.True(monkey.Errors.Count == 0, string.Join("\n\n", monkey.Errors.Values));
        Assert.Contains(("battle", "11"), monkey.Visits.Visits.Keys);
        Assert.True(monkey.Visits.Visits.Count >= 15, $"The monkey has only reached {string.Join(", ", monkey.Visits.Visits.Keys)}.");
    }
}
