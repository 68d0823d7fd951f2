using System.Runtime.InteropServices;
using Engine;
using LocalServer;

// Runs the servers of the sample game. Prints the account server's URL, which the game needs, and ends when its standard input is closed,
// so it never outlives the game.
if (args is not [var updates, var players])
{
    Console.Error.WriteLine("usage: LocalServer UPDATE-FOLDER PLAYERS-FOLDER");
    return 2;
}
// The game's terminal sends these signals to this program too, which must first finish saving. A closed input ends it soon enough.
using var interrupt = PosixSignalRegistration.Create(PosixSignal.SIGINT, static signal => signal.Cancel = true);
using var hangUp = PosixSignalRegistration.Create(PosixSignal.SIGHUP, static signal => signal.Cancel = true);
try
{
    using var host = new LocalServerHost(updates, players);
    Console.WriteLine(host.AccountUrl);
    Console.In.ReadToEnd();
    return 0;
}
catch (StartupException exception)
{
    Console.Error.WriteLine(exception.Message);
    return 1;
}
