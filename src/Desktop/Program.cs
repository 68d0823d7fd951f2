using Desktop;
using Engine;
using GameHost;

// ./play starts the program in the project's folder.
JitProfile.Start("data/compiled");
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
    var session = Session.Parse(args);
    AppConst.AccountServer = session.Server;
    AppConst.DebugMode = session.IsDebug;
    using var window = new Window("Stormbanner");
    Window.ApplyDesktopScale();
    using var game = new Game(Environment.TickCount);
    JitProfile.RecordFirstBattle(game);
    // Beside the game's folder, since in there pictures of the web are kept under names that servers choose.
    Preferences.Open(Path.GetFullPath("data/preferences.json"));
    game.Scenes.Load(0);
    window.Attach(game);
    session.Run(window, game);

    // A run that nobody watches has only this way to tell that something went wrong.
    return session.Seconds is not null && hasErred ? 1 : 0;
}
catch (StartupException exception)
{
    Console.Error.WriteLine(exception.Message);
    return 1;
}
