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

    /// <summary>Maximum size of a server message in bytes, both compressed and uncompressed. A larger one counts as invalid.</summary>
    private const int MaxSize = 64 * 1024 * 1024;

    /// <summary>
    /// Buffer for decompressing server messages. It is reused, because allocating one for a long message takes
    /// longer than decompressing it.
    /// </summary>
    private readonly LimitedMemoryStream unpacked = new(MaxSize);

    /// <summary>
    /// Reads the next server message and removes it from <paramref name="bytes"/>. Returns false if it has not arrived completely yet.
    /// Throws if the data are invalid; the exception can be of any type.
    /// </summary>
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
