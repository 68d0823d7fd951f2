/*
 * Drives ExLoader through its Url property, with atlas sprites, local pictures, package images
 * that depend on the language, and downloads from a local WebStub. xUnit makes a new instance for
 * each test, so the package, server, script state and loader start fresh. Download callbacks are
 * Lua functions that append their name to the global table "reported"; Listen installs them and
 * TakeCallbacks reads and empties the table. Waiting goes through RunUntil, which runs the game
 * until a condition holds. Two tests skip the loader and give crafted PNG data straight to
 * ImageCodec.
 */
using System.IO.Compression;
using Engine;
using GameHost;
using Lua;
using ResManager;
using Xunit;

public sealed class ExLoaderTests : IDisposable
{
    /// <summary>
    /// The two title pictures differ in size, 10 for i18n and 20 for en, so the width of a loaded
    /// sprite tells which one was chosen.
    /// </summary>
    private readonly TestPackage package = new(
        ("ui/palette.css", ""), ("ui/styles.xml", "<styles/>"),
        ("ui/Signs/package.xml", "<package id=\"signs\" name=\"Signs\"/>"),
        ("ui/Signs/i18n_title.svg", Square(10)), ("ui/Signs/en_title.svg", Square(20)),
        ("atlassprite/icon/steel.png", TestImages.RedDot), ("other/localpic/bg.png", TestImages.RedDot));

    /// <summary>
    /// Null is the stub's answer for a path that does not end in .jpg; the test of failed downloads
    /// relies on it with "/img/none".
    /// </summary>
    private readonly WebStub server = new(path => path.EndsWith(".jpg") ? TestImages.RedDot : null);
    private readonly LuaState scripts = new(_ => null);
    private readonly ExLoader loader = new();

    /// <summary>
    /// The Lua function "report" returns a closure that ignores its argument and appends the given
    /// name, so one definition serves all four callbacks. Listen calls it and would fail without
    /// this step.
    /// </summary>
    public ExLoaderTests() =>
        scripts.DoString("reported = {} function report(what) return function(n) reported[#reported + 1] = what end end");

    public void Dispose()
    {
        server.Dispose();
        scripts.Dispose();
        package.Dispose();
    }

    [Fact]
    public void Loaders_count_sprites_and_share_game_images()
    {
        loader.Url = "tex://icon/steel";
        var sprite = UiTextureManager.Instance.GetUiTexture("icon/steel")!;
        Assert.Equal((sprite, 1), (loader.Sprite, sprite.References));
        loader.Url = "clientpic://other/localpic/bg.png";
        // The second loader must receive the very same sprite object, which raises its count to 2,
        // while leaving the atlas sprite has brought that count back to 0.
        var other = new ExLoader { Url = loader.Url };
        Assert.Equal((0, 2, other.Sprite), (sprite.References, loader.Sprite!.References, loader.Sprite));
        // An unknown picture empties the loader and gives up its share, so "other" is now the last
        // holder and its Dispose must destroy the texture.
        loader.Url = "clientpic://other/none.png";
        Assert.Null(loader.Sprite);
        var shown = other.Sprite!.Texture;
        other.Dispose();
        Assert.False(shown.Exists());
        loader.Url = "steel";
        Assert.True(package.Logged("can not find : steel"));
    }

    [Fact]
    public void Loaders_prefer_the_image_of_the_current_language()
    {
        ExUIPackage.LoadPackage("Signs");
        loader.Url = "ui://Signs/i18n_title";
        Assert.Equal(10, loader.Sprite!.Width);
        ResourceLoad.CurLang = LanguageType.En;
        // The address is emptied first so that the next assignment is a real change and the image
        // is looked up again, now in English.
        loader.Url = "";
        loader.Url = "ui://Signs/i18n_title";
        Assert.Equal(20, loader.Sprite!.Width);
    }

    [Fact]
    public void Web_images_are_downloaded_once_and_cached_on_disk()
    {
        Listen();
        loader.Url = server.Address + "/img/a.jpg";
        RunUntil(() => loader.Sprite is not null);
        Assert.Equal("start progress end", TakeCallbacks());
        // The cached file lies under the data folder at the path of the address, here /img/a.jpg.
        Assert.Equal(1, ImageCodec.Decode(File.ReadAllBytes(GameFolders.Data + "/img/a.jpg")).Width);

        loader.Url = "";
        loader.Url = server.Address + "/img/a.jpg";
        // Nothing runs between the assignment and this check: the sprite must come from disk at
        // once, with the request count still 1 and no callback.
        Assert.Equal((1, true, ""), (server.Requests, loader.Sprite is not null, TakeCallbacks()));

        loader.Url = "";
        // A cached file that cannot be decoded must lead to a new download, which raises the
        // request count to 2.
        File.WriteAllText(GameFolders.Data + "/img/a.jpg", "damaged");
        loader.Url = server.Address + "/img/a.jpg";
        RunUntil(() => loader.Sprite is not null);
        Assert.Equal(2, server.Requests);
    }

    [Fact]
    public void Stopping_a_loader_cancels_its_downloads()
    {
        loader.Url = server.Address + "/img/a.jpg";
        Listen();
        loader.Url = server.Address + "/img/b.jpg";
        loader.StopDownImage();
        package.RunSeconds(0.1f);
        // Two addresses were requested, yet exactly one download object may be left among the
        // roots after the stop and 0.1 seconds.
        Assert.Single(Game.Current.Objects.Roots, root => root.Name == "ExLoadCreateDownLoad");
        Assert.DoesNotContain("end", TakeCallbacks());
    }

