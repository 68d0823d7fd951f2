using System.Text.Json;
using Engine;
using GameHost;
using Xunit;
using Zaro;

/// <summary>What comes between the player and the place that he has set out for.</summary>
public sealed class InterruptionTests : IDisposable
{
    private const string Sure = "1/Btn_Sure";

    private readonly TestBattle game = new(null);

    public void Dispose() => game.Dispose();

    [Fact]
    public void Who_loses_the_connection_in_a_battle_comes_home_with_a_new_one()
    {
        game.Run("Battle.Start { enemy = { 101 } }");
        Finger.Touch("Deployment/fight");
        ZaroClient.app!.OnDisconnected("test");
        game.AwaitHome();
        game.Run("assert(Server.IsEntered)");
    }

    [Theory]
    [InlineData("Battle.Start { enemy = { 101 } }", "Home")]
    [InlineData("World.Open()", "Home")]
    [InlineData("Campaign.Enter()", "Floor")]
    public void A_connection_that_is_lost_behind_a_loading_screen_is_found_again_after_it(string settingOut, string arrival)
    {
        game.Run(settingOut);
        game.Await(() => game.Ask("Screens.Shown()") is null);
        ZaroClient.app!.OnDisconnected("test");
        game.Await(() => Finger.Find(arrival) is not null && game.Ask("Server.IsEntered and not Campaign.IsEntering()") is true);
        game.Load("{ enemy = { 101 } }");
    }

    [Fact]
    public void No_loading_screen_hides_the_retry_button_if_the_connection_is_lost_before_the_load()
    {
        game.Run("Battle.Start { enemy = { 101 }, back = Campaign.Enter }");
        game.Await(() => Finger.CanTouch("Deployment/fight"));
        game.Run("Battle.Leave() Server.Enter = function(finished) finished(false) end");
        ZaroClient.app!.OnDisconnected("test");
        game.Await(() => Finger.CanTouch("Connecting/retry"));
    }

    [Fact]
    public void Who_turns_to_the_world_map_while_the_server_is_asked_for_a_floor_can_enter_it_later()
    {
        game.Run("Campaign.Enter() World.Open()");
        game.Await(() => Finger.CanTouch("World/toHome") && game.Ask("Campaign.IsEntering()") is false);
        Finger.Press(Key.Escape);
        Finger.Touch("Home/battles");
        game.Await(() => Dungeon.IsOnFloor);
    }

    [Theory]
    [InlineData("Screens.Show 'Corps'", "Corps/corps/1", "Corps/recruit")]
    [InlineData("Challenges.Open 'arena'", "Challenge/march")]
    public void An_answer_that_comes_after_its_screen_was_left_leads_nowhere(string opening, params string[] touches)
    {
        game.Run(opening);
        Zaro.Event.pause();
        Array.ForEach(touches, Finger.Touch);
        Finger.Press(Key.Escape);
        game.Run("Server.Ask(0, function() AllIsAnswered = true end)");
        Zaro.Event.resume();
        game.Await(() => game.Ask("AllIsAnswered") is true);
        Assert.NotNull(Finger.Find("Home"));
    }

    [Fact]
    public void Each_request_gets_its_own_answer_and_no_news_that_has_its_id()
    {
        game.Run("""
            Heard = {}
            local function hear(name) return function(ok) table.insert(Heard, name .. (ok and " agreed" or " refused")) end end
            Server.Ask(109, hear "first", "baseId", 302)
            Server.Ask(109, hear "second", "baseId", -5)
            Server.Ask(300, hear "third")
            """);
        SceneObject.Find("ClientApp")!.Get<clientZaroApp>()!.fireServerEvent(300, retcode: 2, JsonDocument.Parse("{}").RootElement);
        game.Await(() => game.Ask("#Heard == 3") is true);
        Assert.Equal("first agreed, second refused, third agreed", game.Ask("table.concat(Heard, ', ')"));
    }

    [Fact]
    public void Cards_that_the_server_owes_do_not_hold_the_player_in_the_grove()
    {
        Finger.Touch("Home/recruit");
        game.Await(() => Finger.CanTouch("Recruit/one"));
        var coins = Dungeon.Coins;
        Zaro.Event.pause();
        Finger.Touch("Recruit/one");
        Finger.Press(Key.Escape);
        Assert.NotNull(Finger.Find("Home"));
        Zaro.Event.resume();
        game.Await(() => Dungeon.Coins != coins);
    }

    [Fact]
    public void Cards_that_nobody_knows_do_not_hold_the_player_in_the_grove_either()
    {
        Finger.Touch("Home/recruit");
        game.Await(() => Finger.CanTouch("Recruit/one"));
        game.Run("Server.Ask = function(_, answered) answered(true, 1, { cards = { { kind = 99999 } } }) end");
        Finger.Touch("Recruit/one");
        Finger.Press(Key.Escape);
        Finger.Press(Key.Escape);
        Assert.NotNull(Finger.Find("Home"));
    }

    [Fact]
    public void A_connection_that_is_lost_during_an_update_is_looked_for_after_it()
    {
        game.Run("require('Updates').FetchAll()");
        game.Await(() => Finger.CanTouch(Sure));
        ZaroClient.app!.OnDisconnected("test");
        game.Seconds(1f);
        Finger.Touch(Sure);
        game.AwaitHome();
    }
}
