using System.Buffers;
using System.Buffers.Binary;
using System.IO.Compression;
using System.Text.Json;
using GameHost;

namespace Zaro;

/// <summary>
/// A message of the game server. On the wire it is a frame: the payload's length in 4 bytes, a flag, a gzip flag, and the
/// payload, a JSON object with its id "e", return code "r" and, sometimes, a content "p".
/// </summary>
internal readonly record struct ServerMessage(int Id, int ReturnCode, JsonElement Content)
{
    public const int HeaderSize = 6;

    /// <summary>The largest payload that is accepted, packed and unpacked.</summary>
    public const int MaxSize = 64 * 1024 * 1024;

    /// <summary>Reported in place of a message when the connection is lost.</summary>
    public static ServerMessage Lost { get; } = new(-1, 1, JsonElement.Parse("{}"u8));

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
        var message = JsonText.ParseElement(payload.TrimEnd((byte)0));
        message.TryGetProperty("p", out var content);
        return new ServerMessage(message.GetProperty("e").GetInt32(), message.GetProperty("r").GetInt32(), content);
    }
}
