using System.Net;
using System.Net.Sockets;
using Engine;

namespace LocalServer;

/// <summary>Takes in the clients' connections.</summary>
internal sealed class GameServer : IDisposable
{
    /// <summary>Milliseconds for which a client that does not read may hold up the other connections of its account.</summary>
    private const int SendTimeout = 10_000;

    /// <summary>Each takes a thread and an open file, and the system limits both.</summary>
    private const int MaxConnections = 100;

    private static readonly TimeSpan Pause = TimeSpan.FromSeconds(0.1);

    private readonly TcpListener listener = new(IPAddress.Loopback, 0);

    /// <summary>The oldest first. Locked while in use.</summary>
    private readonly List<(TcpClient Client, Session Session)> connections = [];
    private readonly PlayerRegistry playerRegistry;
    private readonly TimeProvider clock;
    private readonly Random random;
    private volatile bool isClosed;

    public GameServer(PlayerRegistry playerRegistry, TimeProvider clock, Random random)
    {
        (this.playerRegistry, this.clock, this.random) = (playerRegistry, clock, random);
        listener.Start();
        new Thread(Accept) { IsBackground = true }.Start();
    }

    public int Port => ((IPEndPoint)listener.LocalEndpoint).Port;

    public void Dispose()
    {
        isClosed = true;
        listener.Dispose();
    }

    private void Accept()
    {
        while (!isClosed)
        {
            TcpClient? client = null;
            try
            {
                client = listener.AcceptTcpClient();
                var session = new Session(client.GetStream(), playerRegistry, clock, random);
                Add(client, session);
                new Thread(() => Serve(client, session)) { IsBackground = true }.Start();
            }
            catch (Exception exception) when (exception is SocketException or InvalidOperationException or OutOfMemoryException)
            {
                // The server was closed, or others have opened too many files for now: then no thread can start either.
                Remove(client);
                Thread.Sleep(Pause);
            }
        }
    }

    /// <summary>At the limit, closes the oldest connection without a login. If all have one, waits until a client leaves.</summary>
    private void Add(TcpClient client, Session session)
    {
        lock (connections)
        {
            while (connections.Count >= MaxConnections)
            {
                connections.Find(connection => !connection.Session.IsLoggedIn).Client?.Dispose();
                Monitor.Wait(connections);
            }
            connections.Add((client, session));
        }
    }

    private void Remove(TcpClient? client)
    {
        client?.Dispose();
        lock (connections)
        {
            connections.RemoveAll(connection => connection.Client == client);
            Monitor.Pulse(connections);
        }
    }

    private void Serve(TcpClient client, Session session)
    {
        try
        {
            (client.SendTimeout, client.NoDelay) = (SendTimeout, true);
            session.Serve();
        }
        catch (Exception exception) when (exception is IOException or ObjectDisposedException)
        {
            // The client has left, or had to make room.
        }
        catch (Exception exception)
        {
            Log.Failure("a client's request", exception);
        }
        Remove(client);
    }
}
