using System.Buffers.Binary;
using System.Runtime.InteropServices;
using System.Text;

namespace Engine;

/// <summary>Reads AVI files with Motion-JPEG frames and 16-bit PCM sound.</summary>
public sealed class AviReader
{
    private const int MaxSize = 4096;
    private const int MaxListDepth = 4;
    private const int ChunkHeaderLength = 8;

    /// <summary>
    /// Value in the length field of a list that extends to the end of the data. Programs write it if they cannot go back to fill in the
    /// length, for example when writing to a pipe.
    /// </summary>
    private const int UnknownLength = -1;

    // Byte offsets of fields in the header of a stream ("strh") and in the format of its frames ("strf")
    private const int ScaleOffset = 20, RateOffset = 24;
    private const int WidthOffset = 4, HeightOffset = 8, CodecOffset = 16;

    private readonly List<ArraySegment<byte>> frames = [];
    private readonly List<byte> samples = [];
    private string stream = "";
    private int width, height, channels, rate;
    private double framesPerSecond;

    private AviReader()
    {
    }

    /// <summary>Reads the frames and the sound of an AVI file. The frames are decoded later, when they are shown.</summary>
    /// <exception cref="InvalidDataException">The file is not a supported video.</exception>
    public static VideoClip Read(byte[] bytes)
    {
        if (bytes.Length < 12 || ReadName(bytes, 0) != "RIFF" || ReadName(bytes, 8) != "AVI ")
            throw new InvalidDataException("The file is not an AVI video.");
        var reader = new AviReader();
        reader.ReadChunks(bytes, depth: 0);
        return reader.CreateClip();
    }

    private static string ReadName(ReadOnlySpan<byte> bytes, int at) => Encoding.ASCII.GetString(bytes.Slice(at, 4));

    private static int ReadNumber(ReadOnlySpan<byte> bytes, int at) => BinaryPrimitives.ReadInt32LittleEndian(bytes[at..]);

    private void ReadChunks(ArraySegment<byte> chunks, int depth)
    {
        while (chunks.Count >= ChunkHeaderLength)
        {
            var (name, length) = (ReadName(chunks, 0), ReadNumber(chunks, 4));
            var isList = name is "RIFF" or "LIST";
            if (isList && length == UnknownLength)
                length = chunks.Count - ChunkHeaderLength;
            if (length < 0 || length > chunks.Count - ChunkHeaderLength || depth > MaxListDepth)
                throw new InvalidDataException("The video is truncated or damaged.");
            var body = chunks.Slice(ChunkHeaderLength, length);
            if (isList && length >= 4)
                ReadChunks(body[4..], depth + 1);
            else
                ReadChunk(name, body);
            chunks = chunks[Math.Min(chunks.Count, ChunkHeaderLength + length + length % 2)..];
        }
    }

    private void ReadChunk(string name, ArraySegment<byte> body)
    {
        if (name == "strh" && body.Count >= RateOffset + sizeof(int))
        {
            stream = ReadName(body, 0);
            if (stream == "vids")
                framesPerSecond = (double)ReadNumber(body, RateOffset) / ReadNumber(body, ScaleOffset);
        }
        else if (name == "strf")
        {
            ReadFormat(body);
        }
        else if (name[2..] is "dc" or "db")
        {
            // An empty chunk repeats the previous frame.
            frames.Add(body.Count == 0 && frames.Count > 0 ? frames[^1] : body);
        }
        else if (name[2..] == "wb")
        {
            samples.AddRange(body.AsSpan());
        }
    }

    private void ReadFormat(ReadOnlySpan<byte> format)
    {
        if (stream == "vids")
        {
            if (format.Length < CodecOffset + sizeof(int)
                || !ReadName(format, CodecOffset).Equals("MJPG", StringComparison.OrdinalIgnoreCase))
                throw new InvalidDataException("The frames are not Motion-JPEG.");
            (width, height) = (ReadNumber(format, WidthOffset), ReadNumber(format, HeightOffset));
        }
        else if (stream == "auds")
        {
            (channels, rate) = WavReader.FormatOf(format) ?? throw new InvalidDataException("The sound is not 16-bit PCM.");
        }
    }

    private VideoClip CreateClip()
    {
        var sound = samples.Count > 0 && rate > 0
            ? new AudioClip(MemoryMarshal.Cast<byte, short>(CollectionsMarshal.AsSpan(samples)).ToArray(), channels, rate)
            : null;
        var canBeShown = width is > 0 and <= MaxSize && height is > 0 and <= MaxSize && framesPerSecond is >= 0.1 and <= 1000;
        return (frames.Count > 0 ? canBeShown : sound is not null)
            ? new VideoClip(width, height, framesPerSecond, frames, sound)
            : throw new InvalidDataException("The video has no frames or sound that can be played.");
    }
}
