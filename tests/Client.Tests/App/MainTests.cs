/*
 * Boots the game from its real start scene and checks the settings and managers found shortly
 * afterwards, then checks how devices are rated by type and memory.
 */
using Engine;
using GameHost;
using Vrk;
using Xunit;

public sealed class MainTests : IDisposable
{
    private readonly TestPackage package = new(
        ("scenes/Start.scene", File.ReadAllText(Path.Combine(AppContext.BaseDirectory, "scenes/Start.scene"))),
        ("lua/Main.lua", "function Main() end"),
        ("package/gameconfig.json", """{ "gameKey": "1-2-3" }"""));

    public void Dispose()
    {
        package.Dispose();
        // The start scene turns logging off for the whole process, so it is turned on again for
        // the tests that follow.
        Log.Enabled = true;
    }

    [Fact]
    public void Start_scene_configures_the_process_and_creates_the_first_managers()
    {
        package.RestartFromScene();
        package.RunSeconds(0.1f);

        Type[] created = [typeof(UnexpectedErrorReporter), typeof(LoomManager), typeof(LuaManager), typeof(UrlManager)];
        // The comparison covers the order of the components as well as their types.
        Assert.Equal(created, Facade.AppGameManager!.Components.Select(c => c.GetType()));
        Assert.Equal((true, 30, 5, false), (Screen.PreventsSleep, Screen.FrameRate, Screen.Quality, Log.Enabled));
        Assert.Equal((5, 5), (Preferences.GetInt("memoryLv"), Preferences.GetInt("loadResLv")));
        Assert.NotNull(Facade.AppGameManager.Child("Runloop"));
        Assert.Equal("1-2-3", InstanceManager.Url.GetGameKey());
        Assert.NotNull(InstanceManager.Lua.GetLuaTable("GameHost.Util"));
        Assert.True(package.Logged("Framework version is 190909"));
        // Main.lua is in the package but has not run at this point, although the script manager
        // already answers.
        Assert.Null(InstanceManager.Lua.GetLuaFunction("Main"));
        Assert.False(Directory.Exists(GameFolders.Data + "/crashes"));
    }

    [Theory]
    [InlineData(DeviceType.Android, "1000:1-1 1001:2-2 2000:2-2 2001:3-3 4000:3-3 6000:4-4 6001:5-5")]
    [InlineData(DeviceType.iPhone, "1000:1-1 1500:2-2 1600:3-5 2001:4-5 4001:5-5")]
    [InlineData(DeviceType.iPad, "2000:3-5")]
    [InlineData(DeviceType.None, "100:5-5")]
    [InlineData(DeviceType.iTouch, "100:5-5")]
    public void Devices_are_rated_by_their_memory(DeviceType type, string levels)
    {
        // Each entry reads megabytes:memory-load, so "1600:3-5" expects memory level 3 and load
        // level 5 at 1600 MB. Only the megabytes are parsed; the levels are checked by rebuilding
        // the whole string.
        var rated = levels.Split(' ').Select(level => int.Parse(level.Split(':')[0]))
            .Select(megabytes => (megabytes, DevicePerformance.Rate(type, megabytes)));
        Assert.Equal(levels, string.Join(' ', rated.Select(r => $"{r.megabytes}:{r.Item2.Memory}-{r.Item2.Load}")));
    }
}
