using Engine;
using GameHost;
using Xunit;

public sealed class LaunchTests : IDisposable
{
    private readonly InstalledGame game = new();
    private readonly List<string> pages = [];

    private static IEnumerable<UiComponent> Windows => Game.Current.Ui.Children.OfType<UiWindow>().Select(w => w.Content!);

    public void Dispose()
    {
        AppConst.ServicePage = "";
        game.Dispose();
    }

    [Fact]
    public void The_first_start_updates_the_game_and_each_leads_to_the_home_screen()
    {
        game.Start();
        RealTime.Until(() => Find("Home") is not null);
        Assert.Equal("Guest", Find("Home")!.Child("name")!.Text);
        Assert.Empty(Windows);
        // The scripts find the database, which the start has taken out of the package.
        InstanceManager.Lua.DoString("assert(BaseLoadingTipsDataMgr.FunGetById(1).des ~= '')");
        InstanceManager.Lua.DoString("assert(BaseLevelExpDataMgr.FunGetNeedExp(1, 1) > 0)");
        var news = game.Updated + "/lua/News.lua";
        Assert.True(File.Exists(news));
        File.SetLastWriteTimeUtc(news, DateTime.UnixEpoch);
        game.Start();
        RealTime.Until(() => Find("Home") is not null);
        Assert.Equal(DateTime.UnixEpoch, File.GetLastWriteTimeUtc(news));
    }

    [Fact]
    public void Scripts_can_have_more_fetched_and_go_on_afterwards()
    {
        game.Start();
        RealTime.Until(() => Find("Home") is not null);
        game.Offer("other/dungeon.txt");
        InstanceManager.Lua.DoString("HandlerDownloadByStep = { EndDownloadByStep = function() isBack = true end }");
        new SceneObject("more").Add<DownloadByStepManager>();
        RealTime.Until(() => Question is not null);
        Assert.Equal("The download is complete.", Question);
        Assert.True(File.Exists(game.Updated + "/other/dungeon.txt"));
        Press("Btn_Sure");
        Game.Current.Frame(0.02);
        InstanceManager.Lua.DoString("assert(isBack)");
    }

    [Theory]
    [InlineData("updateinfo", "News from the camp\nThe update takes", "")]
    [InlineData("need_forceupdate", "", "http://new.game/")]
    [InlineData("need_forceupdate forceupdateinfo", "There is a new version of the game.", "http://new.game/")]
    public void The_account_server_decides_what_the_player_is_asked(string switches, string question, string page)
    {
        game.Account["forceupdateinfo"] = 0;
        game.Account["force_update_url"] = "http://new.game/";
        foreach (var name in switches.Split(' '))
            game.Account[name] = 1;
        Start();
        if (question.Length > 0)
        {
            RealTime.Until(() => Question is not null);
            Assert.StartsWith(question, Question);
            Assert.False(File.Exists(game.Updated + "/lua/News.lua"));
            Assert.Empty(pages);
            Press("Btn_Sure");
        }
        RealTime.Until(() => page.Length > 0 ? pages.Count > 0 : File.Exists(game.Updated + "/lua/News.lua"));
        Assert.Equal(page, string.Concat(pages));
    }

    [Fact]
    public void The_player_reads_the_news_before_the_update_if_there_are_any()
    {
        game.Account["updateinfo"] = 1;
        game.Account["showUpdateInfo"] = 1;
        game.Account["version_info"] = """{"updateItemList":[{"type":"1","text":"one"},{"type":1,"text":"two"},{"type":2,"image":""}]}""";
        Start();
        RealTime.Until(() => Windows.Any(w => w.Controller("Ctrl_IsShowUpdateInfo")?.SelectedIndex == 1));
        var window = Windows.Single();
        var list = window.Child<UiList>("List_UpdateItems")!;
        Assert.Equal(["one", "two"], list.Children.Take(2).Select(item => ((UiComponent)item).Child("Text_Show")!.Text));
        Assert.Equal((3, false, true), (list.ItemCount, window.Child("Btn_LeftPage")!.Visible, window.Child("Btn_RightPage")!.Visible));
        Press("Btn_GotoUpdate");
        RealTime.Until(() => File.Exists(game.Updated + "/lua/News.lua"));
    }

    [Fact]
    public void A_start_without_servers_can_be_tried_again_and_leads_to_help()
    {
        AppConst.ServicePage = "http://help.game/";
        game.Configure(new ServerConfig { gameUrl = "http://127.0.0.1:1/" });
        Start();
        for (var failure = 1; failure <= 4; failure++)
        {
            RealTime.Until(() => Question is not null);
            Assert.StartsWith("The server gives no good answer: error: ", Question);
            Assert.Equal(failure < 3 ? 0 : 1, pages.Count);
            Press("Btn_Sure");
        }
    }

    private static string? Question => Windows.FirstOrDefault(w => w.Child("Txt_Tip") is not null)?.Child("Txt_Tip")!.Text;

    private static void Press(string button) => Windows.Last().Child(button)!.Clicked!(null!);

    private static UiComponent? Find(string screen) => Game.Current.Ui.Children.OfType<UiComponent>().FirstOrDefault(c => c.Name == screen);

    private void Start()
    {
        game.Start();
        Game.Current.Application.PageOpened += page => pages.Add(page.AbsoluteUri);
    }
}
