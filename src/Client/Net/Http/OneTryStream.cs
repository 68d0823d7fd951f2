using System.Net.Sockets;

namespace GameHost;

/// <summary>
/// A connection that fails when the server closes it without an answer. The platform would quietly send such a request again, up to
/// four times in all, though the server may have carried it out.
/// </summary>
internal sealed class OneTryStream(Socket socket) : NetworkStream(socket, ownsSocket: true)
{
    private bool isAnswered;

    public static async ValueTask<Stream> Connect(SocketsHttpConnectionContext context, CancellationToken abort)
    {
        var socket = new Socket(SocketType.Stream, ProtocolType.Tcp) { NoDelay = true };
        try
        {
            await socket.ConnectAsync(context.DnsEndPoint, abort);
            return new OneTryStream(socket);
        }
        catch
        {
            socket.Dispose();
            throw;
        }
    }

    public override ValueTask WriteAsync(ReadOnlyMemory<byte> buffer, CancellationToken cancellationToken = default)
    {
        isAnswered = false;
        return base.WriteAsync(buffer, cancellationToken);
    }

    public override async ValueTask<int> ReadAsync(Memory<byte> buffer, CancellationToken cancellationToken = default)
    {
        var count = await base.ReadAsync(buffer, cancellationToken);
        isAnswered |= count > 0;
        if (count == 0 && buffer.Length > 0 && !isAnswered)
            throw new IOException("The server has closed the connection without an answer.");
        return count;
    }
}
