/*
 * Breaks the Lua script of one screen at a time, opens that screen and checks that a notice
 * appears and the city remains usable. The two constants hold the Lua code that does the damage,
 * with X standing for the screen's name, and AwaitNotice confirms and clears each failure before
 * the next.
 */
using Xunit;

/// <summary>Errors in the scripts of screens, after which the player must still have a way on.</summary>
public sealed class BrokenScreenTests : IDisposable
{
    /// <summary>
    /// Clearing package.loaded makes the next require run a loader again, and require looks in
    /// package.preload first, where it now meets the error.
    /// </summary>
    private const string FailToLoad =
        "package.loaded['Screens.X'] = nil package.preload['Screens.X'] = function() error 'broken' end";
    /// <summary>
    /// Here the script still loads, and the error comes only when the screen is opened.
    /// </summary>
    private const string FailToOpen = "require('Screens.X').Open = function() error 'broken' end";

    private readonly TestBattle game = new(null) { ExpectsErrors = true };

    public void Dispose() => game.Dispose();

    [Fact]
    public void The_city_stays_open_if_the_script_of_a_screen_cannot_be_loaded()
    {
        game.Run("CityView = Screens.CurrentView()");
        foreach (var (screen, building) in new[] { ("Corps", "corps"), ("Challenge", "arena") })
        {
            game.Run(FailToLoad.Replace("X", screen));
            TestPlayerInput.Touch($"Home/{building}");
            AwaitNotice();
            Assert.True(game.Evaluate("Screens.CurrentView() == CityView") is true);
        }
        TestPlayerInput.Touch("Home/lineUp");
        game.Await(() => TestPlayerInput.CanTouch("LineUp/header/back"));
    }

    [Fact]
    public void The_player_returns_to_the_city_if_a_screen_fails_elsewhere()
    {
        (string Screen, string Opening)[] screens =
        [
            ("Corps", "Screens.Show 'Corps'"),
            ("Floor", "Campaign.Enter()"),
            ("World", "World.Open()"),
            ("Fight", "Battle.Start { enemy = { 101 }, startDelay = 0 }"),
            ("Deployment", "Battle.Start { enemy = { 101 } }"),
        ];
        foreach (var (screen, opening) in screens)
            foreach (var error in (string[])[FailToOpen, FailToLoad])
            {
                game.Run($"{error.Replace("X", screen)} {opening}");
                AwaitNotice();
                game.Await(() => TestPlayerInput.CanTouch("Home/battles"));
            }
    }

    private void AwaitNotice()
    {
        game.Await(() => game.TakeErrors().Exists(error => error.Contains("broken")));
        game.Await(() => TestPlayerInput.Find("Notice") is not null);
        // Without this, the next call would find the old notice and not wait for a new one.
        game.Run("Engine.Game.Current.Ui:Child('Notice'):Dispose()");
    }
}
