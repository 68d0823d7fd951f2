/*
 * Tests the downloader against a local update server and a small installed package. The usual path
 * is Publish, then Check, which asks the server and returns the downloader with its outcome, then
 * Fetch, which downloads and returns the errors as one text. Installed state lies in the update
 * folder and in the local record held by ResourceLoad, so later checks within a test build on
 * earlier ones. With a key from TrustedKey in the configuration, version records must carry its
 * signature.
 */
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
    /// <summary>
    /// The packaged old.txt contains its own name, just as Publish writes it without an edition, so
    /// it counts as up to date and is not downloaded.
    /// </summary>
    private readonly TestPackage package = new(
        ("package/appinfo.json", """{"appVersion":"1.0.0","curLevel":10}"""), ("other/old.txt", "other/old.txt"));

    /// <summary>
    /// Bare file names without their folders, sorted, so they can be compared with a fixed list.
    /// </summary>
    private IEnumerable<string> Here =>
        Directory.GetFiles(package.UpdateFolder, "*", SearchOption.AllDirectories).Select(f => Path.GetFileName(f)).Order();

    public void Dispose()
    {
        package.Dispose();
        server.Dispose();
    }

    [Fact]
    public void New_files_are_downloaded_once_and_deferred_ones_later()
    {
        // The package is at level 10, so late.txt with level 11 is put off until the level rises.
        server.Publish(
            ["other/old.txt", "other/a.txt", "lua/b.lua", "other/late.txt"],
            file => file.level = file.bundleName.Contains("late") ? 11 : 10);
        var down = Check(UpdateMode.UpdateRes);
        // 11 + 9 = 20 bytes: each file is as long as its name, and neither the packaged file nor
        // the deferred one counts.
        Assert.Equal("other/a.txtlua/b.lua".Length, down.GetTotalUpdateSize());
        Assert.Equal("", Fetch(down));
        Assert.Equal(["a.txt", "appinfo.json", "assetinfo.json", "b.lua"], Here);
        // The mode is still UpdateRes because late.txt is missing; the flag tells that nothing
        // else is.
        Assert.True(Check(UpdateMode.UpdateRes).HasOnlyDeferredUpdates);

        ResourceLoad.UpdateResourceLevel(11);
        Assert.Equal("", Fetch(Check(UpdateMode.UpdateRes)));
        Assert.Contains("late.txt", Here);
        Check(UpdateMode.None);
        // A higher version than the installed 1.0.0 asks for a new program instead of new files.
        server.Publish([], changeVersion: version => version.appVersion = "1.1");
        Check(UpdateMode.UpdateApp);
    }

    [Fact]
    public void Untrusted_updates_are_rejected()
    {
        // Sets the trusted key before anything is offered; without it the unsigned offers would
        // not be refused for their signature.
        using var makers = TrustedKey();
        using var stranger = ECDsa.Create(ECCurve.NamedCurves.nistP256);
        (string Reported, Action<string[]> Offer)[] errors =
        [
            ("is an invalid start of a value", _ => server.Write("appinfo.json", "<html>"u8)),
            ("contains no AppInfo", _ => server.Write("appinfo.json", "null"u8)),
            ("is not signed by the makers", files => server.Publish(files)),
            ("is not signed by the makers", files => server.Publish(files, key: stranger)),
            ("is not signed by the makers", files =>
            {
                // The record is properly signed, but for the name eng_langinfo.json. Copied to
                // appinfo.json it must fail, so a signature holds for one kind of record.
                server.Publish(files, key: makers, language: "eng");
                server.Write("appinfo.json", server.Read("LanguageRes/eng/eng_langinfo.json"));
                server.Write("assetinfo.json", server.Read("LanguageRes/eng/eng_lang_assetinfo.json"));
            }),
            ("is not signed by the makers", files =>
            {
                // The version is changed in the text after signing, so the signature no longer
                // fits the content.
                server.Publish(files, changeVersion: version => version.appVersion = "0.9.0", key: makers);
                var record = Encoding.UTF8.GetString(server.Read("appinfo.json"));
                server.Write("appinfo.json", Encoding.UTF8.GetBytes(record.Replace("0.9.0", "1.0.0")));
            }),
            ("is not the one that belongs to this version", files =>
            {
                // The record itself stays valid; the exchanged list no longer has the hash that
                // the record names.
                server.Publish(files, key: makers);
                server.Write("assetinfo.json", "{}"u8);
            }),
            ("is outside the update folder", _ => server.Publish(["other/../../../a.txt"], key: makers)),
            ("is older than what is installed", files =>
            {
                // The offer is correct, but the installed record claims the latest possible
                // signing time. This case stands last because it changes the local state and
                // leaves a valid offer behind.
                server.Publish(files, key: makers);
                ResourceLoad.GetLocalAppInfo().signedAt = long.MaxValue;
            }),
        ];
        foreach (var (reported, offer) in errors)
        {
            offer(["other/a.txt"]);
            Check(UpdateMode.None, reported);
        }
        // With the signing time reset, the offer of the last case installs, which shows that the
        // rejections above did no lasting harm.
        ResourceLoad.GetLocalAppInfo().signedAt = 0;
        Assert.Equal("", Fetch(Check(UpdateMode.UpdateRes)));
    }

    [Fact]
    public void Incomplete_updates_are_not_mistaken_for_the_previous_version()
    {
        using var makers = TrustedKey();
        string[] names = ["other/a.txt", "other/b.txt"];
        server.Publish(names, key: makers);
        Assert.Equal("", Fetch(Check(UpdateMode.UpdateRes)));
        var (record, list) = (server.Read("appinfo.json"), server.Read("assetinfo.json"));
        // Signing times count whole seconds. Waiting for the next one makes the second record
        // strictly newer than the first.
        RealTime.RunUntil(() => DateTimeOffset.UtcNow.ToUnixTimeSeconds() > ResourceLoad.GetLocalAppInfo().signedAt);
        server.Publish(names, edition: " new", key: makers);
        // a.txt can arrive in its new form while b.txt fails, which leaves a mixture of two
        // versions.
        server.Write("other/b.txt", "damaged"u8);
        Assert.NotEqual("", Fetch(Check(UpdateMode.UpdateRes)));

        // Offers the first version again, complete and validly signed. It must be refused, because
        // parts of the newer one are already installed.
        server.Write("appinfo.json", record);
        server.Write("assetinfo.json", list);
        // The first pass leaves the local record as it is, the second makes it invalid JSON.
        // Clearing the cached record forces it to be read again, and even then the newer signing
        // time must not be forgotten.
        foreach (var damage in new[] { "", "{" })
        {
            File.AppendAllText($"{package.UpdateFolder}/appinfo.json", damage);
            ResourceLoad.ClearLocalAppInfo();
            Check(UpdateMode.None, "is older than what is installed");
        }
    }

    [Fact]
    public void Newer_versions_win_over_later_signing_times()
    {
        using var makers = TrustedKey();
        // With equal versions the signing time decides, so the offer is refused; with 1.0.1
        // against 1.0.0 the version decides and the time no longer matters.
        ResourceLoad.GetLocalAppInfo().signedAt = long.MaxValue;
        server.Publish([], key: makers);
        Check(UpdateMode.None, "is older than what is installed");
        server.Publish([], changeVersion: version => version.appVersion = "1.0.1", key: makers);
        Check(UpdateMode.UpdateApp);
    }

    [Fact]
    public void Archives_are_unpacked_only_if_they_contain_the_listed_file()
    {
        // A hundred million zero bytes shrink to a small archive, so the size of the download does
        // not give it away.
        var (good, bomb) = (Zip("other/a.txt"u8), Zip(new byte[100_000_000]));
        foreach (var archive in new[] { bomb, good })
        {
            // The size is that of the archive, while the hash remains that of the unpacked text.
            // Both archives pass the size check, but just the good one has the listed content.
            server.Publish(["other/a.txt"], file => (file.isZip, file.fileSize) = (true, archive.Length));
            server.Write("other/a.txt.zip", archive);
            var down = Check(UpdateMode.UpdateRes);
            var before = GC.GetTotalAllocatedBytes();
            // Compares references, so success is expected for the good archive and errors for the
            // other.
            Assert.Equal(archive == good, Fetch(down) == "");
            // Unpacking the large entry into memory would take at least 100 MB; the limit of 50 MB
            // proves that it is given up early.
            Assert.InRange(GC.GetTotalAllocatedBytes() - before, 0, 50_000_000);
        }

        static byte[] Zip(ReadOnlySpan<byte> content)
        {
            var zipped = new MemoryStream();
            // The entry closes before the archive, and the archive writes its directory when it
            // closes. The bytes are therefore taken after this block; ToArray still works on the
            // closed stream.
            using (var archive = new ZipArchive(zipped, ZipArchiveMode.Create))
            using (var entry = archive.CreateEntry("a").Open())
                entry.Write(content);
            return zipped.ToArray();
        }
    }

    [Fact]
    public void Announced_versions_apply_once_a_signed_record_confirms_them()
    {
        using var makers = TrustedKey();
        // The installed version was signed by a machine whose clock was ahead.
        (ResourceLoad.GetLocalAppInfo().targetVersion, ResourceLoad.GetLocalAppInfo().signedAt) = ("1.1", long.MaxValue);
        // An unsigned record with the announced version must not confirm it.
        server.Publish([], changeVersion: version => version.appVersion = "1.1");
        Check(UpdateMode.None, "is not signed by the makers");
        server.Publish([], changeVersion: version => version.appVersion = "1.1", key: makers);
        // Once signed, 1.1 is taken over as the installed version and leads to an update of files,
        // not to a new program. The higher version also outweighs the late signing time.
        Check(UpdateMode.UpdateRes);
        Assert.Equal("1.1", ResourceLoad.GetLocalAppInfo().appVersion);
    }

    [Fact]
    public void Scripts_can_report_download_results_even_after_a_reset()
    {
        var down = new ResDownloader();
        down.Clear();
        // The file was never queued in this downloader, yet its error must be kept.
        down.SetDownloadResult("other/a.txt", success: false, "gone");
        Assert.Equal(["gone"], down.GetDownloadError());
    }

    [Fact]
    public void Mismatching_files_are_rejected_and_downloaded_again()
    {
        // Three ways to be wrong: "other/bat.txt" has the right 13 bytes but another hash, "short"
        // has 5 of 13 bytes, and the last is far too long.
        string[] names = ["other/good.txt", "other/bad.txt", "other/old.txt"];
        (string Content, string Reported)[] errors =
        [
            ("other/bat.txt", "save is error"),
            ("short", "size is error : down is 5   server is 13"),
            (new string('x', 5_000_000), "size is error"),
        ];
        foreach (var (content, reported) in errors)
        {
            server.Publish(names);
            server.Write("other/bad.txt", Encoding.UTF8.GetBytes(content));
            var error = Fetch(Check(UpdateMode.UpdateRes));
            Assert.Contains(reported, error);
            // An endless download is not read to its end.
            Assert.DoesNotContain("down is 5000000", error);
            Assert.DoesNotContain("bad.txt", Here);
        }
        server.Publish(names);
        var down = Check(UpdateMode.UpdateRes);
        // good.txt was kept from the failed rounds and old.txt is in the package, so 13 bytes for
        // bad.txt remain.
        Assert.Equal("other/bad.txt".Length, down.GetTotalUpdateSize());
        Assert.Equal("", Fetch(down));
        Check(UpdateMode.None);
    }

    [Fact]
    public void Files_of_a_rebuilt_package_are_not_reported_as_damaged()
    {
        server.Publish(["other/old.txt", "other/new.txt"]);
        Assert.Equal("", Fetch(Check(UpdateMode.UpdateRes)));
        // Saved so that the restart keeps the update folder.
        ResourceLoad.GetLocalAppInfo().isReleaseOk = true;
        ResourceLoad.SaveLocalAppInfo(ResourceLoad.GetLocalAppInfo(), PathConst.APP_INFO_FILE_NAME);
        // After the rebuild the packaged old.txt differs from the hash in the installed list. That
        // is a newer file, not damage, and is counted separately.
        TestPackage.Write($"{package.Sources}/other/old.txt", "changed");
        package.Build();
        package.Restart();
        // Real damage in a downloaded file, to show that the check still finds it.
        File.WriteAllText($"{package.UpdateFolder}/other/new.txt", "damaged");
        // All files are checked after a run that was killed.
        File.WriteAllText($"{package.UpdateFolder}/running", "");
        InstalledFileVerifier.CheckAtStartup();
        Assert.True(package.Logged("newer than the installed update: 1."));
        Assert.True(package.Logged("\"other/new.txt\" is missing or damaged"));
        // The message about new.txt contains these words too, so this relies on Logged using up
        // the entry it has found. A second such message would be about old.txt.
        Assert.False(package.Logged("is missing or damaged"));
    }

    [Fact]
    public void Downloads_are_split_among_a_limited_number_of_threads()
    {
        int[] files = [1, 4, 7, 8, 11, 13];
        // The results fit one file per thread up to 7 files, two for 8 and 11 (4 and 6 threads)
        // and three for 13 (5 threads). The arrays hold nulls, as the count alone matters for the
        // split.
        Assert.Equal([1, 4, 7, 4, 6, 5], files.Select(count => ResDownloader.SplitForThreads(new AssetInfo[count]).Count()));
    }

    [Fact]
    public void Interrupted_updates_leave_only_complete_files()
    {
        var names = Enumerable.Range(0, 40).Select(i => $"other/{i}.txt").ToArray();
        // A fixed seed gives the same stopping points in each run, though the timing of the
        // threads still varies.
        var random = new Random(3);
        // Without this flag the next start would clear the update folder.
        ResourceLoad.GetLocalAppInfo().isReleaseOk = true;
        ResourceLoad.SaveLocalAppInfo(ResourceLoad.GetLocalAppInfo(), PathConst.APP_INFO_FILE_NAME);
        for (var edition = 0; edition < 20; edition++)
        {
            server.Publish(names, edition: $" {edition}");
            var down = Check(UpdateMode.UpdateRes);
            down.StartUpdateRes();
            // At most 99, so the wait never asks for a finished download; the time limit below
            // ends it if progress stalls.
            var enough = random.Next(100);
            // Interrupts the download at a random point. The game must not wait for its end.
            SpinWait.SpinUntil(() => down.GetProgress() >= enough, TimeSpan.FromSeconds(5));
            down.DisposeThread();
            package.Restart();
            // Files may stem from different editions or not exist yet, but each present one must
            // hold its full name and the space that begins the edition. An empty file or one cut
            // off within the name fails.
            foreach (var name in names.Where(name => File.Exists($"{package.UpdateFolder}/{name}")))
                Assert.StartsWith(name + " ", File.ReadAllText($"{package.UpdateFolder}/{name}"));
        }
        // An undisturbed update after the 20 interrupted ones must bring all 40 files to the same
        // edition.
        server.Publish(names, edition: " last");
        Assert.Equal("", Fetch(Check(UpdateMode.UpdateRes)));
        Assert.All(names, name => Assert.Equal($"{name} last", File.ReadAllText($"{package.UpdateFolder}/{name}")));
        Check(UpdateMode.None);
    }

    [Fact]
    public void Additional_languages_are_downloaded_on_request()
    {
        using var makers = TrustedKey();
        // The language has version 0.9, below the 1.0.0 of the program, and is accepted all the
        // same.
        void Offer(params string[] files) =>
            server.Publish(files, changeVersion: version => version.appVersion = "0.9", key: makers, language: "eng");
        Offer("res/voices.bundle", "other/foreign.txt");
        using var lua = new LuaState(_ => null);
        // The Lua callback keeps the first argument of each report and drops the rest.
        lua.DoString("reported = {} function report(...) reported[#reported + 1] = table.concat({ ... }, ' ', 1, 1) end");
        string[] Reported() => [.. lua.GetTable("reported")!.ToArray().Select(line => (string)line!)];
        // The count is the total of reports so far, so the wait ends when this question has been
        // answered and the last entry is its answer.
        void Ask(LangResDownloader language, int count, string answer)
        {
            language.CheckLanguageUpdate(LanguageType.En, lua.GetFunction("report"));
            RealTime.RunUntil(() => Reported().Length == count);
            Assert.Equal(answer, Reported()[^1]);
        }

        InstanceManager.Url.ParseServerJson(new JsonObject { ["updateUrl"] = server.Url });
        var language = new LangResDownloader();
        Ask(language, 1, "download");
        language.startDownloadLanguageRes(LanguageType.En, lua.GetFunction("report"));
        // The report and the completion are awaited together, as either may come first.
        RealTime.RunUntil(() => Reported().Length == 2 && language.IsDownloadCompleteEx());
        Assert.Equal("ok", Reported()[^1]);
        Assert.Contains("voices.bundle", Here);
        // The list names this file as well, but it is not installed with the language.
        Assert.DoesNotContain("foreign.txt", Here);
        // A new downloader knows the language is installed, so the answer comes from what is
        // stored, not from the object that downloaded it.
        Ask(new LangResDownloader(), 3, "check");
        // An empty list under a new record counts as an update, and after it has been installed
        // the answer is "check" again.
        Offer();
        Ask(language, 4, "update");
        language.startDownloadLanguageRes(LanguageType.En, lua.GetFunction("report"));
        RealTime.RunUntil(() => Reported().Length == 5);
        Assert.True(language.IsDownloadCompleteEx());
        Ask(language, 6, "check");
    }

    private static ECDsa TrustedKey()
    {
        var key = ECDsa.Create(ECCurve.NamedCurves.nistP256);
        // The game gets the public half. The caller signs with the returned key and has to dispose
        // of it.
        InstanceManager.Url.Config.updateKey = Convert.ToBase64String(key.ExportSubjectPublicKeyInfo());
        return key;
    }

    private ResDownloader Check(UpdateMode expected, string reported = "")
    {
        var down = new ResDownloader();
        var outcomes = new List<(UpdateMode Mode, string? Error)>();
        // The handler is set before the check begins, and the outcomes are collected in a list so
        // that a second call would be noticed.
        down.SetCheckHandler((mode, error) => outcomes.Add((mode, error)));
        InstanceManager.Url.ParseServerJson(new JsonObject { ["updateUrl"] = server.Url });
        down.CheckUpdateMode();
        RealTime.RunUntil(() => outcomes.Count > 0);
        var outcome = Assert.Single(outcomes);
        Assert.Equal(expected, outcome.Mode);
        // The default empty text is contained in any string, so callers that pass no text do not
        // test the error.
        Assert.Contains(reported, outcome.Error ?? "");
        return down;
    }

    /// <summary>Runs the download and returns its errors.</summary>
    private static string Fetch(ResDownloader down)
    {
        // Needs a downloader that has been through Check, which is where it learns what to fetch.
        down.StartUpdateRes();
        RealTime.RunUntil(down.IsDownloadComplete);
        // Joins download and save errors; an empty text means that all went well.
        return string.Concat(down.GetDownloadError().Concat(down.GetSaveError()));
    }
}
