/*
 * Starts the game on a Chinese system up to the first deployment and checks the label of the
 * player's side: Chinese with the offered update, English with the package alone.
 */
using Xunit;

public sealed class FirstLanguageTests
{
    [Theory]
    [InlineData(true, "我军")]
    [InlineData(false, "Your army")]
    public void First_battle_uses_the_system_language_if_available(bool isOffered, string side)
    {
        using var game = new InstalledGame(isUpdating: isOffered) { ShowsOpening = true, Locale = "zh_CN.UTF-8" };
        game.Start();
        TestPlayerInput.Touch("Opening");
        RealTime.RunUntil(() => TestPlayerInput.Find("Deployment") is not null);
        Assert.Equal(side, TestPlayerInput.Find("Deployment/strength/own/1")!.Text);
    }
}
