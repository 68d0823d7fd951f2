using System.IO.Compression;
using System.Text;
using System.Text.Json;
using System.Text.Json.Nodes;

namespace LocalServer;

/// <summary>
/// One client's connection. A frame in either direction is the length of its content in 4 bytes, a byte without meaning, a
/// byte that is 1 when the content is zipped, and the content: a JSON object.
/// </summary>
internal sealed class Session(Stream connection, PlayerRegistry playerRegistry, TimeProvider clock, Random random)
{
    private const int MaxRequestLength = 1024 * 1024;
    private const int MinZipLength = 4096;

    private readonly BinaryReader input = new(connection);

    /// <summary>What the client is told when the request has been dealt with.</summary>
    private readonly MemoryStream pendingMessages = new();

    private Player? player;

    public bool IsLoggedIn => player is not null;

    /// <summary>The player who has logged in.</summary>
    public Player Player => player ?? throw new InvalidDataException("Nobody has logged in.");

    /// <summary>The battle that the player has begun and not ended, and the number that its result must be signed with.</summary>
    public (string Name, int Random)? Battle { get; set; }

    public TimeProvider Clock => clock;

    public Random Random => random;

    /// <summary>A battle that somebody else has begun on this connection is not his.</summary>
    public void LogIn(string account) => (player, Battle) = (playerRegistry.FindOrLoad(account), null);

    public void ReloadPlayer() => player?.ReloadIfChanged();

    /// <summary>Answers requests until the client leaves.</summary>
    public void Serve()
    {
        while (true)
        {
            var length = input.ReadInt32();
            if (length is < 0 or > MaxRequestLength)
                throw new InvalidDataException($"A request of {length} bytes.");
            input.ReadInt16();
            var content = new byte[length];
            connection.ReadExactly(content);
            var request = JsonNode.Parse(content)!;
            lock (player ?? (object)this)
                RequestHandlers.Handle(this, request["e"]!.GetValue<int>(), request["p"] as JsonObject ?? []);
            pendingMessages.WriteTo(connection);
            pendingMessages.SetLength(0);
        }
    }

    /// <summary>Sends nothing but a refusal: what was to be told before it has not come about.</summary>
    public void SendRejection(int id, int code)
    {
        pendingMessages.SetLength(0);
        Send(id, code);
    }

    /// <summary>Sends a message. Code 1 is yes; any other says why not.</summary>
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
