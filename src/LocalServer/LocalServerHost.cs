using System.ComponentModel;
using System.Net;
using System.Net.Sockets;
using System.Text.Json.Nodes;
using Engine;

namespace LocalServer;

/// <summary>Runs all servers of the sample game. They accept connections from this machine only.</summary>
public sealed class LocalServerHost : IDisposable
{
    private const int MaxAttempts = 20;

    private readonly PlayerRegistry playerRegistry;
    private readonly ClientConnectionAcceptor connectionAcceptor;
    private readonly AccountAndUpdateServer webServer;

    /// <summary>Starts the game server and the web server, each on a free port.</summary>
    /// <param name="updatesFolder">Folder with the resources that the update server offers to clients.</param>
    /// <param name="playersFolder">Folder in which the saved games are stored.</param>
    /// <param name="clock">Clock for timed runs and daily duties; null for the system clock.</param>
    /// <param name="random">
    /// Draws the cards and the numbers that battle results are signed with. Pass a seeded one for reproducible results.
    /// </param>
    /// <exception cref="StartupException">Another server uses the players' folder, or no port is free.</exception>
    public LocalServerHost(string updatesFolder, string playersFolder, TimeProvider? clock = null, Random? random = null)
    {
        playerRegistry = new PlayerRegistry(playersFolder, new OwnableCorpsHeroAndWeaponIds(updatesFolder), NewPlayer);
        try
        {
            connectionAcceptor = new ClientConnectionAcceptor(playerRegistry, clock ?? TimeProvider.System, random ?? Random.Shared);
            webServer = OpenWeb(updatesFolder);
        }
        // Base class of SocketException and HttpListenerException.
        catch (Win32Exception exception)
        {
            connectionAcceptor?.Dispose();
            playerRegistry.Dispose();
            throw new StartupException(
                $"The game's server finds no free port: {exception.Message}. Close some other programs and start the game again.",
                "游戏服务器找不到空闲端口。请关闭一些其他程序，再重新启动游戏。");
        }
    }

    /// <summary>URL of the account server. Clients need no other address, because this server sends them the rest.</summary>
    public string AccountUrl => webServer.Address + "/";

    /// <summary>What the account server sends in addition to the other servers' addresses.</summary>
    public JsonObject Account { get; } = ServerDataFileReader.Read("account");

    /// <summary>The data that a new player starts with.</summary>
    public JsonObject NewPlayer { get; } = ServerDataFileReader.Read("newplayer");

    public void Dispose()
    {
        webServer.Dispose();
        connectionAcceptor.Dispose();
        playerRegistry.Dispose();
    }

    /// <summary>
    /// Starts the web server for accounts and updates on a free port. Tries again if another program takes the port first.
    /// </summary>
    private AccountAndUpdateServer OpenWeb(string updatesFolder)
    {
        for (var tries = 1; ; tries++)
        {
            try
            {
                return new AccountAndUpdateServer(FindFreePort(), updatesFolder, connectionAcceptor.Port, Account);
            }
            catch (HttpListenerException) when (tries < MaxAttempts)
            {
            }
        }
    }

    private static int FindFreePort()
    {
        using var probe = new TcpListener(IPAddress.Loopback, 0);
        probe.Start();
        return ((IPEndPoint)probe.LocalEndpoint).Port;
    }
}
