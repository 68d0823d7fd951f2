using System.IO.Compression;
using System.Security.Cryptography;
using System.Text;
using System.Text.Json.Nodes;
using GameHost;
using Lua;
using ResManager;
using Xunit;

public sealed class UpdateTests : IDisposable
{
    private readonly UpdateServer server = new();
    private readonly TestPackage package = new(
        ("package/appinfo.json", """{"appVersion":"1.0.0","curLevel":10}"""), ("other/old.txt", "other/old.txt"));

    private IEnumerable<string> Here =>
        Directory.GetFiles(package.UpdateFolder, "*", SearchOption.AllDirectories).Select(f => Path.GetFileName(f)).Order();

    public void Dispose()
    {
        package.Dispose();
        server.Dispose();
    }

    [Fact]
    public void Fetches_what_is_new_once_and_what_is_held_back_later()
    {
        server.Offer(
            ["other/old.txt", "other/a.txt", "lua/b.lua", "other/late.txt"],
            file => file.level = file.bundleName.Contains("late") ? 11 : 10);
        var down = Check(UpdateMode.UpdateRes);
        Assert.Equal("other/a.txtlua/b.lua".Length, down.GetTotalUpdateSize());
        Assert.Equal("", Fetch(down));
        Assert.Equal(["a.txt", "appinfo.json", "assetinfo.json", "b.lua"], Here);
        Assert.True(Check(UpdateMode.UpdateRes).IsOnlyWaiting);

        ResourceLoad.UpdateResourceLevel(11);
        Assert.Equal("", Fetch(Check(UpdateMode.UpdateRes)));
        Assert.Contains("late.txt", Here);
        Check(UpdateMode.None);
        server.Offer([], changeVersion: version => version.appVersion = "1.1");
        Check(UpdateMode.UpdateApp);
    }

    [Fact]
    public void An_update_that_cannot_be_trusted_is_refused()
    {
        using var makers = TrustedKey();
        using var stranger = ECDsa.Create(ECCurve.NamedCurves.nistP256);
        (string Told, Action<string[]> Offer)[] faults =
        [
            ("is an invalid start of a value", _ => server.Write("appinfo.json", "<html>"u8)),
            ("holds no AppInfo", _ => server.Write("appinfo.json", "null"u8)),
            ("is not signed by the makers", files => server.Offer(files)),
            ("is not signed by the makers", files => server.Offer(files, key: stranger)),
            ("is not signed by the makers", files =>
            {
                server.Offer(files, key: makers, language: "eng");
                server.Write("appinfo.json", server.Read("LanguageRes/eng/eng_langinfo.json"));
                server.Write("assetinfo.json", server.Read("LanguageRes/eng/eng_lang_assetinfo.json"));
            }),
            ("is not signed by the makers", files =>
            {
                server.Offer(files, changeVersion: version => version.appVersion = "0.9.0", key: makers);
                var record = Encoding.UTF8.GetString(server.Read("appinfo.json"));
                server.Write("appinfo.json", Encoding.UTF8.GetBytes(record.Replace("0.9.0", "1.0.0")));
            }),
            ("is not the one that belongs to this version", files =>
            {
                server.Offer(files, key: makers);
                server.Write("assetinfo.json", "{}"u8);
            }),
            ("is outside the update folder", _ => server.Offer(["other/../../../a.txt"], key: makers)),
            ("is older than what is installed", files =>
            {
                server.Offer(files, key: makers);
                ResourceLoad.GetLocalAppInfo().signedAt = long.MaxValue;
            }),
        ];
        foreach (var (told, offer) in faults)
        {
            offer(["other/a.txt"]);
            Check(UpdateMode.None, told);
        }
        ResourceLoad.GetLocalAppInfo().signedAt = 0;
        Assert.Equal("", Fetch(Check(UpdateMode.UpdateRes)));
    }

    [Fact]
    public void A_half_done_update_is_never_taken_for_the_set_before_it()
    {
        using var makers = TrustedKey();
        string[] names = ["other/a.txt", "other/b.txt"];
        server.Offer(names, key: makers);
        Assert.Equal("", Fetch(Check(UpdateMode.UpdateRes)));
        var (record, list) = (server.Read("appinfo.json"), server.Read("assetinfo.json"));
        RealTime.Until(() => DateTimeOffset.UtcNow.ToUnixTimeSeconds() > ResourceLoad.GetLocalAppInfo().signedAt);
        server.Offer(names, edition: " new", key: makers);
        server.Write("other/b.txt", "torn"u8);
        Assert.NotEqual("", Fetch(Check(UpdateMode.UpdateRes)));

        server.Write("appinfo.json", record);
        server.Write("assetinfo.json", list);
        foreach (var damage in new[] { "", "{" })
        {
            File.AppendAllText($"{package.UpdateFolder}/appinfo.json", damage);
            ResourceLoad.ClearLocalAppInfo();
            Check(UpdateMode.None, "is older than what is installed");
        }
    }

