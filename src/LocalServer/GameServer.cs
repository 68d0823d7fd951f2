/*
 * Listens on a loopback port and gives each client a thread with its own Session. The constructor
 * starts the accepting thread. Disposing of the listener makes the waiting accept call throw,
 * which ends that thread.
 */
using System.Net;
using System.Net.Sockets;
using Engine;

namespace LocalServer;

/// <summary>Takes in the clients' connections.</summary>
internal sealed class GameServer : IDisposable
{
    /// <summary>
    /// Port 0 lets the system choose a free one; the real number is known only after Start.
    /// </summary>
    private readonly TcpListener listener = new(IPAddress.Loopback, 0);
    private readonly string players;

    public GameServer(string players)
    {
        this.players = players;
        listener.Start();
        new Thread(Accept) { IsBackground = true }.Start();
    }

    public int Port => ((IPEndPoint)listener.LocalEndpoint).Port;

    public void Dispose() => listener.Dispose();

    private void Accept()
    {
        try
        {
            while (true)
            {
                var client = listener.AcceptTcpClient();
                new Thread(() => Serve(client)) { IsBackground = true }.Start();
            }
        }
        catch (SocketException)
        {
            // The server was closed.
        }
    }

    private void Serve(TcpClient client)
    {
        using (client)
        {
            try
            {
                new Session(client.GetStream(), players).Serve();
            }
            catch (IOException)
            {
                // The client has left.
            }
            catch (Exception failure)
            {
                // Ends just this connection; an exception that left the thread would end the whole
                // process.
                Log.Failure("a client's request", failure);
            }
        }
    }
}
