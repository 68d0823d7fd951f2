/*
 * Plays through update checks that the player starts from the settings while the game runs. Start
 * brings the game to the home screen and attaches the class as sound output; LookForUpdates then
 * opens the settings and stops as soon as the message window can be answered. Each test goes on by
 * touching a button of that window or pressing Escape, since the home screen stays covered until
 * then. Lua globals set through Run serve as marks: they vanish when the scripts are restarted and
 * remain when they are not.
 */
using System.Text;
using System.Text.Json.Nodes;
using Engine;
using GameHost;
using Xunit;

/// <summary>The player looks for updates in the settings while the game is running.</summary>
public sealed class RunningGameUpdateTests : ISoundPlayer, IDisposable
{
    private const string Message = "更新提示界面";
    private const string Sure = Message + "/Btn_Sure";
    private const string Close = Message + "/Btn_Close";
    /// <summary>
    /// Serves both as the name under which a changed file is offered and as the path below the
    /// update folder where its current text is read.
    /// </summary>
    private const string Texts = "lua/Text/screens_en.lua";

    private readonly InstalledGame game = new InstalledGame().WithResources();
    /// <summary>
    /// Addresses the application asked to open, in order; filled by the handler that Start
    /// attaches.
    /// </summary>
    private readonly List<string> pages = [];

    /// <summary>Clips that were played after their bundle had been closed.</summary>
    private readonly List<string> staleClips = [];

    /// <summary>
    /// Null while the message window does not exist, so the waiting loops can poll it without a
    /// check of their own.
    /// </summary>
    private static string? Question => TestPlayerInput.Find(Message + "/Txt_Tip")?.Text;

    /// <summary>
    /// Needs the button to be uncovered, so this is false while the settings or a message lie over
    /// the home screen, not just while it is missing.
    /// </summary>
    private static bool IsHome => TestPlayerInput.CanTouch("Home/battles");

    public void Dispose() => game.Dispose();

    [Fact]
    public void Updates_restart_the_scripts_with_all_new_files_every_time()
    {
        Start();
        // Both originals are read before the loop because each round replaces "To battle!" and
        // "Shields", words that are no longer there after the first update. The database goes
        // through Latin-1, which maps each byte to one character and back, so its binary parts
        // survive the replacement.
        var (texts, database) = (File.ReadAllText($"{game.UpdateFolder}/{Texts}"), File.ReadAllBytes(game.UpdateFolder + "/db/game.db"));
        // Proves that the word to be replaced is in the loaded database, and keeps the coins in a
        // global that is not part of the saved player.
        Run("assert(BaseLoadingTipsDataMgr.FunGetById(1).des:find 'Shields') Coins = Player.Role().Coin");
        var coins = Evaluate("Coins");
        // Both words have seven characters, as "Shields" has. The second round shows that scripts
        // restarted by an update can be updated again.
        foreach (var edition in (string[])["Attack!", "Charge!"])
        {
            game.Account["edition"] = edition;
            game.AddUpdateFile(Texts, texts.Replace("To battle!", edition));
            // The same length keeps the database valid.
            game.AddUpdateFile("db/game.db", Encoding.Latin1.GetBytes(Encoding.Latin1.GetString(database).Replace("Shields", edition)));
            LookForUpdates();
            Assert.Equal("Everything is up to date.", Question);
            TestPlayerInput.Touch(Sure);
            RealTime.RunUntil(() => IsHome);
            Assert.Equal(edition, TestPlayerInput.Find("Home/battles")!.Text);
            Run($"assert(BaseLoadingTipsDataMgr.FunGetById(1).des:find '{edition}', 'old database')");
            Assert.Equal(edition, InstanceManager.Url.GetServerData("edition"));
            // The player's coins must outlive the restart, while the global of the same value must
            // be gone with the old script state.
            Assert.Equal(coins, Evaluate("Player.Role().Coin"));
            Assert.Null(Evaluate("Coins"));
        }
        AssertNoErrors();
    }

