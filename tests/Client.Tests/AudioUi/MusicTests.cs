/*
 * Takes the place of the sound output and plays through whole battles by touching the interface.
 * Start and Stop keep the list of running music, from which Heard derives the dominant track, and
 * note jingles and tracks that were stopped while audible. The tests touch a button, then wait
 * with Await until the expected track has faded in.
 */
using Engine;
using Xunit;

/// <summary>The music of the sample game across scene changes.</summary>
public sealed class MusicTests : ISoundPlayer, IDisposable
{
    /// <summary>
    /// Compared with the left volume of a track at its stop; anything louder counts as cut off.
    /// </summary>
    private const float Inaudible = 0.02f;

    private readonly TestBattle game = new(null);
    private readonly List<PlayingSound> playing = [];
    private readonly List<string> cutOff = [], jingles = [];

    public MusicTests() => Game.Current.Sound.Output = this;

    /// <summary>The track that has faded in; empty during a fade.</summary>
    private string Heard =>
        playing.Where(playingSound => playingSound.Left > 0.5f).Select(playingSound => playingSound.Clip.Name).SingleOrDefault("");

    public void Dispose() => game.Dispose();

    void ISoundPlayer.Start(PlayingSound playingSound)
    {
        if (IsMusic(playingSound))
            playing.Add(playingSound);
        else if (playingSound.Clip.Name is "victory" or "defeat")
            jingles.Add(playingSound.Clip.Name);
    }

    void ISoundPlayer.Stop(PlayingSound playingSound)
    {
        // Remove returns false for sounds that Start did not list, so only music is judged here.
        if (playing.Remove(playingSound) && playingSound.Left > Inaudible)
            cutOff.Add(playingSound.Clip.Name);
    }

    [Fact]
    public void Music_is_never_cut_off_and_the_battle_track_starts_with_the_fight()
    {
        TestPlayerInput.Touch("Home/battles");
        Await("slgMapBGM");

        // The boss in the second wave brings the change from battleBGM to battleBossBgm that is
        // awaited below.
        game.Run("Battle.Start { waves = { { 101, strength = 0.1 }, { 101, boss = 1, strength = 0.1 } }, back = Campaign.Enter }");
        game.Await(() => TestPlayerInput.CanTouch("Deployment/fight"));
        Await("slgMapBGM");
        TestPlayerInput.Touch("Deployment/fight");
        Await("battleBGM");

        TestPlayerInput.Touch("Fight/pause");
        TestPlayerInput.Touch("Pause/restart");
        game.Await(() => TestPlayerInput.CanTouch("Deployment/fight"));
        Await("slgMapBGM");
        TestPlayerInput.Touch("Deployment/fight");
        Await("battleBGM");
        Await("battleBossBgm");
        TestPlayerInput.Touch("Fight/skip");
        game.Await(() => TestPlayerInput.CanTouch("Result/home"));
        // Exactly one jingle: the fight that was restarted must not have played any.
        Assert.Equal(["victory"], jingles);
        Await("slgMapBGM");

        TestPlayerInput.Touch("Result/home");
        game.Await(() => Dungeon.IsOnFloor);
        Await("slgMapBGM");
        Assert.Empty(cutOff);
    }

    [Fact]
    public void A_pause_holds_the_change_to_the_battle_track()
    {
        game.Load("{ enemy = { 101 } }");
        TestPlayerInput.Touch("Deployment/fight");
        TestPlayerInput.Touch("Fight/pause");
        // Time.RealNow goes on during a pause, so this wait ends although the fight stands still.
        var end = Time.RealNow + 2f;
        game.Await(() => Time.RealNow > end);
        Assert.All(playing, playingSound => Assert.True(playingSound.IsPaused));
        TestPlayerInput.Touch("Pause/resume");
        Await("battleBGM");
    }

    /// <summary>
    /// Case is ignored because the names end in both "BGM" and "Bgm". Loops such as
    /// mainCityEffectBGM are background noise and not music.
    /// </summary>
    private static bool IsMusic(PlayingSound playingSound) =>
        playingSound.Loops && playingSound.Clip.Name.EndsWith("bgm", StringComparison.OrdinalIgnoreCase)
        && !playingSound.Clip.Name.Contains("Effect");

    /// <summary>
    /// Heard throws if two tracks are above 0.5 together, so every wait also checks that tracks do
    /// not overlap loudly.
    /// </summary>
    private void Await(string track) => game.Await(() => Heard == track);
}
