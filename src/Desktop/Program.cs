using System.Reflection;
using Desktop;
using Engine;

// ./play starts the program in the project's folder.
GameFolders.Package = Path.GetFullPath("build/content/game.zip");
GameFolders.Data = Path.GetFullPath("data");

// The scenes name the game's components, which nothing in this program does.
Assembly.Load("Client");

var session = Session.Parse(args);
using var window = new Window("War game");
using var game = new Game(Environment.TickCount);
Preferences.Open(GameFolders.Data + "/preferences.json");
game.Scenes.Load(0);
window.Attach(game);
session.Run(window, game);
