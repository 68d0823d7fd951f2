using Xunit;

public sealed class FirstLanguageTests
{
    [Theory]
    [InlineData(true, "我军")]
    [InlineData(false, "Your army")]
    public void The_first_battle_speaks_the_language_of_the_machine_if_that_can_be_had(bool isOffered, string side)
    {
        using var game = new InstalledGame(isUpdating: isOffered) { ShowsOpening = true, Locale = "zh_CN.UTF-8" };
        game.Start();
        Finger.Touch("Opening");
        RealTime.Until(() => Finger.Find("Deployment") is not null);
        Assert.Equal(side, Finger.Find("Deployment/strength/own/1")!.Text);
    }
}
