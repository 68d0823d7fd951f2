/*
 * Walks a guest through the main screens of the sample game by touch and then starts the same
 * installation again to see what was kept. Changes are answered by a server, so the test waits for
 * the new text on the screen before it takes the next step. Errors logged meanwhile are collected
 * and must be none at the end.
 */
using Engine;
using GameHost;
using Xunit;

public sealed class SampleGameTests : IDisposable
{
    private readonly InstalledGame game = new();
    private readonly List<string> errors = [];

    public SampleGameTests() => Log.Written += Note;

    public void Dispose()
    {
        // Log.Written outlives the test, so the handler must be removed, or it would go on
        // collecting messages of later tests.
        Log.Written -= Note;
        game.Dispose();
    }

    [Fact]
    public void Army_changes_of_a_guest_persist_across_starts()
    {
        game.WithResources().StartToHome();

        TestPlayerInput.Touch("Home/corps");
        TestPlayerInput.Touch("Corps/corps/1");
        // A corps that has not been recruited offers no training; the button becomes usable after
        // the recruitment below.
        Assert.False(TestPlayerInput.CanTouch("Corps/levelUp"));
        TestPlayerInput.Touch("Corps/recruit");
        TestPlayerInput.Touch("Recruit/done");
        Await("Corps/levelUp", "Train");
        TestPlayerInput.Touch("Corps/levelUp");
        Await("Corps/corps/1/level", "Lv 2");
        TestPlayerInput.Touch("Corps/drill");
        Await("Corps/corps/1/level", "Lv 7");
        TestPlayerInput.Touch("Corps/header/back");

        TestPlayerInput.Touch("Home/weapons");
        TestPlayerInput.Touch("Weapons/weapons/2");
        TestPlayerInput.Touch("Weapons/levelUp");
        Await("Weapons/weapons/2/level", "Lv 1");
        TestPlayerInput.Touch("Weapons/header/back");

        TestPlayerInput.Touch("Home/lineUp");
        TestPlayerInput.Touch("LineUp/corps/0");
        TestPlayerInput.Touch("LineUp/places/5");
        Assert.Equal("Deepforge Hammers", TestPlayerInput.Find("LineUp/places/5")!.Text);
        // Training raises the cost of this line-up from 550 to 800 coins, so the wait below also
        // proves that the new level has reached this screen.
        Assert.Equal("550 coins", TestPlayerInput.Find("LineUp/cost")!.Text);
        TestPlayerInput.Touch("LineUp/train");
        Await("LineUp/cost", "800 coins");
        TestPlayerInput.Touch("LineUp/header/back");

        // The server answers in order, so this response means that the line-up has been saved too.
        TestPlayerInput.Touch("Home/chengbao");
        TestPlayerInput.Touch("Heroes/heroes/2");
        Assert.EndsWith("hero_chieftain", ((Ex3DHolder)TestPlayerInput.Find("Heroes/figure")!).Model!.Name);
        TestPlayerInput.Touch("Heroes/lead");
        // The button goes away once the hero leads, which serves as the sign that the server has
        // answered.
        RealTime.RunUntil(() => !TestPlayerInput.CanTouch("Heroes/lead"));
        TestPlayerInput.Touch("Heroes/header/back");
        // The town has to replace its figure, not add one: the pattern matches exactly one child.
        RealTime.RunUntil(() => SceneObject.Find("Town/Hero")!.Children is [{ Name: "hero_chieftain" }]);

        var music = SoundController.Instance!.Owner.Child("LoopSound")!.Get<AudioSource>()!;
        Assert.True(music.IsPlaying);
        TestPlayerInput.Touch("Home/settings");
        TestPlayerInput.Touch("Settings/music");
        Assert.False(music.IsPlaying);
        InstanceManager.Lua.DoString("assert(not Text.IsInstalled 'zh_cn')");
        TestPlayerInput.Touch("Settings/zh_cn");
        // Measured before the finger goes down, so that press and release hit the same point.
        var english = TestPlayerInput.MiddleOf("Settings/en");
        // Holds a finger on English while the Chinese texts are being installed, and lifts it
        // after they are complete. The end of the download must not switch the language then, so
        // "Corps" is still shown.
        Input.Touch(1, english, TouchPhase.Began);
        RealTime.RunUntil(() => InstanceManager.Lua.CallFunction("Text.IsInstalled", "zh_cn") is [true]);
        RealTime.Frame(0.02);
        Input.Touch(1, english, TouchPhase.Ended);
        RealTime.RunUntil(() => Input.Touches.Count == 0);
        Assert.Equal("Corps", TestPlayerInput.Find("Home/corps")!.Text);
        // The texts are installed by now, so this touch switches the language.
        TestPlayerInput.Touch("Settings/zh_cn");
        Await("Home/corps", "军团");
        Assert.Equal("游客", TestPlayerInput.Find("Home/name")!.Text);
        Assert.True(TestPlayerInput.CanTouch("Settings/en"));

        // The second start uses the same installation and must find both the language and the
        // place of the corps in the line-up.
        game.StartToHome();
        Assert.Equal("军团", TestPlayerInput.Find("Home/corps")!.Text);
        TestPlayerInput.Touch("Home/lineUp");
        Await("LineUp/places/5", "深炉铁锤");
        Assert.Empty(errors);
    }

    /// <summary>
    /// Looks the element up anew in each frame; one that does not exist yet counts as not matching.
    /// </summary>
    private static void Await(string path, string text) => RealTime.RunUntil(() => TestPlayerInput.Find(path)?.Text == text);

    private void Note(LogEntry entry)
    {
        // The lock is there because log entries may come from other threads.
        if (entry.Level == LogLevel.Error)
            lock (errors)
                errors.Add(entry.Text);
    }
}
