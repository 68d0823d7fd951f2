/*
 * Plays small generated AVI files through VideoManager and follows them by the events it sends out
 * and the texture it shows. Clip builds the bytes, which some tests then damage, Play writes them
 * to a temporary file and starts it, and Await waits for an event. Decoding runs on another
 * thread, so Until polls in real time while the video's clock rests. The last test starts an
 * installed game twice to check its opening clip.
 */
using ContentBuilder;
using Engine;
using GameHost;
using SkiaSharp;
using Xunit;

public sealed class VideoTests : HeadlessGame
{
    private readonly string file = Path.GetTempFileName();
    private readonly UiImageOrComponentView view = new();
    private readonly List<string> events = [];
    private readonly VideoManager videos;

    public VideoTests()
    {
        videos = Host.Add<VideoManager>();
        videos.InitVideoObj(new SceneObject("Player"), view);
        // The method is registered by its name, so renaming it is fine only through nameof, as
        // here.
        Zaro.Event.registerOut("onWindEventToLua", this, nameof(OnEvent));
    }

    /// <summary>
    /// Cuts the common prefix off to keep expectations short; a name shorter than the prefix would
    /// throw.
    /// </summary>
    public void OnEvent(string name, object _) => events.Add(name["WND_EVENT_VIDEO_".Length..]);

    public override void Dispose()
    {
        File.Delete(file);
        base.Dispose();
    }

    [Fact]
    public void Videos_play_with_sound_into_one_texture_and_report_progress()
    {
        Play(Clip());
        Await("READYFIRSTFRAME");
        Frames(1);
        var texture = view.Sprite!.Texture;
        // The first value of a pixel is red and the third blue. JPEG does not keep colours
        // exactly, hence limits instead of 255 and 0.
        Assert.True(texture.Pixels is [> 240, _, < 15, ..] && videos._mediaPlayer!.Owner.Get<AudioSource>()!.IsPlaying);

        Frames(50);
        Until(() => texture.Pixels is [< 15, _, > 240, ..]);
        Frames(50);
        Await("FINISHEDPLAYING");
        // The whole list is compared, so an event that is missing, repeated or out of order fails
        // the test.
        Assert.Equal(["FIRSTFRAMEREADY", "STARTED", "READYFIRSTFRAME", "FINISHEDPLAYING"], events);
        Assert.Same(texture, view.Sprite.Texture);
    }

    [Theory]
    [InlineData("cut off")]
    [InlineData("other format")]
    [InlineData("no picture")]
    [InlineData("other size")]
    [InlineData("no video")]
    public void Unplayable_videos_are_reported_as_finished(string error)
    {
        // The pictures are 64 pixels wide while the file declares 16, since Clip passes the side
        // only to the pictures.
        var bytes = Clip(error == "other size" ? 64 : 16);
        if (error == "other format")
            "H264"u8.CopyTo(bytes.AsSpan(bytes.AsSpan().LastIndexOf("MJPG"u8)));
        // "JFIF" stands six bytes after the start of a JPEG, behind two markers and a length, so
        // this wipes the beginning of the first picture.
        if (error == "no picture")
            bytes.AsSpan(bytes.AsSpan().IndexOf("JFIF"u8) - 6, 100).Clear();
        Play(error switch { "cut off" => bytes[..^200], "no video" => [1, 2, 3], _ => bytes });
        Await("FINISHEDPLAYING");
        Assert.Contains(Logged, entry => entry.Text.Contains("cannot be played"));
        Assert.Null(view.Sprite);
    }

    [Fact]
    public void Videos_without_a_known_length_play_to_the_end_of_their_sound()
    {
        var bytes = Clip(soundSeconds: 3);
        // The size of the file follows "RIFF" and the size of the picture list precedes "movi".
        // Both become 0xFFFFFFFF, so the reader cannot take the end from them.
        bytes.AsSpan(bytes.AsSpan().IndexOf("RIFF"u8) + 4, 4).Fill(0xFF);
        bytes.AsSpan(bytes.AsSpan().IndexOf("movi"u8) - 4, 4).Fill(0xFF);
        var videoClip = AviReader.Read(bytes);
        // Two pictures at one per second would last 2 seconds; the longer sound makes it 3.
        Assert.Equal((2, 3d), (videoClip.Frames.Count, videoClip.Seconds));
    }

    /// <summary>A video with one red and one blue second.</summary>
    private static byte[] Clip(int side = 16, int soundSeconds = 2)
    {
        var sound = new AudioClip(new short[soundSeconds * 8000], 1, 8000);
        return AviWriter.Write(new VideoClip(16, 16, 1, [Jpeg(SKColors.Red), Jpeg(SKColors.Blue)], sound));

        byte[] Jpeg(SKColor color)
        {
            using var image = new SKBitmap(side, side);
            image.Erase(color);
            return image.Encode(SKEncodedImageFormat.Jpeg, 90).ToArray();
        }
    }

    private void Play(byte[] bytes)
    {
        File.WriteAllBytes(file, bytes);
        videos.LoadVideo(file, url: true);
        videos.playLoadVideo();
    }

    /// <summary>
    /// Events are never cleared, so this returns at once for one that has already come.
    /// </summary>
    private void Await(string name) => Until(() => events.Contains(name));

    /// <summary>The video's clock stands still while the test waits for the decoding thread.</summary>
    private static void Until(Func<bool> happened) => RealTime.RunUntil(() =>
    {
        // Events wait in a queue and reach OnEvent only when it is processed, so this must happen
        // on every turn.
        Zaro.Event.processOutEvents();
        return happened();
    }, frameSeconds: 0);
}

public sealed class OpeningTests
{
    [Fact]
    public void Opening_clip_plays_only_on_the_first_start_until_touched()
    {
        using var game = new InstalledGame(isUpdating: false) { ShowsOpening = true };
        game.Start();
        // A width of 640 shows that a picture of the clip has arrived, not just its empty frame.
        RealTime.RunUntil(() => TestPlayerInput.Find("Opening/picture") is UiImageOrComponentView { Sprite.Width: 640f });
        TestPlayerInput.Touch("Opening");
        Assert.Null(TestPlayerInput.Find("Opening"));
        RealTime.RunUntil(() => TestPlayerInput.Find("Deployment") is not null);

        game.Start();
        // Waits for whichever screen comes first, so an opening shown again would be caught
        // instead of being waited out.
        RealTime.RunUntil(() => (TestPlayerInput.Find("Deployment") ?? TestPlayerInput.Find("Opening")) is not null);
        Assert.Null(TestPlayerInput.Find("Opening"));
    }
}
