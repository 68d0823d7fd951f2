using ContentBuilder;
using Engine;
using GameHost;
using SkiaSharp;
using Xunit;

public sealed class VideoTests : HeadlessGame
{
    private readonly string file = Path.GetTempFileName();
    private readonly UiLoader loader = new();
    private readonly List<string> heard = [];
    private readonly VideoManager videos;

    public VideoTests()
    {
        videos = Host.Add<VideoManager>();
        videos.InitVideoObj(new SceneObject("Player"), loader);
        Zaro.Event.registerOut("onWindEventToLua", this, nameof(Hear));
    }

    public void Hear(string news, object _) => heard.Add(news["WND_EVENT_VIDEO_".Length..]);

    public override void Dispose()
    {
        File.Delete(file);
        base.Dispose();
    }

    [Fact]
    public void A_video_runs_with_its_sound_into_one_texture_and_tells_how_far_it_is()
    {
        Play(Clip());
        Await("READYFIRSTFRAME");
        Frames(1);
        var picture = loader.Texture!.Texture;
        Assert.True(picture.Pixels is [> 240, _, < 15, ..] && videos._mediaPlayer!.Owner.Get<AudioSource>()!.IsPlaying);

        Frames(50);
        Until(() => picture.Pixels is [< 15, _, > 240, ..]);
        Frames(50);
        Await("FINISHEDPLAYING");
        Assert.Equal(["FIRSTFRAMEREADY", "STARTED", "READYFIRSTFRAME", "FINISHEDPLAYING"], heard);
        Assert.Same(picture, loader.Texture.Texture);
    }

    [Theory]
    [InlineData("cut off")]
    [InlineData("other format")]
    [InlineData("no picture")]
    [InlineData("other size")]
    [InlineData("no video")]
    public void What_cannot_be_played_ends_as_a_finished_video(string fault)
    {
        var bytes = Clip(fault == "other size" ? 64 : 16);
        if (fault == "other format")
            "H264"u8.CopyTo(bytes.AsSpan(bytes.AsSpan().LastIndexOf("MJPG"u8)));
        if (fault == "no picture")
            bytes.AsSpan(bytes.AsSpan().IndexOf("JFIF"u8) - 6, 100).Clear();
        Play(fault switch { "cut off" => bytes[..^200], "no video" => [1, 2, 3], _ => bytes });
        Await("FINISHEDPLAYING");
        Assert.Contains(Logged, line => line.Text.Contains("cannot be played"));
        Assert.Null(loader.Texture);
    }

    [Fact]
    public void A_video_that_was_written_into_a_pipe_plays_to_the_end_of_its_sound()
    {
        var bytes = Clip(soundSeconds: 3);
        bytes.AsSpan(bytes.AsSpan().IndexOf("RIFF"u8) + 4, 4).Fill(0xFF);
        bytes.AsSpan(bytes.AsSpan().IndexOf("movi"u8) - 4, 4).Fill(0xFF);
        var movie = AviFile.Read(bytes);
        Assert.Equal((2, 3d), (movie.Frames.Count, movie.Seconds));
    }

    /// <summary>A second of red and a second of blue.</summary>
    private static byte[] Clip(int side = 16, int soundSeconds = 2)
    {
        var sound = new AudioClip(new short[soundSeconds * 8000], 1, 8000);
        return AviWriter.Write(new Movie(16, 16, 1, [Jpeg(SKColors.Red), Jpeg(SKColors.Blue)], sound));

        byte[] Jpeg(SKColor color)
        {
            using var picture = new SKBitmap(side, side);
            picture.Erase(color);
            return picture.Encode(SKEncodedImageFormat.Jpeg, 90).ToArray();
        }
    }

    private void Play(byte[] bytes)
    {
        File.WriteAllBytes(file, bytes);
        videos.LoadVideo(file, url: true);
        videos.playLoadVideo();
    }

    private void Await(string news) => Until(() => heard.Contains(news));

    /// <summary>The video's clock stands while the worker is waited for.</summary>
    private static void Until(Func<bool> happened) => RealTime.Until(() =>
    {
        Zaro.Event.processOutEvents();
        return happened();
    }, frameSeconds: 0);
}

public sealed class OpeningTests
{
    [Fact]
    public void The_first_start_shows_the_clip_until_a_touch_and_the_second_does_not()
    {
        using var game = new InstalledGame(isUpdating: false) { ShowsOpening = true };
        game.Start();
        RealTime.Until(() => Finger.Find("Opening/picture") is UiLoader { Texture.Width: 640f });
        Finger.Touch("Opening");
        Assert.Null(Finger.Find("Opening"));
        RealTime.Until(() => Finger.Find("Deployment") is not null);

        game.Start();
        RealTime.Until(() => (Finger.Find("Deployment") ?? Finger.Find("Opening")) is not null);
        Assert.Null(Finger.Find("Opening"));
    }
}
