using System.Buffers;
using System.Buffers.Binary;
using System.IO.Compression;
using GameHost;

namespace Zaro;

/// <summary>
/// Takes the server's messages out of the bytes of one connection. Each is sent as a frame: the payload's length in 4 bytes,
/// a flag without meaning, a gzip flag, and the payload.
/// </summary>
internal sealed class MessageFrameReader
{
    public const int HeaderSize = 6;

    /// <summary>The largest payload that is accepted, packed and unpacked.</summary>
    private const int MaxSize = 64 * 1024 * 1024;

    /// <summary>Kept between messages: new room for a long one costs more than unpacking it.</summary>
    private readonly LimitedMemoryStream unpacked = new(MaxSize);

    /// <summary>Takes the next whole message from the front of <paramref name="bytes"/>; any exception means that they hold none.</summary>
    public bool TryRead(ref ReadOnlySequence<byte> bytes, out ServerMessage message)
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
        message = ServerMessage.Parse(header[^1] == 0 ? payload : Unzip(payload));
        return true;
    }

    private ReadOnlySpan<byte> Unzip(byte[] payload)
    {
        using var zipped = new GZipStream(new MemoryStream(payload), CompressionMode.Decompress);
        unpacked.SetLength(0);
        zipped.CopyTo(unpacked);
        return unpacked.Content;
    }
}
