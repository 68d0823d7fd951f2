using Engine;
using Xunit;

/// <summary>The music of the sample game, on the way from scene to scene.</summary>
public sealed class MusicTests : ISoundOutput, IDisposable
{
    private const float Inaudible = 0.02f;

    private readonly TestBattle game = new(null);
    private readonly List<Voice> playing = [];
    private readonly List<string> cutOff = [], jingles = [];

    public MusicTests() => Game.Current.Sounds.Output = this;

    /// <summary>The piece that is heard, once it has faded in.</summary>
    private string Heard => playing.Where(voice => voice.Left > 0.5f).Select(voice => voice.Clip.Name).SingleOrDefault("");

    public void Dispose() => game.Dispose();

    void ISoundOutput.Start(Voice voice)
    {
        if (IsMusic(voice))
            playing.Add(voice);
        else if (voice.Clip.Name is "victory" or "defeat")
            jingles.Add(voice.Clip.Name);
    }

    void ISoundOutput.Stop(Voice voice)
    {
        // The city's was begun before this test heard anything.
        if (playing.Remove(voice) && voice.Left > Inaudible)
            cutOff.Add(voice.Clip.Name);
    }

    [Fact]
    public void Music_fades_between_scenes_and_that_of_a_battle_waits_for_the_fight()
    {
        Finger.Touch("Home/battles");
        Await("slgMapBGM");

        game.Run("Battle.Start { enemy = { 101, boss = 1, strength = 0.1 }, back = Campaign.Enter }");
        game.Await(() => Finger.CanTouch("Deployment/fight"));
        Await("slgMapBGM");
        Finger.Touch("Deployment/fight");
        Await("battleBossBgm");

        Finger.Touch("Fight/pause");
        Finger.Touch("Pause/restart");
        game.Await(() => Finger.CanTouch("Deployment/fight"));
        Await("slgMapBGM");
        Finger.Touch("Deployment/fight");
        Await("battleBossBgm");
        Finger.Touch("Fight/skip");
        game.Await(() => Finger.CanTouch("Result/home"));
        Assert.Equal(["victory"], jingles);
        Await("slgMapBGM");

        Finger.Touch("Result/home");
        game.Await(() => Dungeon.IsOnFloor);
        Await("slgMapBGM");
        Finger.Press(Key.Escape);
        game.AwaitHome();
        Await("mainCityBGM");
        Assert.Empty(cutOff);
    }

    private static bool IsMusic(Voice voice) => voice.Loops && voice.Clip.Name.EndsWith("bgm", StringComparison.OrdinalIgnoreCase)
        && !voice.Clip.Name.Contains("Effect");

    private void Await(string piece) => game.Await(() => Heard == piece);
}
