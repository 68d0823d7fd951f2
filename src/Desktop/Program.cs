using Desktop;
using Engine;
using GameHost;

var hasErred = false;
Log.Written += entry =>
{
    if (entry.Level == LogLevel.Error)
        hasErred = true;
};
try
{
    var options = LaunchOptions.Parse(args);
    // Not earlier: paths in the arguments are relative to the caller's folder. The output folder is "src/Desktop/bin/Debug/net10.0" in the
    // project's folder.
    Environment.CurrentDirectory = Path.GetFullPath("../../../../..", AppContext.BaseDirectory);
    GameFolders.Package = Path.GetFullPath("build/content/game.zip");
    GameFolders.Data = Path.GetFullPath("data/game");
    if (!File.Exists(GameFolders.Package))
        throw new StartupException(
            "The game's content has not been built. Run ./play once, which does that.",
            "游戏内容尚未生成。请先运行一次 ./play。");
    var server = options.Server.Length > 0 ? options.Server : LocalServerProcess.Start("build/content/update/pkg", "data/players");
    if (server is null)
        return 1;
#if !DEBUG
    // Not earlier: a second game, which ends here, would replace the profile with an almost empty one. A debug build would replace it with
    // one that ./play cannot use.
    DotNetJitProfile.Start("data/compiled");
#endif
    AppConst.AccountServer = server;
    AppConst.DebugMode = options.IsDebug;
    if (options.IsDebug)
        LuaManager.SourceFolders = [Path.GetFullPath("content/update/lua"), Path.GetFullPath("content/lua")];
    using var window = new GameWindow("Stormbanner");
    GameWindow.FitToDesktop();
    using var game = new Game(Environment.TickCount);
    DotNetJitProfile.RecordFirstBattle(game);
    // Not in the game's own folder: that one also caches downloaded images, under names that servers choose.
    Preferences.Open(Path.GetFullPath("data/preferences.json"));
    game.Scenes.Load(0);
    window.Attach(game);
    options.Run(window, game);

    // The exit code is the only error report of an unattended run.
    return options.Seconds is not null && hasErred ? 1 : 0;
}
catch (StartupException exception)
{
    Console.Error.WriteLine(exception.Message);
    return 1;
}
