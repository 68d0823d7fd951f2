/*
 * Cuts the connection, holds back responses or closes screens at awkward moments, then checks that
 * the player still arrives at a usable screen. Most tests drive the game through Lua commands and
 * touches, cause the interruption and wait for the state that must follow. OnDisconnected
 * simulates a lost connection, while pausing and resuming Zaro.Event controls when responses get
 * through. Each test has its own instance and game, so Lua functions replaced in one do not carry
 * over.
 */
using System.Text.Json;
using Engine;
using GameHost;
using Xunit;
using Zaro;

/// <summary>Lost connections and other interruptions while the player is on his way to another screen.</summary>
public sealed class InterruptionTests : IDisposable
{
    private const string Sure = "1/Btn_Sure";

    private readonly TestBattle game = new(null);

    public void Dispose() => game.Dispose();

    [Fact]
    public void Connections_lost_in_battle_are_restored_at_home()
    {
        game.Run("Battle.Start { enemy = { 101 } }");
        TestPlayerInput.Touch("Deployment/fight");
        ZaroClient.app!.OnDisconnected("test");
        game.AwaitHome();
        game.Run("assert(Server.IsEntered)");
    }

    [Theory]
    [InlineData("Battle.Start { enemy = { 101 } }", "Home")]
    [InlineData("World.Open()", "Home")]
    [InlineData("Campaign.Enter()", "Floor")]
    public void Connections_lost_while_loading_are_restored_afterwards(string settingOut, string arrival)
    {
        game.Run(settingOut);
        // No view is current between two screens, so the connection is lost in the middle of
        // loading.
        game.Await(() => game.Evaluate("Screens.CurrentView()") is null);
        ZaroClient.app!.OnDisconnected("test");
        // Seeing the screen is not enough: the server must have been entered again and no floor
        // request may be pending.
        game.Await(() => TestPlayerInput.Find(arrival) is not null
            && game.Evaluate("Server.IsEntered and not Campaign.IsEntering()") is true);
        // Loading a battle shows that the game can still move on after the interruption.
        game.Load("{ enemy = { 101 } }");
    }

    [Fact]
    public void Connections_lost_while_the_world_map_is_filled_leave_no_monsters_in_the_city()
    {
        game.Run("World.Open()");
        // The loss has to come after the first parts of the map exist but before it is complete.
        game.Await(() => SceneObject.Find("Army") is not null);
        ZaroClient.app!.OnDisconnected("test");
        game.AwaitHome();
        // Monsters that finish loading late would turn up during these two seconds.
        game.Seconds(2f);
        Assert.DoesNotContain(Game.Current.Rendering.Renderers, shown => shown.Owner.Parent?.Name.StartsWith("monster") is true);
    }

    [Fact]
    public void A_battle_can_be_left_at_any_moment_of_its_restart()
    {
        // Leaves the battle 2, 6, 10 and 14 frames after the restart, to hit different stages of
        // it. Each round loads a fresh battle.
        for (var frames = 2; frames <= 14; frames += 4)
        {
            game.Load("{ enemy = { 101 } }");
            game.Run("Battle.Restart()");
            for (var i = 0; i < frames; i++)
                Game.Current.Frame(0.02);
            game.Leave();
        }
    }

    [Fact]
    public void No_loading_screen_hides_the_retry_button_if_the_connection_is_lost_before_the_load()
    {
        game.Run("Battle.Start { enemy = { 101 }, back = Campaign.Enter }");
        game.Await(() => TestPlayerInput.CanTouch("Deployment/fight"));
        // Replacing Server.Enter makes every attempt to reconnect fail, which is what brings up
        // the retry button. It must be in place before the connection is lost.
        game.Run("Battle.Leave() Server.Enter = function(finished) finished(false) end");
        ZaroClient.app!.OnDisconnected("test");
        // CanTouch is needed here, since a button that exists under a loading screen would not
        // help the player.
        game.Await(() => TestPlayerInput.CanTouch("Connecting/retry"));
    }

