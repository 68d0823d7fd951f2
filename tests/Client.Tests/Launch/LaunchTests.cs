/*
 * Drives whole launches of an installed game and checks what they leave behind: files in the
 * updated folder, script state, prompts and requested pages. A test first changes what the launch
 * will meet, through game.Account, the update folder or the files in game.Updated, and then
 * starts. StartToHome serves launches that need no answer; after a plain start the test itself
 * waits with RealTime.RunUntil and touches the buttons. Later starts within a test find the files
 * of the earlier ones, so the order of the steps matters.
 */
using System.Text.Json;
using Engine;
using GameHost;
using Xunit;

public sealed class LaunchTests : IDisposable
{
    private const string UpdateWindow = "更新版本界面";
    private const string QuestionWindow = "更新提示界面";
    private const string Sure = QuestionWindow + "/Btn_Sure";

    private readonly InstalledGame game = new();
    /// <summary>
    /// Filled by the handler that the local Start method attaches; tests that call game.Start
    /// directly leave it empty.
    /// </summary>
    private readonly List<string> pages = [];

    /// <summary>
    /// Looked up again at each read, and null while the question window is not open.
    /// </summary>
    private static string? Question => TestPlayerInput.Find(QuestionWindow + "/Txt_Tip")?.Text;

    /// <summary>
    /// The tests take the presence of this script in the updated folder as the sign that an update
    /// has been installed.
    /// </summary>
    private string News => game.Updated + "/lua/News.lua";

    public void Dispose() => game.Dispose();

    [Fact]
    public void First_start_updates_the_game_and_every_start_reaches_home()
    {
        // Account values have to be set before the start that is to read them. The game key is
        // checked again below, after the launch.
        game.Account["target_gamekey"] = "202_303_4_3";
        game.Account["target_version"] = "9.9";
        game.StartToHome();
        Assert.Equal("Guest", TestPlayerInput.Find("Home/name")!.Text);
        Assert.Null(TestPlayerInput.Find(UpdateWindow));
        // The scripts find the database, which the start has extracted from the package.
        InstanceManager.Lua.DoString("assert(BaseLoadingTipsDataMgr.FunGetById(1).des ~= '')");
        InstanceManager.Lua.DoString("assert(BaseLevelExpDataMgr.FunGetNeedExp(2, 1) > 0)");
        Assert.Equal("202_303_4_3", InstanceManager.Url.GetGameKey());
        InstanceManager.Lua.DoString("assert(GameHost.LuaHelper.GetConfigManager():getLevelUpExp(1, 9999) == 0)");
        // The report may reach the server later than the home screen opens, so the server's event
        // list is polled until it holds the entry.
        RealTime.RunUntil(() =>
            HttpConnectionPool.FileClient.GetStringAsync(AppConst.AccountServer + "events").Result.Contains("202#android#updateOver#"));
        Assert.True(File.Exists(News));
        // The old time marks the file. A second start that wrote it again would leave the current
        // time, so an unchanged mark shows that nothing was downloaded twice.
        File.SetLastWriteTimeUtc(News, DateTime.UnixEpoch);
        game.StartToHome();
        Assert.Equal(DateTime.UnixEpoch, File.GetLastWriteTimeUtc(News));
    }

    [Fact]
    public void Launch_steps_find_their_prerequisites()
    {
        // The appended code runs when the script is loaded and wraps three global functions. Each
        // wrapper first notes what is available and then calls the wrapped function, so
        // "DoLaunchStep data" means that the event data existed at that moment but the battle
        // skills did not.
        game.AddUpdateFile("lua/Main.lua", File.ReadAllText(game.UpdateFolder + "/lua/Main.lua") + """

            seen = {}
            for _, name in ipairs { "Main", "DoLaunchStep", "LaunchOk" } do
              local call = _G[name] or function() end
              _G[name] = function(...)
                local hasData = GameHost.LuaHelper.GetEventDataManager()
                local hasSkills = GameHost.BattleSkillsManager.Instance:GetSkillType(10101501) > 0
                seen[#seen + 1] = name .. (hasData and " data" or "") .. (hasSkills and " skills" or "")
                call(...)
              end
            end
            """);
        game.StartToHome();
        using var seen = InstanceManager.Lua.GetLuaTable("seen")!;
        // DoLaunchStep may run several times. Distinct merges equal notes and keeps their order,
        // while a step that found other prerequisites would add a fourth note and fail the test.
        Assert.Equal(["Main", "DoLaunchStep data", "LaunchOk data skills"], seen.ToArray().Distinct());
        // Compares the end of the list only, so components added earlier are left open, but the
        // order of those named here is fixed.
        Assert.EndsWith(
            "ClientResPoolManager LevelManager SoundManager AudioSource VideoManager TimerManager ThreadManager GameManager "
            + "ScriptUpdateLoop AlarmClockManager DelegateDisposeManager SlgObjectManager "
            + "ConfigManager RoleDataManager CopyDataManager CorpsDataManager WeaponDataManager GodsDataManager EventDataManager",
            string.Join(' ', Facade.AppGameManager!.Components.Select(manager => manager.GetType().Name)));
    }

