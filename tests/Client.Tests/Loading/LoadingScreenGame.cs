/*
 * Builds a small game from files in memory and offers shortcuts to load scenes and advance frames.
 * Callbacks from two sources end up in the Lua table "reported": the scripts call report
 * themselves, while the scene and step events reach OnScene and OnStep, which call it through a
 * line of script. TakeCallbacks reads that table and empties it, so the order across both sources
 * is kept.
 */
using Engine;
using GameHost;

/// <summary>A running game with some scenes and a loading screen, whose scripts record their callbacks.</summary>
internal sealed class LoadingScreenGame : IDisposable
{
    /// <summary>
    /// "reported" and "loaded" are global because the C# side looks them up by name. The tip
    /// "first" starts at level 1, the other two at level 0, which lets a test tell whether the
    /// level is respected.
    /// </summary>
    private const string Scripts = """
        reported = {}
        function Main() end
        function report(what) reported[#reported + 1] = what end
        function loaded() report("loaded") end
        SceneManager = { EndLoadingHandler = function() report("end") end }
        local tips = { { lvMin = 1, lvMax = 10, weight = 1, des = "first", time = 2 },
          { lvMin = 0, lvMax = 5, weight = 5, des = "second", time = 1 },
          { lvMin = 0, lvMax = 5, weight = 5, des = "third", time = 1 } }
        BaseLoadingTipsDataMgr = { getLength = function() return #tips end, FunGetById = function(id) return tips[id] end }
        """;

    private const string Screen = """
        <package id="loading" name="加载界面">
          <component name="地图加载界面" size="1920 1080" Ctrl_LoadingType.page="2">
            <controller name="Ctrl_LoadingType" pages="0 1 2"/>
            <loader name="background"/>
            <bar name="pb" size="100 10"><text name="title_Value"/></bar>
            <bar name="pb_new" size="100 10"><text name="title_Value"/></bar>
          </component>
        </package>
        """;

    /// <summary>
    /// As a field initializer this runs before the constructor body, so the game and its files
    /// exist when the managers are added.
    /// </summary>
    private readonly TestPackage package = new(
        ("lua/Main.lua", Scripts), ("lua/Prelude.lua", ""),
        ("ui/palette.css", ""), ("ui/styles.xml", "<styles/>"), ("ui/Loading/package.xml", Screen),
        Scene(1), Scene(3), Scene(6));

    public LoadingScreenGame()
    {
        Levels = Facade.AddManager<LevelManager>(ManagerName.Level);
        Facade.AddManager<LuaManager>(ManagerName.Lua).InitStart();
        ExUIPackage.LoadPackage("加载界面");
        Zaro.Event.registerIn("onSceneInitFinish", this, nameof(OnScene));
        Zaro.Event.registerIn("onLoadingStep", this, nameof(OnStep));
    }

    public LevelManager Levels { get; }

    /// <summary>
    /// Takes the last child of the UI, so it works only while the loading screen is the topmost
    /// element.
    /// </summary>
    public UiProgressBar Bar => ((UiComponent)Game.Current.Ui.Children[^1]).Child<UiProgressBar>("pb")!;

    /// <summary>The callbacks since the last call, in order.</summary>
    public string TakeCallbacks
    {
        // Reading has a side effect: a second read without new callbacks gives an empty string.
        get
        {
            var reported = string.Join(' ', Facade.GetManager<LuaManager>(ManagerName.Lua)!.GetLuaTable("reported")!.ToArray());
            Run("reported = {}");
            return reported;
        }
    }

    public void OnScene(int scene) => Run($"report('scene{scene}')");

    public void OnStep(int scene, int step) => Run($"report('{scene}:{step}')");

    /// <summary>
    /// The Lua function is fetched on each call, so a script that redefines "loaded" beforehand
    /// takes effect.
    /// </summary>
    public void Load(int scene, bool withScreen, bool isReload = false) =>
        Levels.LoadLevel(scene, Facade.GetManager<LuaManager>(ManagerName.Lua)!.GetLuaFunction("loaded"), withScreen, isReload);

    /// <summary>
    /// Waits in real time for the active scene number, not for callbacks or the loading screen,
    /// which may still be there afterwards.
    /// </summary>
    public void RunUntilLoaded(int scene) => RealTime.RunUntil(() => Game.Current.Scenes.ActiveNumber == scene, frameSeconds: 0.01);

    /// <summary>
    /// Advances game time by exactly count times seconds: 50 frames of 0.01 make half a second.
    /// </summary>
    public void Frames(int count, double seconds)
    {
        for (var i = 0; i < count; i++)
            package.Game.Frame(seconds);
    }

    public void Dispose() => package.Dispose();

    private static (string, object) Scene(int number) => ($"scenes/{number}.scene", $"{{ \"number\": {number}, \"objects\": [] }}");

    private void Run(string script) => Levels.DoLuaString(script);
}
