using Engine;
using LocalServer;

// The servers of the sample game: dotnet LocalServer.dll UPDATE-FOLDER PLAYERS-FOLDER
// They print the address that a game needs, and run until the input ends, so that they never outlive the game that started them.
if (args is not [var updates, var players])
{
    Console.Error.WriteLine("usage: LocalServer UPDATE-FOLDER PLAYERS-FOLDER");
    return 2;
}
try
{
    using var servers = new LocalServers(updates, players);
    Console.WriteLine(servers.AccountUrl);
    Console.In.ReadToEnd();
    return 0;
}
catch (StartupException exception)
{
    Console.Error.WriteLine(exception.Message);
    return 1;
}
