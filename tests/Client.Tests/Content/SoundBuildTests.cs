/*
 * Builds sound and music sources and measures the samples of the resulting clips, or checks the
 * error for an invalid source. Load runs the build and opens the bundle, so the sources must be
 * written before it is called.
 */
using Engine;
using Xunit;

public sealed class SoundBuildTests() : ContentFolder("sounds")
{
    [Fact]
    public void Sounds_have_the_right_pitch_volume_and_length()
    {
        Write("Common/beep.sound", "loud 0.5\nvaries 2 0.3\nlayer sine 500 for 1");
        var clip = Load("common", "common/beep.wav");
        Assert.Equal((1, 1f), (clip.Channels, MathF.Round(clip.Length, 2)));
        Assert.Equal(0.5f, clip.Samples.Max() / (float)short.MaxValue, 0.01f);
        // Counts the steps from below zero to zero or above in the first half second: 500 waves a
        // second give 250.
        Assert.Equal(250, clip.Samples.Take(clip.Rate / 2).Zip(clip.Samples.Skip(1)).Count(s => s.First < 0 && s.Second >= 0), 2.0);
        // Ending at exactly zero avoids a click.
        Assert.Equal(0, clip.Samples[^1]);
        Assert.Equal((2f, 0.3f), clip.Variation);
    }

    [Fact]
    public void Music_plays_its_bars_and_loops_seamlessly()
    {
        Write("parts/players.part", "instrument horn\nlayer sine holds for 0.5");
        // At tempo 120 a beat takes 0.5 seconds, so two bars of four beats last 4 seconds. The
        // left horn sounds from 1 to 2 and from 3 to 4, the right one from 0 to 1.
        Write("BGM/home.music", "use players\ntempo 120\nplay horn 1 -1\n| - a4 | 2\nplay horn 1 1\n| a4 . - - |");
        var clip = Load("bgm/home", "bgm/home.wav");
        Assert.Equal((2, 4f), (clip.Channels, clip.Length));
        // The last left note ends with the clip, and its fading of 0.5 seconds must continue at
        // the start. By 0.8 it is over, so silence is expected there.
        Assert.True(Strength(left: true, 0f) > 1000, "the end of the last left note is missing at the start of the loop");
        Assert.Equal(0, Strength(left: true, 0.8f));
        Assert.True(Strength(left: true, 1.1f) > 5000);
        Assert.True(Strength(left: false, 0.8f) > 5000);
        Assert.Equal(0, Strength(left: false, 1.8f));

        // Returns the peak of 1000 samples of one side; left and right alternate, so left has the
        // even indexes.
        int Strength(bool left, float second) =>
            Enumerable.Range((int)(second * clip.Rate), 1000).Max(i => Math.Abs((int)clip.Samples[i * 2 + (left ? 0 : 1)]));
    }

    /// <summary>
    /// The notation for music also works in a .sound file, as the last two cases show.
    /// </summary>
    [Theory]
    [InlineData("layer sinus 500", "(1): \"sinus\" is not a waveform; use one of: sine, triangle")]
    [InlineData("loud 1\nlayer sine 500 at", "(2): expected a time in seconds, but the line ends")]
    [InlineData("instrument a\nlayer sine\nplay a 1 0\n| c4 h4 |", "(4): \"h4\" is not a note")]
    [InlineData("instrument a\nlayer sine\nplay a 1 0\n| c4 | d4", "(4): the last bar must end with \"|\"")]
    public void Invalid_sounds_are_reported_with_their_line(string source, string error)
    {
        Write("Common/beep.sound", source);
        Assert.StartsWith("content/sounds/Common/beep.sound" + error, ErrorsOfBuild());
    }

    /// <summary>
    /// The names in the bundle are in lower case. Sounds of the folder Common share a bundle, while
    /// the music has one of its own.
    /// </summary>
    private AudioClip Load(string bundle, string path)
    {
        Build();
        using var game = new Game();
        return OpenBundle($"sounds/{bundle}").Load<AudioClip>($"assets/resources/audio/{path}")!;
    }
}
