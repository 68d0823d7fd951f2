using System.Buffers;
using System.Buffers.Binary;
using System.IO.Compression;
using System.Text.Json.Nodes;
using GameHost;

namespace Zaro;

/// <summary>
/// A message of the game server. On the wire it is a frame: the payload's length in 4 bytes, a flag, a gzip flag, and the
/// payload, a JSON object with its id "e", return code "r" and, sometimes, the content "p".
/// </summary>
internal readonly record struct ServerMessage(int Id, int ReturnCode, JsonNode? Payload)
{
    public const int HeaderSize = 6;

    /// <summary>The largest payload that is accepted, packed and unpacked.</summary>
    public const int MaxSize = 64 * 1024 * 1024;

    /// <summary>The server let the player into the game.</summary>
    public bool EntersGame => Id is 1 or 3 && ReturnCode == 1;

    /// <summary>Takes the next whole message from the front of <paramref name="bytes"/>; any exception means that they hold none.</summary>
    public static bool TryTake(ref ReadOnlySequence<byte> bytes, out ServerMessage message)
    {
        message = default;
        // A header at the very end waits until something follows it.
        if (bytes.Length <= HeaderSize)
            return false;
        Span<byte> header = stackalloc byte[HeaderSize];
        bytes.Slice(0, HeaderSize).CopyTo(header);
        var length = BinaryPrimitives.ReadInt32LittleEndian(header);
        if (length is < 0 or > MaxSize)
            throw new InvalidDataException($"A frame cannot be {length} bytes long.");
        if (bytes.Length < HeaderSize + length)
            return false;
        var payload = bytes.Slice(HeaderSize, length).ToArray();
        bytes = bytes.Slice(HeaderSize + length);
        message = Parse(header[^1] == 0 ? payload : Unzip(payload));
        return true;
    }

    private static ReadOnlySpan<byte> Unzip(byte[] payload)
    {
        using var zipped = new GZipStream(new MemoryStream(payload), CompressionMode.Decompress);
        var content = new LimitedMemoryStream(MaxSize);
        zipped.CopyTo(content);
        return content.Content;
    }

    private static ServerMessage Parse(ReadOnlySpan<byte> payload)
    {
        if (JsonText.Parse(payload.TrimEnd((byte)0)) is not JsonObject message)
            throw new InvalidDataException("The message is no JSON object.");
        var content = message["p"];
        // Set free from the message, so that a listener can make it part of something else.
        message.Remove("p");
        return new ServerMessage(message.Required<int>("e"), message.Required<int>("r"), content);
    }
}