    [Fact]
    public void Failed_launches_show_an_error_and_a_fixed_update_recovers()
    {
        var main = File.ReadAllText(game.UpdateFolder + "/lua/Main.lua");
        // Nobody is an undefined global, so calling Main raises the Lua error whose text is
        // expected in the error window.
        game.AddUpdateFile("lua/Main.lua", "function Main() Nobody.Knows() end");
        game.Start();
        TestPlayerInput.Touch(QuestionWindow + "/Btn_Tip");
        Assert.Contains("attempt to index global 'Nobody'", TestPlayerInput.Find("错误信息界面/Com_Error/Txt_Content")!.Text);
        TestPlayerInput.Touch("错误信息界面/Btn_Sure");
        TestPlayerInput.Touch(Sure);
        Game.Current.Frame(0.02);
        Assert.True(Game.Current.Application.IsQuitRequested);
        game.AddUpdateFile("lua/Main.lua", main);
        game.StartToHome();
    }

    [Fact]
    public void Damaged_files_are_downloaded_again()
    {
        // The appended global tells the updated script apart: it is set only if this version of
        // Main.lua has been loaded.
        game.AddUpdateFile("lua/Main.lua", File.ReadAllText(game.UpdateFolder + "/lua/Main.lua") + "\nisUpdated = true");
        game.StartToHome();
        // Two kinds of bad JSON: the file record breaks off in the middle, and the preferences
        // hold the same key twice.
        File.WriteAllText(game.Updated + "/assetinfo.json", "{\"allAsset");
        File.WriteAllText(game.Updated + "/../../../preferences.json", """{"a":1,"a":2}""");
        // The first start meets the damage; the second runs on what the first one left.
        game.StartToHome();
        game.StartToHome();

        // Damage is also detected after a run without errors, and when the file length is unchanged.
        var main = game.Updated + "/lua/Main.lua";
        // Both texts have 16 characters, and the changed one is not valid Lua. The assert on
        // isUpdated can therefore pass only if the file has been replaced.
        File.WriteAllText(main, File.ReadAllText(main).Replace("isUpdated = true", "isUpdated = tru("));
        File.Delete(News);
        game.StartToHome();
        InstanceManager.Lua.DoString("assert(isUpdated)");
        Assert.True(File.Exists(News));
        Assert.Equal(0, Facade.AppGameManager!.Get<UnexpectedErrorReporter>()!.Count);
    }

