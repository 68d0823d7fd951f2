/*
 * Wins battles through the touch interface and then disturbs the moments after the last blow by
 * closing the program, retreating, holding back answers or cutting the connection. Win plays from
 * the home screen until the battle is decided, and AssertPaid reads stage and coins from the
 * challenge screen, which it also opens from home. CountReports wraps the Lua function
 * Server.Request to count result reports, so it has to run before Win.
 */
using Engine;
using GameHost;
using Xunit;
using Zaro;

/// <summary>The time between the last blow and the result screen, in which the winners cheer or a cut-scene shows the boss.</summary>
public sealed class BattleResultReportTests : IDisposable
{
    private readonly TestBattle game = new(battle: null);

    private static BattlefieldLogic Fight => SceneObject.Find("EnvironmentRoot/BattleRoot")!.Get<BattleManager>()!.GetBattlefieldLodgic();

    public void Dispose() => game.Dispose();

    [Theory]
    [InlineData("arena", "Bout 2")]
    [InlineData("boss", "Warlord 2")]
    public void Victories_count_if_the_game_is_closed_just_after_the_last_blow(string building, string stage)
    {
        Win(building);
        game.Seconds(0.2f);
        RealTime.WaitForOtherThreads();
        // Secures the premise: with the result screen already open, the restart would no longer
        // fall into the gap being tested.
        Assert.Null(TestPlayerInput.Find("Result"));
        game.RestartProgram();
        AssertPaid(building, stage);
    }

    [Theory]
    [InlineData(0f)]
    [InlineData(0.8f)]
    public void Retreating_after_the_last_blow_keeps_the_victory(float seconds)
    {
        CountReports();
        Win("arena");
        game.Seconds(seconds);
        // In a running fight this button doubles the time scale, but after the last blow it must
        // leave it at 1.
        TestPlayerInput.Touch("Fight/speed");
        Assert.Equal(1f, Time.Scale);
        TestPlayerInput.Press(Key.Escape);
        TestPlayerInput.Touch("Pause/retreat");
        game.Await(() => TestPlayerInput.CanTouch("Challenge/march"));
        // Leaves the challenge screen, because AssertPaid starts from home.
        TestPlayerInput.Press(Key.Escape);
        AssertPaid("arena", "Bout 2");
        // Retreating must neither lose the report nor send a second one. Lua numbers arrive as
        // doubles, hence 1.0.
        Assert.Equal(1.0, game.Evaluate("Reports"));
    }

    [Fact]
    public void Answers_after_the_result_screen_has_opened_are_shown_there()
    {
        CountReports();
        Win("arena");
        // Holds back events until resume is called below, so the result screen has to open without
        // the answer to the report.
        Event.pause();
        game.Await(() => TestPlayerInput.Find("Result") is not null);
        Assert.Equal("The spoils are being counted …", TestPlayerInput.Find("Result/note")!.Text);
        // A touch and Escape come before the button is known to be ready. They must not close the
        // screen, whose note and reward are checked further down.
        TestPlayerInput.TouchAt(TestPlayerInput.MiddleOf("Result/home"));
        TestPlayerInput.Press(Key.Escape);
        game.Await(() => TestPlayerInput.CanTouch("Result/home"));
        Assert.Equal(1f, TestPlayerInput.Find("Result/sheet")!.Alpha);
        Event.resume();
        game.Await(() => TestPlayerInput.Find("Result/reward")!.Visible);
        Assert.Equal(("", 1.0), (TestPlayerInput.Find("Result/note")!.Text, game.Evaluate("Reports")));
    }

    [Fact]
    public void Lost_connections_are_reported_on_the_result_screen_and_restored_afterwards()
    {
        // Swallows the result report but passes on all other requests, so the battle is won while
        // its answer never comes.
        game.Run("""
            local request = Server.Request
            function Server.Request(id, ...)
              if id ~= 192 then request(id, ...) end
            end
            """);
        Win("arena");
        game.Seconds(0.2f);
        ZaroClient.app!.OnDisconnected("test");
        game.Await(() => TestPlayerInput.CanTouch("Result/home"));
        Assert.StartsWith("The connection was lost", TestPlayerInput.Find("Result/note")!.Text);
        TestPlayerInput.Touch("Result/home");
        // Being home is not enough: the client must also have entered the server again.
        game.Await(() => TestPlayerInput.Find("Home") is not null && game.Evaluate("Server.IsEntered") is true);
    }

    /// <summary>Starts a battle in the city and kills all enemies.</summary>
    private void Win(string building)
    {
        TestPlayerInput.Touch($"Home/{building}");
        TestPlayerInput.Touch("Challenge/march");
        TestPlayerInput.Touch("Deployment/fight");
        game.Await(() => TestPlayerInput.Find("Fight") is not null);
        // The result stays 0 while further waves follow, so a battle with several waves takes
        // several rounds.
        while (Fight.FightResult == 0)
        {
            game.Await(() => Fight.IsFighting);
            foreach (var troop in new CampTroopEnumerator(Fight.TroopObjDic, CampIds.Enemy))
                troop.SetDead();
            // Frames must run until this wave has ended, or the next round would find the same
            // fight still going on.
            game.StepUntil(() => !Fight.IsFighting);
        }
    }

    private void CountReports() => game.Run("""
        Reports = 0
        local request = Server.Request
        function Server.Request(id, ...)
          if id == 192 then Reports = Reports + 1 end
          request(id, ...)
        end
        """);

    private void AssertPaid(string building, string stage)
    {
        TestPlayerInput.Touch($"Home/{building}");
        game.Await(() => TestPlayerInput.Find("Challenge") is not null);
        // The player starts with 20,000 coins, and the stage shown is the one after the victory,
        // so both prove that the win was stored.
        Assert.Equal((stage, $"{20_000 + ServerTables.Rule($"challenges/{building}/coin"):N0}"),
            (TestPlayerInput.Find("Challenge/stage")!.Text, TestPlayerInput.Find("Challenge/header/coin")!.Text));
    }
}
