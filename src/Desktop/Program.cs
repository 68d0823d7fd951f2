using Desktop;
using Engine;
using GameHost;

// ./play starts the program in the project's folder.
GameFolders.Package = Path.GetFullPath("build/content/game.zip");
GameFolders.Data = Path.GetFullPath("data/game");

var session = Session.Parse(args);
AppConst.AccountServer = session.Server;
using var window = new Window("War game");
using var game = new Game(Environment.TickCount);
// Beside the game's folder, since in there pictures of the web are kept under names that servers choose.
Preferences.Open(Path.GetFullPath("data/preferences.json"));
game.Scenes.Load(0);
window.Attach(game);
session.Run(window, game);
