using Desktop;
using Engine;
using Xunit;

public sealed class MixerTests
{
    private const int Rate = 100;

    [Fact]
    public void Mixer_adds_sounds_and_handles_loops_and_ends()
    {
        using var game = new Game();
        var mixer = new Mixer(Rate);
        game.Sound.Output = mixer;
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

        float Hear(float seconds)
        {
            var samples = new float[(int)(seconds * Rate) * 2];
            mixer.Mix(samples);
            return samples[^1];
        }
    }

    /// <summary>Plays a tenth of a second at a quarter of the full volume.</summary>
    private static AudioSource Play(bool loops)
    {
        var source = new SceneObject("source").Add<AudioSource>();
        (source.Clip, source.Loop) = (new AudioClip([.. Enumerable.Repeat((short)8192, 10)], 1, Rate), loops);
        source.Play();
        return source;
    }
}
