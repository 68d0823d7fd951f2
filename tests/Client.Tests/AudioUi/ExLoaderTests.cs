using System.IO.Compression;
using Engine;
using GameHost;
using Lua;
using ResManager;
using Xunit;

public sealed class ExLoaderTests : IDisposable
{
    private readonly TestPackage package = new(
        ("ui/palette.css", ""), ("ui/styles.xml", "<styles/>"),
        ("ui/Signs/package.xml", "<package id=\"signs\" name=\"Signs\"/>"),
        ("ui/Signs/i18n_title.svg", Square(10)), ("ui/Signs/en_title.svg", Square(20)),
        ("atlassprite/icon/steel.png", Pictures.RedDot), ("other/localpic/bg.png", Pictures.RedDot));

    private readonly WebStub server = new(path => path.EndsWith(".jpg") ? Pictures.RedDot : null);
    private readonly LuaState scripts = new(_ => null);
    private readonly ExLoader loader = new();

    public ExLoaderTests() => scripts.DoString("heard = {} function hear(what) return function(n) heard[#heard + 1] = what end end");

    public void Dispose()
    {
        server.Dispose();
        scripts.Dispose();
        package.Dispose();
    }

    [Fact]
    public void Sprites_are_counted_and_files_of_the_game_are_shared()
    {
        loader.Url = "tex://icon/steel";
        var sprite = UiTextureManager.Instance.GetUiTexture("icon/steel")!;
        Assert.Equal((sprite, 1), (loader.Texture, sprite.References));
        loader.Url = "clientpic://other/localpic/bg.png";
        var other = new ExLoader { Url = loader.Url };
        Assert.Equal((0, 2, other.Texture), (sprite.References, loader.Texture!.References, loader.Texture));
        loader.Url = "clientpic://other/none.png";
        Assert.Null(loader.Texture);
        var shown = other.Texture!.Texture;
        other.Dispose();
        Assert.False(shown.Exists());
        loader.Url = "steel";
        Assert.True(package.Logged("can not find : steel"));
    }

    [Fact]
    public void The_current_language_has_its_own_picture()
    {
        ExUIPackage.LoadPackage("Signs");
        loader.Url = "ui://Signs/i18n_title";
        Assert.Equal(10, loader.Texture!.Width);
        ResourceLoad.CurLang = LanguageType.En;
        loader.Url = "";
        loader.Url = "ui://Signs/i18n_title";
        Assert.Equal(20, loader.Texture!.Width);
    }

    [Fact]
    public void A_picture_of_the_web_is_fetched_once_and_then_taken_from_its_file()
    {
        Listen();
        loader.Url = server.Address + "/img/a.jpg";
        RunUntil(() => loader.Texture is not null);
        Assert.Equal("start progress end", Heard());
        Assert.Equal(1, PictureFile.Decode(File.ReadAllBytes(GameFolders.Data + "/img/a.jpg")).Width);

        loader.Url = "";
        loader.Url = server.Address + "/img/a.jpg";
        Assert.Equal((1, true, ""), (server.Requests, loader.Texture is not null, Heard()));

        loader.Url = "";
        File.WriteAllText(GameFolders.Data + "/img/a.jpg", "torn");
        loader.Url = server.Address + "/img/a.jpg";
        RunUntil(() => loader.Texture is not null);
        Assert.Equal(2, server.Requests);
    }

    [Fact]
    public void Stopping_ends_all_downloads_of_a_loader()
    {
        loader.Url = server.Address + "/img/a.jpg";
        Listen();
        loader.Url = server.Address + "/img/b.jpg";
        loader.StopDownImage();
        package.RunSeconds(0.1f);
        Assert.Single(Game.Current.Objects.Roots, root => root.Name == "ExLoadCreateDownLoad");
        Assert.DoesNotContain("end", Heard());
    }

    [Fact]
    public void A_picture_is_refused_by_the_size_that_it_claims()
    {
        var huge = Pictures.RedDot.ToArray();
        (huge[18], huge[19], huge[22], huge[23]) = (0x2e, 0xe0, 0x2e, 0xe0);
        Assert.Contains("12000 × 12000", Assert.Throws<InvalidDataException>(() => PictureFile.Decode(huge)).Message);
    }

    [Fact]
    public void A_tiny_picture_is_refused_when_its_data_unpack_to_a_flood()
    {
        const int signatureAndHeader = 33;
        var flood = new MemoryStream();
        using (var packer = new ZLibStream(flood, CompressionLevel.Fastest, leaveOpen: true))
            for (var (megabytes, zeros) = (0, new byte[1 << 20]); megabytes < 160; megabytes++)
                packer.Write(zeros);
        byte[] bomb =
        [
            .. Pictures.RedDot[..signatureAndHeader], .. BitConverter.GetBytes((int)flood.Length).Reverse(), .. "IDAT"u8,
            .. flood.ToArray(), .. new byte[8], .. "IEND"u8, .. new byte[4],
        ];
        Assert.Contains("more data", Assert.Throws<InvalidDataException>(() => PictureFile.DecodeUntrusted(bomb)).Message);
    }

    [Theory]
    [InlineData(""), InlineData("ftp://h/")]
    public void A_failed_download_says_so_and_keeps_nothing(string before)
    {
        Listen();
        loader.Url = before + server.Address + "/img/none";
        RunUntil(() => SceneObject.Find("ExLoadCreateDownLoad") is null);
        Assert.Equal("start error end", Heard().Replace("progress ", ""));
        Assert.Equal((null, false), (loader.Texture, File.Exists(GameFolders.Data + "/img/none")));
    }

    [Fact]
    public void A_download_that_comes_too_late_is_kept_but_not_shown()
    {
        loader.Url = server.Address + "/img/late.jpg";
        loader.Url = "clientpic://other/localpic/bg.png";
        var shown = loader.Texture;
        RunUntil(() => SceneObject.Find("ExLoadCreateDownLoad") is null);
        Assert.Same(shown, loader.Texture);
        Assert.True(File.Exists(GameFolders.Data + "/img/late.jpg"));
    }

    [Theory]
    [InlineData("/../../outside.jpg")]
    [InlineData("/qev/update/lua/Main.jpg")]
    public void An_address_cannot_reach_the_games_own_files(string path)
    {
        loader.Url = server.Address + path;
        Assert.True(package.Logged("can not find"));
        loader.Url = server.Address + "/img/a.jpg";
        RunUntil(() => loader.Texture is not null);
        Assert.Equal(1, server.Requests);
    }

    private static string Square(int size) =>
        $"<svg xmlns=\"http://www.w3.org/2000/svg\" width=\"{size}\" height=\"{size}\"><path d=\"M0 0h9v9h-9z\"/></svg>";

    private void Listen()
    {
        scripts.DoString("s, p, e, f = hear('start'), hear('progress'), hear('end'), hear('error')");
        (loader.StarDownFunc, loader.DownFunc) = (scripts.GetFunction("s"), scripts.GetFunction("p"));
        (loader.EndDownFunc, loader.ErrorDownFunc) = (scripts.GetFunction("e"), scripts.GetFunction("f"));
    }

    /// <summary>What the scripts were told since the last time, each thing once.</summary>
    private string Heard()
    {
        using var heard = scripts.GetTable("heard")!;
        var told = string.Join(' ', heard.ToArray().Distinct());
        scripts.DoString("heard = {}");
        return told;
    }

    private void RunUntil(Func<bool> done)
    {
        RealTime.Until(done);
        package.RunSeconds(0.1f);
    }
}
