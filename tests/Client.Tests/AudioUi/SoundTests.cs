/*
 * Checks the limits, pauses, settings and volume of SoundController with a fake output that only
 * records what starts and stops. The constructor connects that output, adds the SoundManager and
 * calls BeginBattle, which caches short clips named "0" to "59" and three loops. Shoot plays such
 * a clip at the soldier. Results are read in two ways: Heard counts playing sources in the scene,
 * and Music picks the one running music loop from the recorded sounds.
 */
using Engine;
using GameHost;
using Xunit;
using static GameHost.SoundController;

public sealed class SoundTests : HeadlessGame, ISoundPlayer
{
    private readonly List<PlayingSound> playingSounds = [];
    private readonly SoundManager settings;
    private readonly SoundController sound;
    private readonly AudioSource soldier;

    public SoundTests()
    {
        Game.Sound.Output = this;
        soldier = new SceneObject("soldier").Add<AudioSource>();
        settings = Facade.AddManager<SoundManager>(ManagerName.Sound);
        sound = Instance!;
        BeginBattle();
    }

    private int Heard => Game.Objects.Roots.SelectMany(root => root.GetInSubtree<AudioSource>()).Count(source => source.IsPlaying);

    /// <summary>
    /// Single throws when no track or more than one is running, so reading this also checks that
    /// there is one.
    /// </summary>
    private PlayingSound Music => playingSounds.Single(playingSound =>
        playingSound.Loops && playingSound.Clip.Name.EndsWith("BGM") && !playingSound.Clip.Name.Contains("Effect"));

    void ISoundPlayer.Start(PlayingSound playingSound) => playingSounds.Add(playingSound);

    void ISoundPlayer.Stop(PlayingSound playingSound) => playingSounds.Remove(playingSound);

    [Theory]
    [InlineData(0, 50)]
    [InlineData(2, 16)]
    [InlineData(3, 5)]
    [InlineData(4, 0)]
    [InlineData(-1, 0)]
    public void Each_priority_has_a_sound_limit(int priority, int cap)
    {
        // Sixty different clips are used because one clip has a limit of its own, which would hide
        // that of the priority.
        for (var clip = 0; clip < 60; clip++)
            Shoot(clip, priority);
        Assert.Equal(cap, Heard);
    }

    [Fact]
    public void Clips_are_limited_to_six_instances_and_limits_reset_per_battle()
    {
        for (var i = 0; i < 8; i++)
        {
            // The second shot of the same clip in one frame adds nothing, so the count grows by
            // one per round: 1, 2, up to 6, and then stays.
            Frames(3);
            Shoot(0);
            Shoot(0);
            Assert.Equal(Math.Min(i + 1, 6), Heard);
        }
        sound.SoundPlay3D("1", soldier, eResType.Battle, 3, nIsLoop: true);
        // This ends the loop started above too, and shots are refused from here until the next
        // battle begins.
        sound.GameOverStop();
        Shoot(2);
        Assert.Equal(0, Heard);
        BeginBattle();
        // Clip 0 had reached its six instances, so it can sound again only because the new battle
        // has reset the count.
        Shoot(0);
        Shoot(1);
        Assert.Equal(2, Heard);
    }

    [Fact]
    public void Above_fifty_sounds_only_priority_zero_plays()
    {
        // Looping clips on separate sources neither end nor replace each other. Priorities
        // alternate, 26 times 0 and 25 times 1, so neither reaches its own limit and only the
        // total of 51 can refuse the next sound.
        for (var clip = 0; clip < 51; clip++)
            PlayOnOwnSource(clip, priority: clip % 2);
        PlayOnOwnSource(51, priority: 1);
        Assert.Equal(51, Heard);
        PlayOnOwnSource(52, priority: 0);
        Assert.Equal(52, Heard);

        void PlayOnOwnSource(int clip, int priority) =>
            sound.SoundPlay3D($"{clip}", new SceneObject("effect").Add<AudioSource>(), eResType.Battle, priority, nIsLoop: true);
    }

    [Fact]
    public void Sounds_finish_at_any_game_speed_and_resume_after_a_pause()
    {
        sound.SoundPlay3D("0", soldier, eResType.Battle, 0, nIsLoop: false);
        Run(1.1f);
        // The clip lasts one real second. At double speed it must still have 0.1 seconds left
        // after 0.9; the 3 seconds of pause do not count, and 0.2 more end it.
        Time.Scale = 2f;
        Shoot(1);
        Run(0.9f);
        sound.SoundAllPause(true);
        Time.Scale = 0f;
        Run(3f);
        Assert.Equal(0, Heard);
        sound.SoundAllPause(false);
        Time.Scale = 2f;
        Assert.Equal(1, Heard);
        Run(0.2f);
        Assert.DoesNotContain(sound.mAudioResourceObj!.GetInSubtree<AudioSource>(), source => source.Enabled);
    }

    [Fact]
    public void Scenes_have_their_own_music_and_sound_settings_persist()
    {
        sound.onSceneInitFinish(4);
        sound.onSceneInitFinish(9);
        // Going through two scenes leaves one music track and one effect loop, with no second
        // copy.
        Assert.Equal(["mainCityBGM", "mainCityEffectBGM"], playingSounds.Select(playingSound => playingSound.Clip.Name));
        settings.BgIsOpen = false;
        settings.EffectIsOpen = false;
        settings.BgVolume = 0.5f;
        Assert.Equal(0, Heard);
        sound.onSceneInitFinish(1);
        Shoot(0);
        Frames(1);
        Assert.Equal(0, Heard);
        settings.BgIsOpen = true;
        sound.BGMPlay("battleBGM", eResType.BGM);
        // The volume set while the music was off applies to the new track, and a count of 1 shows
        // that effects are still silent.
        Assert.Equal(("battleBGM", 0.5f, 1), (Music.Clip.Name, Music.Left, Heard));
    }

    [Fact]
    public void Music_returns_to_full_volume_after_nested_ducking()
    {
        sound.onSceneInitFinish(1);
        // The two reductions multiply to 0.25 while both last. After 2.5 seconds both have run
        // out, and the volume must be exactly 1 again.
        sound.SetBGMVolumeScale(0.5f, 1f);
        sound.SetBGMVolumeScale(0.5f, 2f);
        Run(0.5f);
        Assert.Equal(0.25f, Music.Left);
        Run(2f);
        Assert.Equal(1f, Music.Left);
    }

    /// <summary>Caches clips of one second each.</summary>
    private void BeginBattle()
    {
        sound.InitBattleSoundData();
        foreach (var name in Enumerable.Range(0, 60).Select(i => $"{i}").Concat(["battleBGM", "mainCityBGM", "mainCityEffectBGM"]))
            sound.CacheClip(new AudioClip(new short[100], 1, 100) { Name = name });
    }

    private void Shoot(int clip, int priority = 0) => sound.SoundPlay3DOneShot($"{clip}", soldier, eResType.BattleCommon, priority);

    private void Run(float realSeconds)
    {
        // The margin of 0.001 keeps a rounding rest of the repeated subtraction from adding a
        // frame.
        for (var left = realSeconds; left > 0.001f; left -= 0.02f)
            Game.Frame(0.02);
    }
}