    [Fact]
    public void The_running_scripts_continue_if_there_is_no_update()
    {
        Start();
        // A restart would lose this global, so finding it later proves that the same scripts are
        // still running.
        Run("IsOld = true");
        LookForUpdates();
        Assert.Equal("Everything is up to date.", Question);
        TestPlayerInput.Press(Key.Escape);
        RealTime.RunUntil(() => IsHome);
        Assert.Equal(true, Evaluate("IsOld"));
        AssertNoErrors();
    }

    [Fact]
    public void Battles_after_an_update_use_no_unloaded_sounds_or_images()
    {
        Start();
        // The second round fights after the scripts have been through an update check, when
        // references kept from the first battle could point to unloaded resources.
        for (var battle = 1; battle <= 2; battle++)
        {
            Run("Battle.Start { enemy = { 101 } }");
            TestPlayerInput.Touch("Deployment/fight");
            // Ten seconds of battle are simulated in one go, which gives the units time to play
            // sounds; ISoundPolayer.Start notes those whose clip is gone.
            Game.Current.RunSteps(Time.StepsFor(10f));
            Assert.Empty(staleClips);
            Assert.True(BattleResourcesManager.Instance.m_Grey.Exists());
            Run("Battle.Leave()");
            RealTime.RunUntil(() => IsHome);
            LookForUpdates();
            TestPlayerInput.Touch(Sure);
            RealTime.RunUntil(() => IsHome);
        }
        AssertNoErrors();
    }

    [Fact]
    public void Players_return_to_the_city_if_the_servers_are_away()
    {
        Start();
        Run("IsOld = true");
        // Points the update address at a local port where normally nothing listens, so the check
        // fails and shows its message.
        InstanceManager.Url.ParseServerJson(new JsonObject { ["updateUrl"] = "http://127.0.0.1:1/" });
        LookForUpdates();
        // The account server is swapped after the first failure, so touching Sure meets a server
        // that is away too. The old value is kept because the last part of the test needs it
        // again.
        var server = AppConst.AccountServer;
        AppConst.AccountServer = "http://127.0.0.1:1/";
        TestPlayerInput.Touch(Sure);
        TestPlayerInput.Touch(Close);
        RealTime.RunUntil(() => IsHome);
        Assert.Equal(true, Evaluate("IsOld"));
        AppConst.AccountServer = server;
        // With the account server back, the same running game must be able to complete an update
        // check.
        LookForUpdates();
        TestPlayerInput.Touch(Sure);
        RealTime.RunUntil(() => Question == "Everything is up to date.");
    }

    /// <summary>The first file of the update arrives, and the second is damaged until the server is repaired.</summary>
    [Theory]
    [InlineData(Sure, "Attack!")]
    [InlineData(Close, "To battle!")]
    public void Scripts_never_run_with_half_an_update(string button, string shown)
    {
        Start();
        game.AddUpdateFile(Texts, File.ReadAllText($"{game.UpdateFolder}/{Texts}").Replace("To battle!", "Attack!"));
        game.AddUpdateFile("other/dungeon.txt", "deep");
        // Writes past AddUpdateFile, so the server now delivers "damaged" where "deep" was
        // offered.
        File.WriteAllText(game.UpdateFolder + "/other/dungeon.txt", "damaged");
        LookForUpdates();
        Assert.StartsWith("Some files did not arrive.", Question);
        // The repair comes before the button is touched, so a retry through Sure can succeed at
        // once.
        File.WriteAllText(game.UpdateFolder + "/other/dungeon.txt", "deep");
        TestPlayerInput.Touch(button);
        // Sure fetches the rest and ends with a second message that has to be confirmed. Close
        // leads straight home, where the old text "To battle!" must still be shown although its
        // new file has arrived.
        if (button == Sure)
        {
            RealTime.RunUntil(() => Question == "Everything is up to date.");
            TestPlayerInput.Touch(Sure);
        }
        RealTime.RunUntil(() => IsHome);
        Assert.Equal(shown, TestPlayerInput.Find("Home/battles")!.Text);
        // Another look completes the update after Close as well, so both cases end with "Attack!".
        LookForUpdates();
        Assert.Equal("Everything is up to date.", Question);
        TestPlayerInput.Touch(Sure);
        RealTime.RunUntil(() => IsHome);
        Assert.Equal("Attack!", TestPlayerInput.Find("Home/battles")!.Text);
    }