    [Fact]
    public void Untrusted_updates_neither_block_the_start_nor_mix_files()
    {
        game.StartToHome();
        // Switches to Chinese so that the files of a language are involved as well as those of the
        // game. The change takes effect some time after the touch, hence the wait.
        InstanceManager.Lua.DoString("require('Screens.Settings').Open()");
        TestPlayerInput.Touch("Settings/zh_cn");
        RealTime.RunUntil(() => ResManager.ResourceLoad.CurLang == ResManager.LanguageType.Zh_cn);
        // Puts a 0 before the recorded hash, so "ab" would become "0ab". Both records in the
        // update folder are changed before the next start reads them.
        foreach (var record in new[] { "/appinfo.json", "/LanguageRes/cha/cha_langinfo.json" })
            Replace(game.UpdateFolder + record, "\"assetTotalHash\":\"", "\"assetTotalHash\":\"0");
        game.Start();
        Agree();
        InstanceManager.Lua.DoString("require('Screens.Settings').Open()");
        TestPlayerInput.Touch("Settings/update");
        // The old home screen has to be gone first; otherwise the last wait in Agree could be
        // satisfied by it instead of by the new one.
        RealTime.RunUntil(() => TestPlayerInput.Find("Home") is null);
        Agree();
        Assert.True(File.Exists(News));

        // Marks the installed update as unfinished. After the next start its News.lua must be
        // gone, while the scripts can still read their database.
        Replace(game.Updated + "/appinfo.json", "\"isUnfinished\":false", "\"isUnfinished\":true");
        game.Start();
        Agree();
        Assert.False(File.Exists(News));
        InstanceManager.Lua.DoString("assert(BaseLoadingTipsDataMgr.FunGetById(1).des ~= '')");
        game.Start();
        Agree();
        // The Chinese button text shows that the chosen language has outlived the discarded
        // update.
        Assert.Equal("出征！", TestPlayerInput.Find("Home/battles")!.Text);

        // string.Replace changes nothing when the old text is missing, so the patterns must match
        // the spacing of the JSON files exactly.
        static void Replace(string file, string old, string changed) =>
            File.WriteAllText(file, File.ReadAllText(file).Replace(old, changed));

        static void Agree()
        {
            RealTime.RunUntil(() => TestPlayerInput.CanTouch(Sure));
            Assert.StartsWith("有一个更新不可信", Question);
            TestPlayerInput.Touch(Sure);
            RealTime.RunUntil(() => TestPlayerInput.Find("Home") is not null);
        }
    }

    [Fact]
    public void Damaged_startup_texts_fall_back_to_the_package()
    {
        game.StartToHome();
        var bundle = game.Updated + "/res/config.bundle";
        // The bundle is still written as an archive; only the JSON inside it is broken, so the
        // text must come from elsewhere.
        TestPackage.Write(bundle,
            ContentBuilder.AssetBundleWriter.Zip([("Assets/resources/config/TipsConfig.json", "{ damaged"u8.ToArray())]));
        game.StartToHome();
        Assert.Equal("OK", TipCenter.Instance.GetTipStr("sure"));
    }

    [Fact]
    public void Battle_resources_are_preloaded_after_the_first_fight()
    {
        game.Start();
        Preferences.Set("specialBattleIsOver", 2);
        RealTime.RunUntil(() => Facade.AppGameManager?.Get<ClientResPoolManager>() is not null);
        var paths = Facade.AppGameManager!.Get<ClientResPoolManager>()!.resPathDic.Values.SelectMany(group => group).ToArray();
        // Assert.All passes on an empty list, so this check keeps the next one from proving
        // nothing.
        Assert.NotEmpty(paths);
        Assert.All(paths, path => Assert.True(ResManager.ResourceLoad.CheckExistResource(path), path));
    }

    /// <param name="switches">The switches that the account server turns on.</param>
    /// <param name="screen">The screen that asks the player; empty if none does.</param>
    /// <param name="leadsTo">What follows: the update, or the download page of the new version.</param>
    [Theory]
    [InlineData("showUpdateInfo", "", "update")]
    [InlineData("updateinfo", "question", "update")]
    [InlineData("updateinfo showUpdateInfo", "news", "update")]
    [InlineData("need_forceupdate show_version_info", "", "http://new.game/")]
    [InlineData("need_forceupdate forceupdateinfo", "question", "http://new.game/")]
    [InlineData("need_forceupdate forceupdateinfo show_version_info", "news", "http://new.game/")]
    public void Account_server_switches_control_update_prompts(string switches, string screen, string leadsTo)
    {
        var isUpdate = leadsTo == "update";
        // Set before the loop, which may turn the same switch on again.
        game.Account["forceupdateinfo"] = 0;
        game.Account["force_update_url"] = "http://new.game/";
        foreach (var name in switches.Split(' '))
            game.Account[name] = 1;
        var button = screen == "news" ? UpdateWindow + "/Btn_GotoUpdate" : Sure;
        Start();
        if (screen.Length > 0)
        {
            RealTime.RunUntil(() => TestPlayerInput.CanTouch(button));
            // Only the beginning is compared, because the digits after "0." depend on the size of
            // the update.
            if (screen == "question")
                Assert.StartsWith(isUpdate ? "News from the camp\nThe update takes 0." : "There is a new version of the game.", Question);
            // Neither outcome may have happened before the player answers.
            Assert.False(File.Exists(News));
            Assert.Empty(pages);
            TestPlayerInput.Touch(button);
        }
        RealTime.RunUntil(() => isUpdate ? File.Exists(News) : pages.Count > 0);
        Assert.Equal(isUpdate ? [] : [leadsTo], pages);
        if (isUpdate || screen.Length == 0)
            return;
        // The prompt stays open after the page was requested: a second touch asks for the page
        // again, which makes two entries.
        TestPlayerInput.Touch(button);
        RealTime.RunUntil(() => pages.Count == 2);
    }

