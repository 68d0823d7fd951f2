using System.Diagnostics;
using Desktop;
using Engine;
using Xunit;

public sealed class MixerTests : IDisposable
{
    private const int Rate = 100;

    private readonly Game game = new();
    private readonly ManualClock clock = new();
    private readonly Mixer mixer;

    public MixerTests() => game.Sound.Output = mixer = new Mixer(Rate, clock);

    public void Dispose() => game.Dispose();

    [Fact]
    public void Mixer_adds_sounds_and_handles_loops_and_ends()
    {
        var once = Play(loops: false);
        Assert.Equal(0.25f, Hear(0.05f), 0.02f);
        var looping = Play(loops: true);
        Assert.Equal(0.46f, Hear(0.05f), 0.02f);
        Assert.Equal(0.25f, Hear(0.35f), 0.02f);
        looping.Pause();
        Assert.Equal(0f, Hear(0.05f));
        looping.Resume();
        Assert.Equal(0.25f, Hear(0.05f), 0.02f);
        looping.Enabled = false;
        Assert.Equal(0f, Hear(0.05f));
    }

    /// <summary>
    /// A clip of a silent and a loud second, and a short one. The output is available after 1.5 seconds, and later stops for a second.
    /// </summary>
    [Fact]
    public void Sounds_continue_at_their_current_position_after_an_interruption()
    {
        Play(loops: false, [.. new short[Rate], .. Enumerable.Repeat((short)8192, Rate)]);
        Play(loops: false);
        game.Frame(1.5);
        Play(loops: false);
        Assert.Equal(0.46f, Hear(0.05f), 0.02f);
        Assert.Equal(0.25f, Hear(0.1f), 0.02f);
        game.Frame(1);
        clock.Now += Stopwatch.Frequency;
        Assert.Equal(0f, Hear(0.05f));
    }

    /// <summary>Returns the last sample of the given time.</summary>
    private float Hear(float seconds)
    {
        var samples = new float[(int)(seconds * Rate) * 2];
        mixer.Mix(samples);
        return samples[^1];
    }

    /// <summary>Plays a sound, by default a tenth of a second at a quarter of the full volume.</summary>
    private static AudioSource Play(bool loops, short[]? samples = null)
    {
        var source = new SceneObject("source").Add<AudioSource>();
        source.Clip = new AudioClip(samples ?? [.. Enumerable.Repeat((short)8192, 10)], 1, Rate);
        source.Loop = loops;
        source.Play();
        return source;
    }

    private sealed class ManualClock : TimeProvider
    {
        public long Now { get; set; } = Stopwatch.Frequency;

        public override long GetTimestamp() => Now;
    }
}
