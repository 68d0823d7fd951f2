using System.IO.Compression;
using System.Text;
using System.Text.Json;
using System.Text.Json.Nodes;

namespace LocalServer;

/// <summary>
/// A client's connection. A frame in either direction consists of the content's length in 4 bytes, an unused byte, a byte that is 1 if the
/// content is zipped, and the content, a JSON object.
/// </summary>
internal sealed class ClientConnection(Stream connection, PlayerRegistry playerRegistry, TimeProvider clock, Random random)
{
    private const int MaxRequestLength = 1024 * 1024;
    private const int MinZipLength = 4096;

    private readonly BinaryReader input = new(connection);

    /// <summary>Messages to the client that the current request has produced. They are sent when the request has been handled.</summary>
    private readonly MemoryStream pendingMessages = new();

    private Player? player;

    public bool IsLoggedIn => player is not null;

    /// <summary>The player who has logged in on this connection.</summary>
    /// <exception cref="InvalidDataException">There was no login on this connection.</exception>
    public Player Player => player ?? throw new InvalidDataException("The client has not logged in.");

    /// <summary>The battle that the player has begun and not ended, and the number that its result must be signed with.</summary>
    public (string Name, int Random)? Battle { get; set; }

    public TimeProvider Clock => clock;

    public Random Random => random;

    /// <summary>Assigns the account's player to this connection. Drops the open battle, which may belong to another account.</summary>
    public void LogIn(string account) => (player, Battle) = (playerRegistry.FindOrLoad(account), null);

    public void ReloadPlayer() => player?.ReloadIfChanged();

    /// <summary>
    /// Reads and handles the client's requests, one after the other. Ends with an exception when the client disconnects or sends invalid
    /// data.
    /// </summary>
    public void Serve()
    {
        while (true)
        {
            var length = input.ReadInt32();
            if (length is < 0 or > MaxRequestLength)
                throw new InvalidDataException($"Invalid length of a request: {length} bytes.");
            input.ReadInt16();
            var content = new byte[length];
            connection.ReadExactly(content);
            var request = JsonNode.Parse(content)!;
            lock (player ?? (object)this)
                RequestHandlerRegistry.Handle(this, request["e"]!.GetValue<int>(), request["p"] as JsonObject ?? []);
            pendingMessages.WriteTo(connection);
            pendingMessages.SetLength(0);
        }
    }

    /// <summary>
    /// Responds to a request only with an error code. Discards the pending messages, because the changes that they report were not made.
    /// </summary>
    public void SendRejection(int id, int code)
    {
        pendingMessages.SetLength(0);
        Send(id, code);
    }

    /// <summary>Queues a message for the client. Code 1 means success; any other is the reason of a rejection.</summary>
    public void Send(int id, int code, JsonNode? content = null)
    {
        var message = new JsonObject { ["e"] = id, ["r"] = code };
        if (content is not null)
            message["p"] = content;
        var bytes = JsonSerializer.SerializeToUtf8Bytes(message);
        var isLong = bytes.Length >= MinZipLength;
        if (isLong)
            bytes = Zip(bytes);
        using var output = new BinaryWriter(pendingMessages, Encoding.UTF8, leaveOpen: true);
        output.Write(bytes.Length);
        output.Write((byte)0);
        output.Write(isLong);
        output.Write(bytes);
    }

    private static byte[] Zip(byte[] content)
    {
        var zipped = new MemoryStream();
        using (var zip = new GZipStream(zipped, CompressionLevel.Fastest))
            zip.Write(content);
        return zipped.ToArray();
    }
}