    [Fact]
    public void Images_with_a_huge_declared_size_are_rejected()
    {
        // ToArray gives a copy, so the changes below do not reach the picture that other tests
        // use.
        var huge = TestImages.RedDot.ToArray();
        // A PNG stores its width in bytes 16 to 19 and its height in bytes 20 to 23, highest byte
        // first. 0x2EE0 is 46 × 256 + 224 = 12000. The header's checksum is left as it was, and
        // the error must still name the size.
        huge[18] = 0x2e;
        huge[19] = 0xe0;
        huge[22] = 0x2e;
        huge[23] = 0xe0;
        Assert.Contains("12000 × 12000", Assert.Throws<InvalidDataException>(() => ImageCodec.Decode(huge)).Message);
    }

    [Fact]
    public void Small_images_that_decompress_to_too_much_data_are_rejected()
    {
        // Eight bytes of signature and 25 of the IHDR chunk: length 4, type 4, data 13, checksum
        // 4.
        const int signatureAndHeader = 33;
        var flood = new MemoryStream();
        // Disposing the packer writes the end of the compressed data, and leaveOpen keeps the
        // stream usable, because its Length is read afterwards.
        using (var packer = new ZLibStream(flood, CompressionLevel.Fastest, leaveOpen: true))
            for (var (megabytes, zeros) = (0, new byte[1 << 20]); megabytes < 160; megabytes++)
                packer.Write(zeros);
        // PNG lengths have the highest byte first, hence the Reverse. The eight zero bytes are the
        // checksum of IDAT and the zero length of IEND; the last four are the checksum of IEND.
        // The header still declares the tiny picture, so only the 160 MiB of unpacked zeros can
        // give the excess away.
        byte[] bomb =
        [
            .. TestImages.RedDot[..signatureAndHeader], .. BitConverter.GetBytes((int)flood.Length).Reverse(), .. "IDAT"u8,
            .. flood.ToArray(), .. new byte[8], .. "IEND"u8, .. new byte[4],
        ];
        Assert.Contains("more data", Assert.Throws<InvalidDataException>(() => ImageCodec.DecodeUntrusted(bomb)).Message);
    }

    [Theory]
    [InlineData(""), InlineData("ftp://h/")]
    public void Failed_downloads_report_an_error_and_leave_no_file(string before)
    {
        Listen();
        loader.Url = before + server.Address + "/img/none";
        RunUntil(() => SceneObject.Find("ExLoadCreateDownLoad") is null);
        // Progress reports are taken out, so the check holds whether or not one came before the
        // error.
        Assert.Equal("start error end", TakeCallbacks().Replace("progress ", ""));
        Assert.Equal((null, false), (loader.Sprite, File.Exists(GameFolders.Data + "/img/none")));
    }

    [Fact]
    public void Late_downloads_are_cached_but_not_shown()
    {
        loader.Url = server.Address + "/img/late.jpg";
        // The address changes while the download is under way: the late picture must still reach
        // the disk but not replace the local one.
        loader.Url = "clientpic://other/localpic/bg.png";
        var shown = loader.Sprite;
        RunUntil(() => SceneObject.Find("ExLoadCreateDownLoad") is null);
        Assert.Same(shown, loader.Sprite);
        Assert.True(File.Exists(GameFolders.Data + "/img/late.jpg"));
    }

    [Theory]
    [InlineData("/../../outside.jpg")]
    [InlineData("/qev/update/lua/Main.jpg")]
    public void Image_addresses_cannot_overwrite_game_files(string path)
    {
        loader.Url = server.Address + path;
        // The refusal is logged during the assignment, before a frame has run.
        Assert.True(package.Logged("can not find"));
        loader.Url = server.Address + "/img/a.jpg";
        RunUntil(() => loader.Sprite is not null);
        // One request in all, the one for a.jpg, proves that the refused address never reached the
        // server.
        Assert.Equal(1, server.Requests);
    }

    private static string Square(int size) =>
        $"<svg xmlns=\"http://www.w3.org/2000/svg\" width=\"{size}\" height=\"{size}\"><path d=\"M0 0h9v9h-9z\"/></svg>";

    private void Listen()
    {
        // The callbacks are made as Lua globals and then fetched by name. What a download reports
        // before this call is not recorded.
        scripts.DoString("s, p, e, f = report('start'), report('progress'), report('end'), report('error')");
        (loader.StarDownFunc, loader.DownFunc) = (scripts.GetFunction("s"), scripts.GetFunction("p"));
        (loader.EndDownFunc, loader.ErrorDownFunc) = (scripts.GetFunction("e"), scripts.GetFunction("f"));
    }

    /// <summary>The callbacks that the scripts have received since the last call, without duplicates.</summary>
    private string TakeCallbacks()
    {
        using var reported = scripts.GetTable("reported")!;
        // Distinct keeps the first occurrence of each name in order, so many progress reports
        // become one word and "start progress end" still proves the sequence.
        var names = string.Join(' ', reported.ToArray().Distinct());
        scripts.DoString("reported = {}");
        return names;
    }

    private void RunUntil(Func<bool> done)
    {
        // A further 0.1 seconds of game time follows the condition, so that work due in the next
        // frames is done before the caller checks.
        RealTime.RunUntil(done);
        package.RunSeconds(0.1f);
    }
}
