using Engine;
using GameHost;
using Xunit;

public sealed class SampleGameTests : IDisposable
{
    private readonly InstalledGame game = new();
    private readonly List<string> faults = [];

    public SampleGameTests() => Log.Written += Note;

    public void Dispose()
    {
        Log.Written -= Note;
        game.Dispose();
    }

    [Fact]
    public void A_guest_makes_an_army_ready_and_finds_it_so_at_the_next_start()
    {
        game.Rich().StartToHome();

        Finger.Touch("Home/corps");
        Finger.Touch("Corps/corps/1");
        Assert.False(Finger.CanTouch("Corps/levelUp"));
        Finger.Touch("Corps/recruit");
        Finger.Touch("Recruit/done");
        Await("Corps/levelUp", "Train");
        Finger.Touch("Corps/levelUp");
        Await("Corps/corps/1/level", "Lv 2");
        Finger.Touch("Corps/drill");
        Await("Corps/corps/1/level", "Lv 7");
        Finger.Touch("Corps/header/back");

        Finger.Touch("Home/weapons");
        Finger.Touch("Weapons/weapons/2");
        Finger.Touch("Weapons/levelUp");
        Await("Weapons/level", "Level 1  ·  Marches with the army");
        Finger.Touch("Weapons/header/back");

        Finger.Touch("Home/lineUp");
        Finger.Touch("LineUp/corps/0");
        Finger.Touch("LineUp/places/5");
        Assert.Equal("Deepforge Hammers", Finger.Find("LineUp/places/5")!.Text);
        Assert.Equal("550 coins", Finger.Find("LineUp/cost")!.Text);
        Finger.Touch("LineUp/train");
        Await("LineUp/cost", "800 coins");
        Finger.Touch("LineUp/header/back");

        // The server answers in order: once this is answered, the line-up is kept too.
        Finger.Touch("Home/chengbao");
        Finger.Touch("Heroes/heroes/2");
        Assert.EndsWith("hero_chieftain", ((Ex3DHolder)Finger.Find("Heroes/figure")!).Model!.Name);
        Finger.Touch("Heroes/lead");
        RealTime.Until(() => !Finger.CanTouch("Heroes/lead"));
        Finger.Touch("Heroes/header/back");
        RealTime.Until(() => SceneObject.Find("Town/Hero")!.Children is [{ Name: "hero_chieftain" }]);

        var music = SoundController.Instance!.Owner.Child("LoopSound")!.Get<AudioSource>()!;
        Assert.True(music.IsPlaying);
        Finger.Touch("Home/settings");
        Finger.Touch("Settings/music");
        Assert.False(music.IsPlaying);
        InstanceManager.Lua.DoString("assert(not Text.IsHere 'zh_cn')");
        Finger.Touch("Settings/zh_cn");
        var english = Finger.MiddleOf("Settings/en");
        Input.Touch(1, english, TouchPhase.Began);
        RealTime.Until(() => InstanceManager.Lua.CallFunction("Text.IsHere", "zh_cn") is [true]);
        RealTime.Frame(0.02);
        Input.Touch(1, english, TouchPhase.Ended);
        RealTime.Until(() => Input.Touches.Count == 0);
        Assert.Equal("Corps", Finger.Find("Home/corps")!.Text);
        Finger.Touch("Settings/zh_cn");
        Await("Home/corps", "军团");
        Assert.Equal("游客", Finger.Find("Home/name")!.Text);
        Assert.True(Finger.CanTouch("Settings/en"));

        game.StartToHome();
        Assert.Equal("军团", Finger.Find("Home/corps")!.Text);
        Finger.Touch("Home/lineUp");
        Await("LineUp/places/5", "深炉铁锤");
        Assert.Empty(faults);
    }

    private static void Await(string path, string text) => RealTime.Until(() => Finger.Find(path)?.Text == text);

    private void Note(LogLine line)
    {
        if (line.Level == LogLevel.Error)
            lock (faults)
                faults.Add(line.Text);
    }
}