    [Fact]
    public void A_newer_version_counts_though_the_makers_clock_was_ahead()
    {
        using var makers = TrustedKey();
        ResourceLoad.GetLocalAppInfo().signedAt = long.MaxValue;
        server.Offer([], key: makers);
        Check(UpdateMode.None, "is older than what is installed");
        server.Offer([], changeVersion: version => version.appVersion = "1.0.1", key: makers);
        Check(UpdateMode.UpdateApp);
    }

    [Fact]
    public void An_archive_is_unpacked_only_when_it_holds_the_listed_file()
    {
        var (good, bomb) = (Zip("other/a.txt"u8), Zip(new byte[100_000_000]));
        foreach (var archive in new[] { bomb, good })
        {
            server.Offer(["other/a.txt"], file => (file.isZip, file.fileSize) = (true, archive.Length));
            server.Write("other/a.txt.zip", archive);
            var down = Check(UpdateMode.UpdateRes);
            var before = GC.GetTotalAllocatedBytes();
            Assert.Equal(archive == good, Fetch(down) == "");
            Assert.InRange(GC.GetTotalAllocatedBytes() - before, 0, 50_000_000);
        }

        static byte[] Zip(ReadOnlySpan<byte> content)
        {
            var zipped = new MemoryStream();
            using (var archive = new ZipArchive(zipped, ZipArchiveMode.Create))
            using (var entry = archive.CreateEntry("a").Open())
                entry.Write(content);
            return zipped.ToArray();
        }
    }

    [Fact]
    public void The_version_that_the_account_server_announces_is_taken_when_a_signed_record_has_it()
    {
        using var makers = TrustedKey();
        // What is installed was signed by a clock that was ahead.
        (ResourceLoad.GetLocalAppInfo().targetVersion, ResourceLoad.GetLocalAppInfo().signedAt) = ("1.1", long.MaxValue);
        server.Offer([], changeVersion: version => version.appVersion = "1.1");
        Check(UpdateMode.None, "is not signed by the makers");
        server.Offer([], changeVersion: version => version.appVersion = "1.1", key: makers);
        Check(UpdateMode.UpdateRes);
        Assert.Equal("1.1", ResourceLoad.GetLocalAppInfo().appVersion);
    }

    [Fact]
    public void Scripts_can_report_files_themselves_also_after_a_clear()
    {
        var down = new ResDownloader();
        down.Clear();
        down.SetDownloadResult("other/a.txt", success: false, "gone");
        Assert.Equal(["gone"], down.GetDownloadError());
    }

    [Fact]
    public void A_file_that_is_not_as_listed_stays_out_and_is_fetched_alone_the_next_time()
    {
        string[] names = ["other/good.txt", "other/bad.txt", "other/old.txt"];
        (string Content, string Told)[] faults =
        [
            ("other/bat.txt", "save is error"),
            ("short", "size is error : down is 5   server is 13"),
            (new string('x', 5_000_000), "size is error"),
        ];
        foreach (var (content, told) in faults)
        {
            server.Offer(names);
            server.Write("other/bad.txt", Encoding.UTF8.GetBytes(content));
            var failure = Fetch(Check(UpdateMode.UpdateRes));
            Assert.Contains(told, failure);
            // Nobody reads to the end what does not end.
            Assert.DoesNotContain("down is 5000000", failure);
            Assert.DoesNotContain("bad.txt", Here);
        }
        server.Offer(names);
        var down = Check(UpdateMode.UpdateRes);
        Assert.Equal("other/bad.txt".Length, down.GetTotalUpdateSize());
        Assert.Equal("", Fetch(down));
        Check(UpdateMode.None);
    }

    [Fact]
    public void Threads_share_the_files_and_there_are_never_too_many()
    {
        int[] files = [1, 4, 7, 8, 11, 13];
        Assert.Equal([1, 4, 7, 4, 6, 5], files.Select(count => ResDownloader.Shares(new AssetInfo[count]).Count()));
    }