    [Theory]
    [InlineData("")]
    [InlineData("http://new.game/")]
    public void Programs_that_are_too_old_still_lead_back_to_the_city(string page)
    {
        Start();
        (game.Account["need_forceupdate"], game.Account["force_update_url"]) = (1, page);
        game.AddUpdateFile(Texts, File.ReadAllText($"{game.UpdateFolder}/{Texts}").Replace("To battle!", "Attack!"));
        // The first time the game learns of the new version after it has installed an update, the second time before.
        for (var visit = 1; visit <= 2; visit++)
        {
            LookForUpdates();
            Assert.StartsWith("There is a new version of the game.", Question);
            TestPlayerInput.Touch(Sure);
            RealTime.RunUntil(() => IsHome);
            Assert.Equal("Attack!", TestPlayerInput.Find("Home/battles")!.Text);
            // With a page, each visit opens it once more: 1 after the first, 2 after the second.
            // Without one, nothing may be opened.
            Assert.Equal(page.Length > 0 ? visit : 0, pages.Count);
        }
    }

    [Fact]
    public void Scripts_that_fail_to_start_show_the_error_of_a_failed_launch()
    {
        Start();
        // The new restart function indexes a global that does not exist, so the files install
        // properly and the failure comes when the scripts start.
        game.AddUpdateFile("lua/Main.lua", "function restart() Nobody.Knows() end");
        LookForUpdates();
        TestPlayerInput.Touch(Sure);
        RealTime.RunUntil(() => Question?.StartsWith("The game could not get going.") is true);
        TestPlayerInput.Touch(Message + "/Btn_Tip");
        Assert.Contains("attempt to index global 'Nobody'", TestPlayerInput.Find("错误信息界面/Com_Error/Txt_Content")!.Text);
        // Escape closes the error details, which makes the Sure button of the message reachable
        // again. Here it quits the game instead of returning home.
        TestPlayerInput.Press(Key.Escape);
        TestPlayerInput.Touch(Sure);
        Game.Current.Frame(0.02);
        Assert.True(Game.Current.Application.IsQuitRequested);
    }

    /// <summary>
    /// Checks the clip at the moment it starts and notes its name instead of throwing, so the test
    /// can report it afterwards.
    /// </summary>
    void ISoundPlayer.Start(PlayingSound playingSound)
    {
        if (!playingSound.Clip.Exists())
            staleClips.Add(playingSound.Clip.Name);
    }

    void ISoundPlayer.Stop(PlayingSound playingSound) { }

    /// <summary>
    /// Returns with the message window open; the caller has to answer it before the home screen can
    /// be used.
    /// </summary>
    private static void LookForUpdates()
    {
        TestPlayerInput.Touch("Home/settings");
        TestPlayerInput.Touch("Settings/update");
        RealTime.RunUntil(() => TestPlayerInput.CanTouch(Sure));
    }

    private static void Run(string script) => InstanceManager.Lua.DoString(script);

    /// <summary>
    /// Wraps the expression in a global Lua function because CallFunction works by name. Nil comes
    /// back as null, which is how a missing global is recognised.
    /// </summary>
    private static object? Evaluate(string expression)
    {
        Run($"function TestAnswer() return {expression} end");
        return InstanceManager.Lua.CallFunction("TestAnswer")?.FirstOrDefault();
    }

    private void Start()
    {
        // The game has to be running before its application and sound can be reached. Sounds and
        // page requests during the launch are therefore not recorded.
        game.StartToHome();
        Game.Current.Application.PageRequested += page => pages.Add(page.AbsoluteUri);
        Game.Current.Sound.Output = this;
    }

    private void AssertNoErrors()
    {
        Assert.Empty(staleClips);
        Assert.Equal(0, Facade.AppGameManager!.Get<UnexpectedErrorReporter>()!.Count);
    }
}
