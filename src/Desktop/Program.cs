using Desktop;
using Engine;

var session = Session.Parse(args);
using var window = new Window("War game");
using var game = new Game(Environment.TickCount);
window.Attach(game);
session.Run(window, game);
