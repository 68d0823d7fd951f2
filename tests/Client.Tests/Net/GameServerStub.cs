/*
 * Listens on a free loopback port and plays the server side of the game's framing for one client
 * at a time. A test connects to Port, calls Accept, and only then can use Send and Receive, which
 * need the accepted socket. The static helpers build whole frames or just headers and payloads, so
 * a test can also send parts that do not fit together.
 */
using System.Buffers.Binary;
using System.IO.Compression;
using System.Net;
using System.Net.Sockets;
using System.Text;

/// <summary>A game server that sends exactly the bytes that a test gives.</summary>
internal sealed class GameServerStub : IDisposable
{
    private readonly TcpListener listener = new(IPAddress.Loopback, 0);
    private Socket? client;

    public GameServerStub() => listener.Start();

    public int Port => ((IPEndPoint)listener.LocalEndpoint).Port;

    public static byte[] Frame(string text, bool zipped = false)
    {
        var payload = Encoding.UTF8.GetBytes(text);
        return Frame(zipped ? Zip(payload) : payload, zipped);
    }

    public static byte[] Frame(byte[] payload, bool zipped) => [.. Header(payload.Length, zipped), .. payload];

    /// <summary>
    /// Bytes 0 to 3 hold the payload length as sent, byte 5 the gzip flag. A zipped payload of 300
    /// bytes gives 2C 01 00 00 00 01.
    /// </summary>
    public static byte[] Header(int length, bool zipped = false)
    {
        var header = new byte[6];
        BinaryPrimitives.WriteInt32LittleEndian(header, length);
        header[5] = zipped ? (byte)1 : (byte)0;
        return header;
    }

    public static byte[] Zip(byte[] content)
    {
        var packed = new MemoryStream();
        // The stream must be disposed before the bytes are taken, since gzip writes its end only
        // then.
        using (var zip = new GZipStream(packed, CompressionLevel.Fastest))
            zip.Write(content);
        return packed.ToArray();
    }

    public void Accept()
    {
        client?.Dispose();
        // AcceptSocket alone would block the test forever if no client came.
        if (!listener.Server.Poll(TimeSpan.FromSeconds(30), SelectMode.SelectRead))
            throw new TimeoutException("No client has connected.");
        client = listener.AcceptSocket();
        client.NoDelay = true;
        client.ReceiveTimeout = 30_000;
    }

    public void Send(params byte[][] frames) => client!.Send([.. frames.SelectMany(f => f)]);

    public string Receive()
    {
        var header = ReadExactly(6);
        return Encoding.UTF8.GetString(ReadExactly(BinaryPrimitives.ReadInt32LittleEndian(header)));
    }

    public void Dispose()
    {
        client?.Dispose();
        listener.Dispose();
    }

    private byte[] ReadExactly(int count)
    {
        var bytes = new byte[count];
        // TCP may deliver fewer bytes than asked for, and 0 means that the client has closed the
        // connection.
        for (var read = 0; read < count;)
            read += client!.Receive(bytes.AsSpan(read)) is var n and > 0 ? n : throw new EndOfStreamException();
        return bytes;
    }
}
