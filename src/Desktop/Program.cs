using Desktop;
using Engine;
using GameHost;

// ./play starts the program in the project's folder.
DotNetJitProfile.Start("data/compiled");
GameFolders.Package = Path.GetFullPath("build/content/game.zip");
GameFolders.Data = Path.GetFullPath("data/game");
var hasErred = false;
Log.Written += entry =>
{
    if (entry.Level == LogLevel.Error)
        hasErred = true;
};
try
{
    var options = LaunchOptions.Parse(args);
    AppConst.AccountServer = options.Server;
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
