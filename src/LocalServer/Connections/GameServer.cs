using System.Net;
using System.Net.Sockets;
using Engine;

namespace LocalServer;

/// <summary>Takes in the clients' connections.</summary>
internal sealed class GameServer : IDisposable
{
    /// <summary>Milliseconds for which a client that does not read may hold up the other connections of its account.</summary>
    private const int SendPatience = 10_000;

    /// <summary>Each takes a thread and an open file, of which the system gives only so many. Others wait until one leaves.</summary>
    private const int MostClients = 100;

    private static readonly TimeSpan Pause = TimeSpan.FromSeconds(0.1);

    private readonly TcpListener listener = new(IPAddress.Loopback, 0);
    private readonly SemaphoreSlim places = new(MostClients);
    private readonly Players players;
    private readonly TimeProvider clock;
    private readonly Random luck;
    private volatile bool isClosed;

    public GameServer(Players players, TimeProvider clock, Random luck)
    {
        (this.players, this.clock, this.luck) = (players, clock, luck);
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
            places.Wait();
            TcpClient? client = null;
            try
            {
                client = listener.AcceptTcpClient();
                new Thread(() => Serve(client)) { IsBackground = true }.Start();
            }
            catch (Exception failure) when (failure is SocketException or InvalidOperationException or OutOfMemoryException)
            {
                // The server was closed, or others have opened too many files for now: then no thread can start either.
                client?.Dispose();
                places.Release();
                Thread.Sleep(Pause);
            }
        }
    }

    private void Serve(TcpClient client)
    {
        using (client)
        {
            try
            {
                (client.SendTimeout, client.NoDelay) = (SendPatience, true);
                new Session(client.GetStream(), players, clock, luck).Serve();
            }
            catch (IOException)
            {
                // The client has left.
            }
            catch (Exception failure)
            {
                Log.Failure("a client's request", failure);
            }
        }
        places.Release();
    }
}