    [Fact]
    public void News_are_shown_before_the_update()
    {
        game.Account["updateinfo"] = 1;
        game.Account["showUpdateInfo"] = 1;
        // The type is given once as a string and once as a number; both items have to appear in
        // the list.
        game.Account["version_info"] = """{"updateItemList":[{"type":"1","text":"one"},{"type":1,"text":"two"},{"type":2,"image":""}]}""";
        Start();
        const string right = UpdateWindow + "/Btn_RightPage", left = UpdateWindow + "/Btn_LeftPage";
        RealTime.RunUntil(() => TestPlayerInput.CanTouch(right));
        Assert.False(TestPlayerInput.CanTouch(left));
        Assert.Equal(["one", "two"],
            Enumerable.Range(0, 2).Select(i => TestPlayerInput.Find($"{UpdateWindow}/List_UpdateItems/{i}/Text_Show")!.Text));
        // Two touches lead from the first page, which has no way left, to the last, which has no
        // way right.
        TestPlayerInput.Touch(right);
        RealTime.RunUntil(() => TestPlayerInput.CanTouch(left));
        TestPlayerInput.Touch(right);
        RealTime.RunUntil(() => !TestPlayerInput.CanTouch(right));
        TestPlayerInput.Touch(UpdateWindow + "/Btn_GotoUpdate");
        RealTime.RunUntil(() => File.Exists(News));
    }

    [Fact]
    public void Oversized_news_do_not_block_the_start()
    {
        game.Account["updateinfo"] = 1;
        game.Account["showUpdateInfo"] = 1;
        // The first text has 5,000,000 characters and the other 19,999 have 10 each, about 5.2
        // million together.
        var news = Enumerable.Range(0, 20_000).Select(i => new { type = 1, text = new string('n', i == 0 ? 5_000_000 : 10) });
        game.Account["version_info"] = JsonSerializer.Serialize(new { updateItemList = news });
        Start();
        RealTime.RunUntil(() => TestPlayerInput.CanTouch(UpdateWindow + "/Btn_GotoUpdate"));
        // The long text must be cut to at most 10,000 characters, yet enough must remain to be
        // read.
        Assert.InRange(TestPlayerInput.Find(UpdateWindow + "/List_UpdateItems/0/Text_Show")!.Text.Length, 100, 10_000);
        TestPlayerInput.Touch(UpdateWindow + "/Btn_GotoUpdate");
        RealTime.RunUntil(() => File.Exists(News));
    }

    [Fact]
    public void Account_server_is_queried_again_after_a_wrong_address()
    {
        var server = AppConst.AccountServer;
        // Gives the same well-formed answer to each request, with an updateUrl that is no valid
        // address.
        using var wrongServer = new WebStub(_ => """{"code":0,"updateUrl":"://","need_forceupdate":1}"""u8.ToArray());
        AppConst.AccountServer = wrongServer.Address + "/";
        Start();
        RealTime.RunUntil(() => TestPlayerInput.CanTouch(Sure));
        // The right address has to be back before the touch, which triggers the new query.
        AppConst.AccountServer = server;
        TestPlayerInput.Touch(Sure);
        RealTime.RunUntil(() => TestPlayerInput.Find("Home") is not null);
    }

    [Fact]
    public void Starts_without_servers_can_be_retried_and_offer_help()
    {
        AppConst.AccountServer = "http://127.0.0.1:1/";
        Start();
        for (var failure = 1; failure <= 4; failure++)
        {
            RealTime.RunUntil(() => TestPlayerInput.CanTouch(Sure));
            Assert.StartsWith("The server gives no good answer: error: ", Question);
            // Failures 1 and 2 open nothing. The help page is there by the third and is not opened
            // again by the fourth.
            Assert.Equal(failure < 3 ? [] : ["http://127.0.0.1:1/help"], pages);
            TestPlayerInput.Touch(Sure);
        }
    }

    private void Start()
    {
        // The handler belongs to the application of the running game, so the game has to be
        // started before it is attached.
        game.Start();
        Game.Current.Application.PageRequested += page => pages.Add(page.AbsoluteUri);
    }
}
