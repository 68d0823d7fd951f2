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
    private readonly List<string> pages = [];

    private static string? Question => Finger.Find(QuestionWindow + "/Txt_Tip")?.Text;

    private string News => game.Updated + "/lua/News.lua";

    public void Dispose() => game.Dispose();

    [Fact]
    public void The_first_start_updates_the_game_and_each_leads_to_the_home_screen()
    {
        game.Account["target_gamekey"] = "202_303_4_3";
        game.Account["target_version"] = "9.9";
        game.StartToHome();
        Assert.Equal("Guest", Finger.Find("Home/name")!.Text);
        Assert.Null(Finger.Find(UpdateWindow));
        // The scripts find the database, which the start has taken out of the package.
        InstanceManager.Lua.DoString("assert(BaseLoadingTipsDataMgr.FunGetById(1).des ~= '')");
        InstanceManager.Lua.DoString("assert(BaseLevelExpDataMgr.FunGetNeedExp(2, 1) > 0)");
        Assert.Equal("202_303_4_3", InstanceManager.Url.GetGameKey());
        InstanceManager.Lua.DoString("assert(GameHost.LuaHelper.GetConfigManager():getLevelUpExp(1, 9999) == 0)");
        RealTime.Until(() => HttpConnections.Client.GetStringAsync(AppConst.AccountServer + "events").Result.Contains("202#android#updateOver#"));
        Assert.True(File.Exists(News));
        File.SetLastWriteTimeUtc(News, DateTime.UnixEpoch);
        game.StartToHome();
        Assert.Equal(DateTime.UnixEpoch, File.GetLastWriteTimeUtc(News));
    }

    [Fact]
    public void Each_piece_of_the_launch_finds_there_what_it_builds_on()
    {
        game.Offer("lua/Main.lua", File.ReadAllText(game.Offered + "/lua/Main.lua") + """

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
        Assert.Equal(["Main", "DoLaunchStep data", "LaunchOk data skills"], seen.ToArray().Distinct());
        Assert.EndsWith(
            "ClientResPoolManager LevelManager SoundManager AudioSource VideoManager TimerManager ThreadManager GameManager LuaLooper "
            + "AlarmClockManager DelegateDisposeManager SlgObjectManager "
            + "ConfigManager RoleDataManager CopyDataManager CorpsDataManager WeaponDataManager GodsDataManager EventDataManager",
            string.Join(' ', Facade.AppGameManager!.Components.Select(manager => manager.GetType().Name)));
    }

    [Fact]
    public void A_game_that_cannot_get_going_says_so_and_a_better_update_helps()
    {
        var main = File.ReadAllText(game.Offered + "/lua/Main.lua");
        game.Offer("lua/Main.lua", "function Main() Nobody.Knows() end");
        game.Start();
        Finger.Touch(QuestionWindow + "/Btn_Tip");
        Assert.Contains("attempt to index global 'Nobody'", Finger.Find("错误信息界面/Com_Error/Txt_Content")!.Text);
        Finger.Touch("错误信息界面/Btn_Sure");
        Finger.Touch(Sure);
        Game.Current.Frame(0.02);
        Assert.True(Game.Current.Application.IsQuitWanted);
        game.Offer("lua/Main.lua", main);
        game.StartToHome();
    }

    [Fact]
    public void What_is_damaged_on_the_device_is_fetched_again()
    {
        game.Offer("lua/Main.lua", File.ReadAllText(game.Offered + "/lua/Main.lua") + "\nisUpdated = true");
        game.StartToHome();
        File.WriteAllText(game.Updated + "/assetinfo.json", "{\"allAsset");
        File.WriteAllText(game.Updated + "/../../../preferences.json", """{"a":1,"a":2}""");
        game.StartToHome();
        game.StartToHome();

        // Also after a run without a failure, and when the length is right.
        var main = game.Updated + "/lua/Main.lua";
        File.WriteAllText(main, File.ReadAllText(main).Replace("isUpdated = true", "isUpdated = tru("));
        File.Delete(News);
        game.StartToHome();
        InstanceManager.Lua.DoString("assert(isUpdated)");
        Assert.True(File.Exists(News));
        Assert.Equal(0, Facade.AppGameManager!.Get<CrashReports>()!.Count);
    }

    [Fact]
    public void An_update_that_is_not_trusted_keeps_nobody_out_and_never_leaves_a_mixture()
    {
        game.StartToHome();
        InstanceManager.Lua.DoString("require('Screens.Settings').Open()");
        Finger.Touch("Settings/zh_cn");
        RealTime.Until(() => ResManager.ResourceLoad.CurLang == ResManager.LanguageType.Zh_cn);
        foreach (var record in new[] { "/appinfo.json", "/LanguageRes/cha/cha_langinfo.json" })
            Replace(game.Offered + record, "\"assetTotalHash\":\"", "\"assetTotalHash\":\"0");
        game.Start();
        Agree();
        InstanceManager.Lua.DoString("require('Screens.Settings').Open()");
        Finger.Touch("Settings/update");
        RealTime.Until(() => Finger.Find("Home") is null);
        Agree();
        Assert.True(File.Exists(News));

        Replace(game.Updated + "/appinfo.json", "\"isUnfinished\":false", "\"isUnfinished\":true");
        game.Start();
        Agree();
        Assert.False(File.Exists(News));
        InstanceManager.Lua.DoString("assert(BaseLoadingTipsDataMgr.FunGetById(1).des ~= '')");
        game.Start();
        Agree();
        Assert.Equal("出征！", Finger.Find("Home/battles")!.Text);

        static void Replace(string file, string old, string changed) =>
            File.WriteAllText(file, File.ReadAllText(file).Replace(old, changed));

        static void Agree()
        {
            RealTime.Until(() => Finger.CanTouch(Sure));
            Assert.StartsWith("有一个更新不可信", Question);
            Finger.Touch(Sure);
            RealTime.Until(() => Finger.Find("Home") is not null);
        }
    }

    [Fact]
    public void Damaged_texts_of_the_start_give_way_to_those_of_the_package()
    {
        game.StartToHome();
        var bundle = game.Updated + "/res/config.bundle";
        TestPackage.Write(bundle, ContentBuilder.Bundles.Zip([("Assets/resources/config/TipsConfig.json", "{ torn"u8.ToArray())]));
        game.StartToHome();
        Assert.Equal("OK", TipCenter.Instance.GetTipStr("sure"));
    }

    [Fact]
    public void Who_has_fought_finds_the_next_battle_loaded_ahead()
    {
        game.Start();
        Preferences.Set("specialBattleIsOver", 2);
        RealTime.Until(() => Facade.AppGameManager?.Get<ClientResPoolManager>() is not null);
        var paths = Facade.AppGameManager!.Get<ClientResPoolManager>()!.resPathDic.Values.SelectMany(group => group).ToArray();
        Assert.NotEmpty(paths);
        Assert.All(paths, path => Assert.True(ResManager.ResourceLoad.CheckExistResource(path), path));
    }

    [Fact]
    public void Scripts_can_have_more_fetched_and_go_on_afterwards()
    {
        game.StartToHome();
        game.Offer("other/dungeon.txt", "deep");
        InstanceManager.Lua.DoString("require('Screens.Settings').Open()");
        Finger.Touch("Settings/update");
        RealTime.Until(() => Question is not null);
        Assert.Equal("Everything is up to date.", Question);
        Assert.True(File.Exists(game.Updated + "/other/dungeon.txt"));
        Assert.Null(Finger.Find("Home"));
        Finger.Touch(Sure);
        RealTime.Until(() => Finger.Find("Home") is not null);
        Assert.Equal(0, Facade.AppGameManager!.Get<CrashReports>()!.Count);
    }

    /// <param name="switches">What the account server has switched on.</param>
    /// <param name="screen">Where the player is asked, if at all.</param>
    /// <param name="leadsTo">What comes then: the update, or the page where there is a new game.</param>
    [Theory]
    [InlineData("showUpdateInfo", "", "update")]
    [InlineData("updateinfo", "question", "update")]
    [InlineData("updateinfo showUpdateInfo", "news", "update")]
    [InlineData("need_forceupdate show_version_info", "", "http://new.game/")]
    [InlineData("need_forceupdate forceupdateinfo", "question", "http://new.game/")]
    [InlineData("need_forceupdate forceupdateinfo show_version_info", "news", "http://new.game/")]
    public void The_account_server_decides_what_the_player_is_asked(string switches, string screen, string leadsTo)
    {
        var isUpdate = leadsTo == "update";
        game.Account["forceupdateinfo"] = 0;
        game.Account["force_update_url"] = "http://new.game/";
        foreach (var name in switches.Split(' '))
            game.Account[name] = 1;
        var button = screen == "news" ? UpdateWindow + "/Btn_GotoUpdate" : Sure;
        Start();
        if (screen.Length > 0)
        {
            RealTime.Until(() => Finger.CanTouch(button));
            if (screen == "question")
                Assert.StartsWith(isUpdate ? "News from the camp\nThe update takes 0." : "There is a new version of the game.", Question);
            Assert.False(File.Exists(News));
            Assert.Empty(pages);
            Finger.Touch(button);
        }
        RealTime.Until(() => isUpdate ? File.Exists(News) : pages.Count > 0);
        Assert.Equal(isUpdate ? [] : [leadsTo], pages);
        if (isUpdate || screen.Length == 0)
            return;
        Finger.Touch(button);
        RealTime.Until(() => pages.Count == 2);
    }

    [Fact]
    public void The_player_reads_the_news_before_the_update_if_there_are_any()
    {
        game.Account["updateinfo"] = 1;
        game.Account["showUpdateInfo"] = 1;
        game.Account["version_info"] = """{"updateItemList":[{"type":"1","text":"one"},{"type":1,"text":"two"},{"type":2,"image":""}]}""";
        Start();
        const string right = UpdateWindow + "/Btn_RightPage", left = UpdateWindow + "/Btn_LeftPage";
        RealTime.Until(() => Finger.CanTouch(right));
        Assert.False(Finger.CanTouch(left));
        Assert.Equal(["one", "two"],
            Enumerable.Range(0, 2).Select(i => Finger.Find($"{UpdateWindow}/List_UpdateItems/{i}/Text_Show")!.Text));
        Finger.Touch(right);
        RealTime.Until(() => Finger.CanTouch(left));
        Finger.Touch(right);
        RealTime.Until(() => !Finger.CanTouch(right));
        Finger.Touch(UpdateWindow + "/Btn_GotoUpdate");
        RealTime.Until(() => File.Exists(News));
    }

    [Fact]
    public void Endless_news_hold_up_nobody()
    {
        game.Account["updateinfo"] = 1;
        game.Account["showUpdateInfo"] = 1;
        var news = Enumerable.Range(0, 20_000).Select(i => new { type = 1, text = new string('n', i == 0 ? 5_000_000 : 10) });
        game.Account["version_info"] = JsonSerializer.Serialize(new { updateItemList = news });
        Start();
        RealTime.Until(() => Finger.CanTouch(UpdateWindow + "/Btn_GotoUpdate"));
        Assert.InRange(Finger.Find(UpdateWindow + "/List_UpdateItems/0/Text_Show")!.Text.Length, 100, 10_000);
        Finger.Touch(UpdateWindow + "/Btn_GotoUpdate");
        RealTime.Until(() => File.Exists(News));
    }

    [Fact]
    public void After_a_wrong_address_the_account_server_is_asked_again()
    {
        var server = AppConst.AccountServer;
        using var liar = new WebStub(_ => """{"code":0,"updateUrl":"://","need_forceupdate":1}"""u8.ToArray());
        AppConst.AccountServer = liar.Address + "/";
        Start();
        RealTime.Until(() => Finger.CanTouch(Sure));
        AppConst.AccountServer = server;
        Finger.Touch(Sure);
        RealTime.Until(() => Finger.Find("Home") is not null);
    }

    [Fact]
    public void A_start_without_servers_can_be_tried_again_and_leads_to_help()
    {
        AppConst.AccountServer = "http://127.0.0.1:1/";
        Start();
        for (var failure = 1; failure <= 4; failure++)
        {
            RealTime.Until(() => Finger.CanTouch(Sure));
            Assert.StartsWith("The server gives no good answer: error: ", Question);
            Assert.Equal(failure < 3 ? [] : ["http://127.0.0.1:1/help"], pages);
            Finger.Touch(Sure);
        }
    }

    private void Start()
    {
        game.Start();
        Game.Current.Application.PageOpened += page => pages.Add(page.AbsoluteUri);
    }
}
