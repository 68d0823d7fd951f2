using System.ComponentModel;
using System.Net;
using System.Net.Sockets;
using System.Text.Json.Nodes;
using Engine;

namespace LocalServer;

/// <summary>All servers of the sample game, reachable from this machine only.</summary>
public sealed class LocalServers : IDisposable
{
    private const int MaxAttempts = 20;

    private readonly PlayerRegistry playerRegistry;
    private readonly GameServer game;
    private readonly WebServer web;

    /// <param name="updates">The folder with the resources that the update server offers.</param>
    /// <param name="players">The folder in which the players' belongings are kept.</param>
    /// <param name="clock">The time that runs and days are measured by; the machine's if none is given.</param>
    /// <param name="random">Draws the cards and numbers the battles; a seeded one does so in the same way each time.</param>
    /// <exception cref="StartupException">The players are in another server's hands, or this machine has no port left.</exception>
    public LocalServers(string updates, string players, TimeProvider? clock = null, Random? random = null)
    {
        this.playerRegistry = new PlayerRegistry(players, new GameIdTables(updates), NewPlayer);
        try
        {
            game = new GameServer(this.playerRegistry, clock ?? TimeProvider.System, random ?? Random.Shared);
            web = OpenWeb(updates);
        }
        // What both kinds of listeners throw.
        catch (Win32Exception exception)
        {
            game?.Dispose();
            this.playerRegistry.Dispose();
            throw new StartupException(
                $"The game's server finds no free port: {exception.Message}. Close some other programs and start the game again.",
                "游戏服务器找不到空闲端口。请关闭一些其他程序，再重新启动游戏。");
        }
    }

    /// <summary>The account server's address, which a client has to know; it learns the others from it.</summary>
    public string AccountUrl => web.Address + "/";

    /// <summary>What the account server tells beside the other servers' addresses.</summary>
    public JsonObject Account { get; } = GameData.Read("account");

    /// <summary>What a player owns on the first day.</summary>
    public JsonObject NewPlayer { get; } = GameData.Read("newplayer");

    public void Dispose()
    {
        web.Dispose();
        game.Dispose();
        playerRegistry.Dispose();
    }

    /// <summary>A free port can be gone before it is opened, when other programs start beside this one.</summary>
    private WebServer OpenWeb(string updates)
    {
        for (var tries = 1; ; tries++)
        {
            try
            {
                return new WebServer(FreePort(), updates, game.Port, Account);
            }
            catch (HttpListenerException) when (tries < MaxAttempts)
            {
            }
        }
    }

    private static int FreePort()
    {
        using var probe = new TcpListener(IPAddress.Loopback, 0);
        probe.Start();
        return ((IPEndPoint)probe.LocalEndpoint).Port;
    }
}