    [Fact]
    public void Whenever_the_player_ends_the_game_the_next_start_finds_whole_files()
    {
        var names = Enumerable.Range(0, 40).Select(i => $"other/{i}.txt").ToArray();
        var random = new Random(3);
        // Without it the next start would begin with an empty update folder.
        ResourceLoad.GetLocalAppInfo().isReleaseOk = true;
        ResourceLoad.SaveLocalAppInfo(ResourceLoad.GetLocalAppInfo(), PathConst.APP_INFO_FILE_NAME);
        for (var edition = 0; edition < 20; edition++)
        {
            server.Offer(names, edition: $" {edition}");
            var down = Check(UpdateMode.UpdateRes);
            down.StartUpdateRes();
            var enough = random.Next(100);
            // In the middle of the download, whose end the game must not await; any moment will do.
            SpinWait.SpinUntil(() => down.GetProgress() >= enough, TimeSpan.FromSeconds(5));
            down.DisposeThread();
            package.Restart();
            foreach (var name in names.Where(name => File.Exists($"{package.UpdateFolder}/{name}")))
                Assert.StartsWith(name + " ", File.ReadAllText($"{package.UpdateFolder}/{name}"));
        }
        server.Offer(names, edition: " last");
        Assert.Equal("", Fetch(Check(UpdateMode.UpdateRes)));
        Assert.All(names, name => Assert.Equal($"{name} last", File.ReadAllText($"{package.UpdateFolder}/{name}")));
        Check(UpdateMode.None);
    }

    [Fact]
    public void A_further_language_is_fetched_when_the_scripts_ask_for_it()
    {
        using var makers = TrustedKey();
        void Offer(params string[] files) => server.Offer(files, changeVersion: version => version.appVersion = "0.9", key: makers, language: "eng");
        Offer("res/voices.bundle", "other/foreign.txt");
        using var lua = new LuaState(_ => null);
        lua.DoString("told = {} function tell(...) told[#told + 1] = table.concat({ ... }, ' ', 1, 1) end");
        string[] Told() => [.. lua.GetTable("told")!.ToArray().Select(line => (string)line!)];
        void Ask(LangResDownloader language, int count, string answer)
        {
            language.CheckLanguageUpdate(LanguageType.En, lua.GetFunction("tell"));
            RealTime.Until(() => Told().Length == count);
            Assert.Equal(answer, Told()[^1]);
        }

        InstanceManager.Url.ParseServerJson(new JsonObject { ["updateUrl"] = server.Url });
        var language = new LangResDownloader();
        Ask(language, 1, "download");
        language.startDownloadLanguageRes(LanguageType.En, lua.GetFunction("tell"));
        RealTime.Until(() => Told().Length == 2 && language.IsDownloadCompleteEx());
        Assert.Equal("ok", Told()[^1]);
        Assert.Contains("voices.bundle", Here);
        Assert.DoesNotContain("foreign.txt", Here);
        Ask(new LangResDownloader(), 3, "check");
        Offer();
        Ask(language, 4, "update");
        language.startDownloadLanguageRes(LanguageType.En, lua.GetFunction("tell"));
        RealTime.Until(() => Told().Length == 5);
        Assert.True(language.IsDownloadCompleteEx());
        Ask(language, 6, "check");
    }

    private static ECDsa TrustedKey()
    {
        var key = ECDsa.Create(ECCurve.NamedCurves.nistP256);
        InstanceManager.Url.Config.updateKey = Convert.ToBase64String(key.ExportSubjectPublicKeyInfo());
        return key;
    }

    private ResDownloader Check(UpdateMode expected, string told = "")
    {
        var down = new ResDownloader();
        var outcomes = new List<(UpdateMode Mode, string? Error)>();
        down.SetCheckHandler((mode, error) => outcomes.Add((mode, error)));
        InstanceManager.Url.ParseServerJson(new JsonObject { ["updateUrl"] = server.Url });
        down.CheckUpdateMode();
        RealTime.Until(() => outcomes.Count > 0);
        var outcome = Assert.Single(outcomes);
        Assert.Equal(expected, outcome.Mode);
        Assert.Contains(told, outcome.Error ?? "");
        return down;
    }

    /// <summary>Gives what went wrong.</summary>
    private static string Fetch(ResDownloader down)
    {
        down.StartUpdateRes();
        RealTime.Until(down.IsDownloadComplete);
        return string.Concat(down.GetDownloadError().Concat(down.GetSaveError()));
    }
}
