using System.Buffers;
using System.Buffers.Binary;
using System.IO.Compression;
using GameHost;

namespace Zaro;

/// <summary>
/// Splits the received bytes of one connection into server messages. Each is a frame: the payload's length in 4 bytes, an unused flag, a
/// gzip flag, and the payload.
/// </summary>
internal sealed class MessageFrameReader
{
    public const int HeaderSize = 6;

    /// <summary>Maximum size of a payload in bytes, both compressed and uncompressed.</summary>
    private const int MaxSize = 64 * 1024 * 1024;

    /// <summary>
    /// Buffer for decompressed messages. Reused, because allocating one for a long message takes longer than decompressing it.
    /// </summary>
    private readonly LimitedMemoryStream unpacked = new(MaxSize);

    /// <summary>Removes the next complete message from <paramref name="bytes"/>. Throws any exception if the data is invalid.</summary>
    public bool TryRead(ref ReadOnlySequence<byte> bytes, out ServerMessage message)
    {
        message = default;
        // A frame with an empty payload is only read once more data follows.
        if (bytes.Length <= HeaderSize)
            return false;
        Span<byte> header = stackalloc byte[HeaderSize];
        bytes.Slice(0, HeaderSize).CopyTo(header);
        var length = BinaryPrimitives.ReadInt32LittleEndian(header);
        if (length is < 0 or > MaxSize)
            throw new InvalidDataException($"Invalid frame length: {length} bytes.");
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
