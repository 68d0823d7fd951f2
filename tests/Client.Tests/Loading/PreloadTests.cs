/*
 * Checks which resources ClientResPoolManager selects for preloading and how it reports their
 * progress. InitResInfo has to come after the preferences are set, since it turns them and the
 * JSON list into resPathDic. The second test then follows one preload from the scene event over
 * the progress window to the finish event. Events are queued in both directions, so they arrive
 * only when the test processes them.
 */
using System.Text.Json;
using Engine;
using GameHost;
using Xunit;

public sealed class PreloadTests : IDisposable
{
    /// <summary>
    /// Covers the shapes a row can have: with a level, with a key, with neither, and two entries
    /// that are no rows at all ("no row" and "none"), which must not disturb the rest.
    /// </summary>
    private static readonly string List = JsonSerializer.Serialize(new Dictionary<string, object>
    {
        ["common"] = Enumerable.Range(0, 25).Select(i => new { path = $"many/r{i}" }),
        ["big"] = new[] { new { path = "big/strong", resLv = "3" } },
        ["specialBattleRes"] = new[] { new { path = "big/first" } },
        ["battleGodEffect"] =
            new object[] { new { path = "god/a", key = 1001 }, new { path = "god/b", key = 1003 }, new { path = "god/all" }, "no row" },
        ["notes"] = "none",
    });

    /// <summary>
    /// The tip name occurs twice on purpose; the text expected later is that of the first entry.
    /// Each resource file contains its own name.
    /// </summary>
    private readonly TestPackage package = new(
        [("resources/config/ResPath.json", List), ("resources/config/TipsConfig.json",
            """{ "tips": [{ "name": "doing_update", "zh_cn": "更新" }, { "name": "doing_update", "zh_cn": "二" }] }"""),
        ("ui/palette.css", ""), ("ui/styles.xml", "<styles/>"),
        ("ui/Update/package.xml", """
            <package id="u" name="检查更新"><component name="更新版本界面" size="1920 1080">
              <bar name="pb" size="100 9"><text name="title_Value"/></bar>
            </component></package>
            """),
        .. new[] { "big/strong", "big/first", "god/a", "god/b", "god/all" }.Concat(Enumerable.Range(0, 25).Select(i => $"many/r{i}"))
            .Select(name => ($"resources/{name}.txt", (object)name))]);

    private readonly Scripts scripts = new();
    private readonly ClientResPoolManager pool;

    public PreloadTests()
    {
        pool = Facade.AddManager<ClientResPoolManager>(ManagerName.ClientResPool);
        TipCenter.Instance.InitTips();
        Zaro.Event.registerOut("onWindEventToLua", scripts, nameof(Scripts.OnWindowEvent));
    }

    public void Dispose() => package.Dispose();

    /// <summary>
    /// In the first case level 2 rules out big/strong, which asks for 3, and the keys 1001 and 1002
    /// admit god/a but not god/b with 1003. god/all has no key and needs no skill. The skill text
    /// also has a space and a trailing comma, which must not matter. A value of 1 for either number
    /// empties the list.
    /// </summary>
    [Theory]
    [InlineData(2, 2, "1001, 1002,", "25 god/a god/all")]
    [InlineData(2, 3, "", "25 big/strong god/all")]
    [InlineData(1, 3, "", "0")]
    [InlineData(2, 1, "", "0")]
    public void Preload_list_depends_on_device_and_hero_skills(int battleOver, int level, string skills, string expected)
    {
        Preferences.Set("specialBattleIsOver", battleOver);
        Preferences.Set("loadResLv", level);
        Preferences.Set("lockGodSkills", skills);
        pool.InitResInfo();
        var paths = pool.resPathDic.Values.SelectMany(p => p).ToList();
        // The 25 common paths are reduced to their count, and the others follow in list order.
        Assert.Equal(expected,
            string.Join(' ', paths.Where(p => !p.StartsWith("many")).Prepend($"{paths.Count(p => p.StartsWith("many"))}")));
    }

    [Fact]
    public void First_game_scene_starts_preloading_and_shows_its_progress()
    {
        Preferences.Set("specialBattleIsOver", 2);
        Preferences.Set("loadResLv", 2);
        pool.InitResInfo();
        // Scene 2 must not start the preload; the same event for scene 3 does so below.
        Finish(scene: 2);
        Assert.Null(SceneObject.Find("ResLoadingObj"));
        pool.ShowLoadingProgress();
        Assert.True(pool.LoadingProgressIsShow());
        var bar = Game.Current.Ui.Children.OfType<UiWindow>().Single().Content!.Child<UiProgressBar>("pb")!;
        // Without a text the window falls back to the "doing_update" tip. The following 0 shows
        // that the bar can also go back.
        pool.UpdateLoadingProgress(60, null);
        Assert.Equal("更新", bar.Child("title_Value")!.Text);
        pool.UpdateLoadingProgress(0, "");
        Assert.Equal(0, bar.Value);

        Finish(scene: 3);
        // Loading takes real time, and the finish event reaches the scripts only through
        // processOutEvents, so each pass has to call it.
        RealTime.RunUntil(() =>
        {
            Zaro.Event.processOutEvents();
            return scripts.Reported.Length > 0;
        });
        package.RunSeconds(0.3f);
        Assert.Equal(("WND_EVENT_LOADINGGAMERES_FINISH 1", 100d), (scripts.Reported, bar.Value));
        pool.CloseLoadingProgress();
        Assert.False(pool.LoadingProgressIsShow());
        // Another finished scene must not start a second preload, so no object with the loading
        // behaviour may be left after half a second.
        Finish(scene: 3);
        package.RunSeconds(0.5f);
        Assert.DoesNotContain(package.Game.Objects.Roots, o => o.Get<ClientResPoolBehaviour>() is not null);
    }

    private static void Finish(int scene)
    {
        Zaro.Event.fireIn("onSceneInitFinish", scene);
        Zaro.Event.processInEvents();
    }

    private sealed class Scripts
    {
        public string Reported { get; private set; } = "";

        /// <summary>
        /// Appends instead of replacing, so a finish event that came twice would show up in the
        /// comparison.
        /// </summary>
        public void OnWindowEvent(string name, int value) => Reported += $"{name} {value}";
    }
}
