/*
 * Checks how audio sources start, pause, end and mix their sounds. Each test gets its own game,
 * with a recorder as sound output that lists started sounds until they are stopped. The recorder
 * keeps no time, so clips end through the seconds that a test passes to Frame. Assertions then
 * look at the source and at the recorder's list.
 */
using System.Numerics;
using Engine;
using Xunit;

public sealed class AudioTests : IDisposable
{
    private readonly Game game = new();
    private readonly Recorder recorder = new();
    /// <summary>
    /// 8000 samples at 8000 per second in one channel last one second, the length that the frame
    /// times below rely on.
    /// </summary>
    private readonly AudioClip second = new(new short[8000], 1, 8000);

    public AudioTests() => game.Sound.Output = recorder;

    public void Dispose() => game.Dispose();

    [Fact]
    public void Clips_end_in_real_time_at_any_game_speed()
    {
        Time.Scale = 0f;
        var source = NewSource();
        source.Play();
        game.Frame(0.9);
        Assert.True(source.IsPlaying);
        // 0.9 + 0.2 = 1.1 s passes the clip's one second although game time stands still.
        game.Frame(0.2);
        Assert.False(source.IsPlaying);
    }

    [Fact]
    public void Only_paused_sources_resume()
    {
        var (finished, paused) = (NewSource(), NewSource());
        finished.Play();
        paused.Play();
        game.Frame(0.5);
        paused.Pause();
        game.Frame(0.6);
        // This source ran 0.5 + 0.6 = 1.1 s and has ended, so there is nothing to resume; the
        // other was held at 0.5 s.
        finished.Resume();
        paused.Resume();
        Assert.Equal((false, true), (finished.IsPlaying, paused.IsPlaying));
        paused.Pause();
        paused.Play();
        Assert.Equal(2, recorder.Sounding.Count);
        // Play went on from 0.5 s: another 0.6 s passes the end, while a clip started over would
        // still be playing.
        game.Frame(0.6);
        Assert.False(paused.IsPlaying);
    }

    [Fact]
    public void One_shots_overlap_without_affecting_the_clip()
    {
        var source = NewSource();
        source.PlayOneShot(new AudioClip(new short[10], 1, 8000));
        source.PlayOneShot(new AudioClip(new short[10], 1, 8000));
        source.Play();
        Assert.Equal((3, second), (recorder.Sounding.Count, source.Clip));
        source.Enabled = false;
        Assert.Empty(recorder.Sounding);
        source.Play();
        Assert.Empty(recorder.Sounding);
    }

    [Fact]
    public void Clips_with_variation_play_at_random_pitch_and_volume_within_limits()
    {
        var source = NewSource();
        for (var i = 0; i < 50; i++)
            source.PlayOneShot(new AudioClip(new short[10], 1, 8000) { Variation = (12f, 0.5f) });
        Assert.All(recorder.Sounding, playingSound => Assert.True(playingSound is { Pitch: >= 0.5f and <= 2f, Left: >= 0.5f and <= 1f }));
        // Up to nine repeats among the 50 shots are tolerated; a variation drawn once per source
        // would give a single pair.
        Assert.True(recorder.Sounding.DistinctBy(playingSound => (playingSound.Pitch, playingSound.Left)).Count() > 40);
    }

    [Fact]
    public void Spatial_blend_scales_distance_and_panning()
    {
        new SceneObject("ears").Add<AudioListener>();
        var source = NewSource();
        source.Owner.Position = new Vector3(50f, 0f, 0f);
        source.SpatialBlend = 1f;
        source.Play();
        Assert.Equal((0f, 0.5f), (recorder.Sounding[0].Left, recorder.Sounding[0].Right));
        source.SpatialBlend = 0f;
        // A changed blend reaches a sound that is already playing with the next frame.
        game.Frame(0.02);
        Assert.Equal((1f, 1f), (recorder.Sounding[0].Left, recorder.Sounding[0].Right));
    }

    private AudioSource NewSource()
    {
        var source = new SceneObject("source").Add<AudioSource>();
        source.Clip = second;
        return source;
    }

    private sealed class Recorder : ISoundPlayer
    {
        public List<PlayingSound> Sounding { get; } = [];

        public void Start(PlayingSound playingSound) => Sounding.Add(playingSound);

        public void Stop(PlayingSound playingSound) => Sounding.Remove(playingSound);
    }
}
