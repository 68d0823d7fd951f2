using LocalServer;

// The servers of the sample game: dotnet LocalServer.dll UPDATE-FOLDER PLAYERS-FOLDER PORT
// They run until the input ends, so that they never outlive the game that started them.
if (args is not [var updates, var players, var port])
{
    Console.Error.WriteLine("usage: LocalServer UPDATE-FOLDER PLAYERS-FOLDER PORT");
    return 2;
}
using var servers = new Servers(updates, players, int.Parse(port));
Console.WriteLine($"The game's servers are at {servers.AccountUrl}");
Console.In.ReadToEnd();
return 0;
