using Engine;
using Xunit;
using Zaro;

/// <summary>What comes between the player and the place that he has set out for.</summary>
public sealed class InterruptionTests : IDisposable
{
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
    public void Who_turns_to_the_world_map_while_the_server_is_asked_for_a_floor_can_enter_it_later()
    {
        game.Run("Campaign.Enter() World.Open()");
        game.Await(() => SceneObject.Find("Army") is not null && game.Ask("Campaign.IsEntering()") is false);
        Finger.Press(Key.Escape);
        Finger.Touch("Home/battles");
        game.Await(() => Dungeon.IsOnFloor);
    }
}
