using System.Buffers.Binary;
using System.Runtime.InteropServices;
using System.Text;

namespace Engine;

/// <summary>Reads AVI files with Motion-JPEG pictures and PCM sound of 16 bits.</summary>
public sealed class AviFile
{
    private const int LargestSide = 4096;
    private const int DeepestList = 4;
    private const int ChunkHead = 8;

    /// <summary>The length of a list whose writer could not go back to fill it in, as one that writes into a pipe.</summary>
    private const int OpenEnded = -1;

    // Where things stand in the header of a stream, and in the format of its pictures
    private const int ScaleAt = 20, RateAt = 24;
    private const int WidthAt = 4, HeightAt = 8, CodecAt = 16;

    private readonly List<ArraySegment<byte>> frames = [];
    private readonly List<byte> samples = [];
    private string stream = "";
    private int width, height, channels, rate;
    private double framesPerSecond;

    private AviFile()
    {
    }

    /// <exception cref="InvalidDataException">The bytes are no such video.</exception>
    public static Movie Read(byte[] bytes)
    {
        if (bytes.Length < 12 || NameAt(bytes, 0) != "RIFF" || NameAt(bytes, 8) != "AVI ")
            throw new InvalidDataException("This is no AVI file.");
        var file = new AviFile();
        file.ReadChunks(bytes, depth: 0);
        return file.ToMovie();
    }

    private static string NameAt(ReadOnlySpan<byte> bytes, int at) => Encoding.ASCII.GetString(bytes.Slice(at, 4));

    private static int NumberAt(ReadOnlySpan<byte> bytes, int at) => BinaryPrimitives.ReadInt32LittleEndian(bytes[at..]);

    private void ReadChunks(ArraySegment<byte> chunks, int depth)
    {
        while (chunks.Count >= ChunkHead)
        {
            var (name, length) = (NameAt(chunks, 0), NumberAt(chunks, 4));
            var isList = name is "RIFF" or "LIST";
            if (isList && length == OpenEnded)
                length = chunks.Count - ChunkHead;
            if (length < 0 || length > chunks.Count - ChunkHead || depth > DeepestList)
                throw new InvalidDataException("The video is cut off or damaged.");
            var body = chunks.Slice(ChunkHead, length);
            if (isList && length >= 4)
                ReadChunks(body[4..], depth + 1);
            else
                ReadChunk(name, body);
            chunks = chunks[Math.Min(chunks.Count, ChunkHead + length + length % 2)..];
        }
    }

    private void ReadChunk(string name, ArraySegment<byte> body)
    {
        if (name == "strh" && body.Count >= RateAt + sizeof(int))
        {
            stream = NameAt(body, 0);
            if (stream == "vids")
                framesPerSecond = (double)NumberAt(body, RateAt) / NumberAt(body, ScaleAt);
        }
        else if (name == "strf")
        {
            ReadFormat(body);
        }
        else if (name[2..] is "dc" or "db")
        {
            // An empty picture says that the one before stays.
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
            if (format.Length < CodecAt + sizeof(int) || !NameAt(format, CodecAt).Equals("MJPG", StringComparison.OrdinalIgnoreCase))
                throw new InvalidDataException("The pictures are not Motion-JPEG.");
            (width, height) = (NumberAt(format, WidthAt), NumberAt(format, HeightAt));
        }
        else if (stream == "auds")
        {
            (channels, rate) = SoundFile.FormatOf(format) ?? throw new InvalidDataException("The sound is not PCM of 16 bits.");
        }
    }

    private Movie ToMovie()
    {
        var sound = samples.Count > 0 && rate > 0
            ? new AudioClip(MemoryMarshal.Cast<byte, short>(CollectionsMarshal.AsSpan(samples)).ToArray(), channels, rate)
            : null;
        var canBeShown = width is > 0 and <= LargestSide && height is > 0 and <= LargestSide && framesPerSecond is >= 0.1 and <= 1000;
        return (frames.Count > 0 ? canBeShown : sound is not null)
            ? new Movie(width, height, framesPerSecond, frames, sound)
            : throw new InvalidDataException("There is nothing to play in this video.");
    }
}