    [Fact]
    public void Opening_the_world_map_during_a_floor_request_keeps_the_floor_available()
    {
        // Both calls run in one go, so the world map opens while the floor request is still
        // unanswered.
        game.Run("Campaign.Enter() World.Open()");
        game.Await(() => TestPlayerInput.CanTouch("World/toHome") && game.Evaluate("Campaign.IsEntering()") is false);
        TestPlayerInput.Press(Key.Escape);
        TestPlayerInput.Touch("Home/battles");
        game.Await(() => Dungeon.IsOnFloor);
    }

    [Theory]
    [InlineData("Screens.Show 'Corps'", "Corps/corps/1", "Corps/recruit")]
    [InlineData("Challenges.Open 'arena'", "Challenge/march")]
    public void Responses_for_closed_screens_are_ignored(string opening, params string[] touches)
    {
        game.Run(opening);
        // Responses are held back until the screen that asked for them has been closed.
        Zaro.Event.pause();
        Array.ForEach(touches, TestPlayerInput.Touch);
        TestPlayerInput.Press(Key.Escape);
        // This request is sent last, so its answer shows that the earlier responses have been
        // delivered too.
        game.Run("Server.Request(0, function() AllIsAnswered = true end)");
        Zaro.Event.resume();
        game.Await(() => game.Evaluate("AllIsAnswered") is true);
        Assert.NotNull(TestPlayerInput.Find("Home"));
    }

    [Fact]
    public void Requests_get_their_own_response_and_no_push_message_with_the_same_id()
    {
        // The first two requests share the id 109 but must end differently, so an answer given to
        // the wrong one would show in the list.
        game.Run("""
            Answers = {}
            local function answer(name) return function(ok) table.insert(Answers, name .. (ok and " agreed" or " refused")) end end
            Server.Request(109, answer "first", "baseId", 302)
            Server.Request(109, answer "second", "baseId", -5)
            Server.Request(300, answer "third")
            """);
        // This message has the id of the third request, which is still waiting, but is not its
        // answer.
        SceneObject.Find("ClientApp")!.Get<clientZaroApp>()!.fireServerEvent(300, retcode: 2, JsonDocument.Parse("{}").RootElement);
        game.Await(() => game.Evaluate("#Answers == 3") is true);
        Assert.Equal("first agreed, second refused, third agreed", game.Evaluate("table.concat(Answers, ', ')"));
    }

    [Fact]
    public void Missing_card_responses_do_not_block_the_recruiting_screen()
    {
        TestPlayerInput.Touch("Home/recruit");
        game.Await(() => TestPlayerInput.CanTouch("Recruit/one"));
        var coins = Dungeon.Coins;
        Zaro.Event.pause();
        TestPlayerInput.Touch("Recruit/one");
        TestPlayerInput.Press(Key.Escape);
        Assert.NotNull(TestPlayerInput.Find("Home"));
        Zaro.Event.resume();
        // The late response must still change the coins, although the recruiting screen is closed.
        game.Await(() => Dungeon.Coins != coins);
    }

    [Fact]
    public void Unknown_cards_do_not_block_the_recruiting_screen()
    {
        TestPlayerInput.Touch("Home/recruit");
        game.Await(() => TestPlayerInput.CanTouch("Recruit/one"));
        // The replacement answers at once with a card of a kind that the game does not know.
        game.Run("Server.Request = function(_, answered) answered(true, 1, { cards = { { kind = 99999 } } }) end");
        TestPlayerInput.Touch("Recruit/one");
        TestPlayerInput.Press(Key.Escape);
        TestPlayerInput.Press(Key.Escape);
        Assert.NotNull(TestPlayerInput.Find("Home"));
    }

    [Fact]
    public void Connections_lost_during_an_update_are_restored_afterwards()
    {
        game.Run("require('Updates').FetchAll()");
        game.Await(() => TestPlayerInput.CanTouch(Sure));
        ZaroClient.app!.OnDisconnected("test");
        // Gives the game time to react to the loss while the update still waits for the player's
        // consent.
        game.Seconds(1f);
        TestPlayerInput.Touch(Sure);
        game.AwaitHome();
    }
}
