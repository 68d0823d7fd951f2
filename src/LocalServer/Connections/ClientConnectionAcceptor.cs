using System.Net;
using System.Net.Sockets;
using Engine;

namespace LocalServer;

/// <summary>Accepts the clients' connections and gives each a thread and a <see cref="ClientConnection"/>.</summary>
internal sealed class ClientConnectionAcceptor : IDisposable
{
    /// <summary>Milliseconds after which the server disconnects a client that does not read its messages.</summary>
    private const int SendTimeout = 10_000;

    /// <summary>Limit of open connections, because each takes a thread and a file descriptor.</summary>
    private const int MaxConnections = 100;

    private static readonly TimeSpan Pause = TimeSpan.FromSeconds(0.1);

    private readonly TcpListener listener = new(IPAddress.Loopback, 0);

    /// <summary>The open connections, oldest first. Lock the list to use it.</summary>
    private readonly List<(TcpClient Client, ClientConnection Connection)> connections = [];
    private readonly PlayerRegistry playerRegistry;
    private readonly TimeProvider clock;
    private readonly Random random;
    private volatile bool isClosed;

    public ClientConnectionAcceptor(PlayerRegistry playerRegistry, TimeProvider clock, Random random)
    {
        this.playerRegistry = playerRegistry;
        this.clock = clock;
        this.random = random;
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
                var connection = new ClientConnection(client.GetStream(), playerRegistry, clock, random);
                Add(client, connection);
                new Thread(() => Serve(client, connection)) { IsBackground = true }.Start();
            }
            catch (Exception exception) when (exception is SocketException or InvalidOperationException or OutOfMemoryException)
            {
                // The server was closed, or the system is short of file descriptors or threads for now.
                Remove(client);
                Thread.Sleep(Pause);
            }
        }
    }

    /// <summary>At the limit, closes the oldest connection that has not logged in. If all have, waits until a client disconnects.</summary>
    private void Add(TcpClient client, ClientConnection connection)
    {
        lock (connections)
        {
            while (connections.Count >= MaxConnections)
            {
                connections.Find(open => !open.Connection.IsLoggedIn).Client?.Dispose();
                Monitor.Wait(connections);
            }
            connections.Add((client, connection));
        }
    }

    private void Remove(TcpClient? client)
    {
        client?.Dispose();
        lock (connections)
        {
            connections.RemoveAll(open => open.Client == client);
            Monitor.Pulse(connections);
        }
    }

    private void Serve(TcpClient client, ClientConnection connection)
    {
        try
        {
            (client.SendTimeout, client.NoDelay) = (SendTimeout, true);
            connection.Serve();
        }
        catch (Exception exception) when (exception is IOException or ObjectDisposedException)
        {
            // The client has disconnected, or Add has closed the connection.
        }
        catch (Exception exception)
        {
            Log.Failure("a client's request", exception);
        }
        Remove(client);
    }
}
