/*
 * Checks how LevelManager switches scenes with and without a loading screen. Each test starts a
 * load through LoadingScreenGame, lets it run until a scene is active or for a fixed number of
 * frames, and compares the callbacks recorded since the previous check. xUnit creates a new
 * instance for each test case, so each one begins with a new game.
 */
using Engine;
using Xunit;

public sealed class LevelManagerTests : IDisposable
{
    private readonly LoadingScreenGame game = new();

    public void Dispose() => game.Dispose();

    [Fact]
    public void Loads_without_a_loading_screen_end_in_the_frame_the_scene_is_ready()
    {
        game.Load(3, withScreen: false);
        Assert.Equal(3, game.Levels.currentMapID);
        // This request arrives while scene 3 is still loading. The record below names only scene
        // 3, with one "loaded", so the second request must be dropped, not queued.
        game.Load(1, withScreen: false);
        game.RunUntilLoaded(3);
        Assert.Equal("scene3 loaded end", game.TakeCallbacks);
        Assert.Equal("3", game.Levels.GetSceneName());
    }

    [Fact]
    public void Loading_bar_triggers_one_step_per_reached_target()
    {
        game.Load(3, withScreen: true);
        game.RunUntilLoaded(3);
        Assert.Equal("scene3 3:0", game.TakeCallbacks);
        game.Frames(5, 0.01);
        Assert.Equal("", game.TakeCallbacks);

        // From 0 to 30 within one second: 50 frames of 0.01 s bring the bar to 15, and 60 more
        // pass the end, where step 1 is reported once.
        game.Levels.SetToProgress(30f, 1f, 1);
        game.Frames(50, 0.01);
        Assert.Equal((15d, ""), (Math.Round(game.Bar.Value, 2), game.TakeCallbacks));
        game.Frames(60, 0.01);
        Assert.Equal("3:1", game.TakeCallbacks);

        // With a duration of 0 the bar jumps even in a frame of no length, but the step is
        // reported only in the next frame.
        game.Levels.SetToProgress(80f, 0f, 4);
        game.Frames(1, 0);
        Assert.Equal((80d, ""), (game.Bar.Value, game.TakeCallbacks));
        game.Frames(1, 0.01);
        Assert.Equal("3:4", game.TakeCallbacks);

        // Behind a loading screen "loaded" and "end" wait for this call; without one they follow
        // the scene directly.
        game.Levels.UnDoLoading();
        Assert.Equal("loaded end", game.TakeCallbacks);
        var screen = Game.Current.Ui.Children[^1];
        game.Levels.UnDoLoadingHandler();
        Assert.False(screen.Exists());
        game.Load(3, withScreen: true);
        Assert.Equal(0, game.Bar.Value);
    }

    [Fact]
    public void The_old_scene_stays_until_the_loading_screen_is_opaque()
    {
        game.Load(6, withScreen: false);
        game.RunUntilLoaded(6);
        var screen = game.Levels.preLoadLoadingUiObj()!;
        // A half transparent screen must hold the switch back for all 20 frames, even if the
        // scene's data is ready by then.
        screen.Alpha = 0.5f;
        game.Load(3, withScreen: true);
        RealTime.WaitForOtherThreads();
        game.Frames(20, 0.01);
        Assert.Equal("6", game.Levels.GetSceneName());
        screen.Alpha = 1f;
        game.RunUntilLoaded(3);
    }

    [Theory]
    [InlineData(1, false, 6)]
    [InlineData(3, false, 1)]
    [InlineData(3, true, 6)]
    public void Battles_load_through_the_transition_scene_on_low_memory(int memory, bool isReload, int first)
    {
        Preferences.Set("memoryLv", memory);
        game.Load(1, withScreen: true, isReload);
        Assert.Equal(first, game.Levels.currentMapID);
        game.RunUntilLoaded(first);
        if (first == 6)
        {
            // The second leg passes no callback, yet "loaded" is expected below, so the one given
            // with the first request has to survive the stop in scene 6.
            game.Levels.LoadLevel(1, null, true, isReLoading: true);
            game.RunUntilLoaded(1);
        }
        game.Levels.UnDoLoading();
        Assert.EndsWith("scene1 1:0 loaded end", game.TakeCallbacks);
    }

    [Fact]
    public void Script_errors_do_not_block_the_next_scene()
    {
        // Both script calls at the end of a load now fail: "loaded" raises an error and
        // SceneManager is gone. The load of scene 6 is accepted only if the manager still leaves
        // its loading state.
        game.Levels.DoLuaString("function loaded() error('no') end SceneManager = nil");
        game.Load(3, withScreen: false);
        game.RunUntilLoaded(3);
        game.Load(6, withScreen: false);
        Assert.Equal(6, game.Levels.currentMapID);
    }

    [Fact]
    public void Loading_tips_match_the_players_level_and_do_not_repeat()
    {
        game.Load(3, withScreen: true);
        var seen = new List<string>();
        for (var frame = 0; frame < 1000; frame++)
        {
            game.Frames(1, 0.01);
            // Only changes are added, so a tip that came back after the other would make a third
            // entry and fail the test. The 10 seconds leave ample time for that, as each tip lasts
            // 1.
            if (game.Bar.Child("title_Value")!.Text is var text && seen.LastOrDefault() != text)
                seen.Add(text);
        }
        Assert.Equal(["second", "third"], seen.Order());
    }
}
