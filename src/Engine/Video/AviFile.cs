/*
 * Walks the nested chunks of an AVI file held in memory and gathers what a VideoClip needs. Read
 * checks the signature, then ReadChunks descends through the lists and passes other chunks to
 * ReadChunk, which fills the fields of one private instance. Order matters: a stream's header sets
 * the stream type by which the format chunk after it is understood. ToMovie runs last and decides
 * whether the result is playable.
 */
using System.Buffers.Binary;
using System.Runtime.InteropServices;
using System.Text;

namespace Engine;

/// <summary>Reads AVI files with Motion-JPEG pictures and PCM sound of 16 bits.</summary>
public sealed class AviFile
{
    private const int MaxSize = 4096;
    private const int MaxListDepth = 4;
    private const int ChunkHeaderLength = 8;

    /// <summary>The length of a list whose writer could not go back to fill it in, as one that writes into a pipe.</summary>
    private const int UnknownLength = -1;

    // Where things stand in the header of a stream, and in the format of its pictures
    private const int ScaleOffset = 20, RateOffset = 24;
    private const int WidthOffset = 4, HeightOffset = 8, CodecOffset = 16;

    /// <summary>
    /// Slices of the array given to Read, not copies, so that array must stay unchanged while the
    /// clip is in use.
    /// </summary>
    private readonly List<ArraySegment<byte>> frames = [];
    private readonly List<byte> samples = [];
    private string stream = "";
    private int width, height, channels, rate;
    private double framesPerSecond;

    private AviFile()
    {
    }

    /// <exception cref="InvalidDataException">The bytes are no such video.</exception>
    public static VideoClip Read(byte[] bytes)
    {
        if (bytes.Length < 12 || ReadName(bytes, 0) != "RIFF" || ReadName(bytes, 8) != "AVI ")
            throw new InvalidDataException("This is no AVI file.");
        var file = new AviFile();
        file.ReadChunks(bytes, depth: 0);
        return file.ToMovie();
    }

    private static string ReadName(ReadOnlySpan<byte> bytes, int at) => Encoding.ASCII.GetString(bytes.Slice(at, 4));

    private static int ReadNumber(ReadOnlySpan<byte> bytes, int at) => BinaryPrimitives.ReadInt32LittleEndian(bytes[at..]);

    private void ReadChunks(ArraySegment<byte> chunks, int depth)
    {
        while (chunks.Count >= ChunkHeaderLength)
        {
            var (name, length) = (ReadName(chunks, 0), ReadNumber(chunks, 4));
            var isList = name is "RIFF" or "LIST";
            // The list takes all that remains at this level, so chunks that follow it are read as
            // its children.
            if (isList && length == UnknownLength)
                length = chunks.Count - ChunkHeaderLength;
            // Checked before slicing; the depth limit also bounds the recursion on nested lists.
            if (length < 0 || length > chunks.Count - ChunkHeaderLength || depth > MaxListDepth)
                throw new InvalidDataException("The video is cut off or damaged.");
            var body = chunks.Slice(ChunkHeaderLength, length);
            // The first four bytes of a list are its type, which is skipped. A shorter list
            // reaches ReadChunk, which ignores it.
            if (isList && length >= 4)
                ReadChunks(body[4..], depth + 1);
            else
                ReadChunk(name, body);
            // Chunks are padded to even length: a body of 5 bytes advances by 8 + 5 + 1 = 14. Min
            // allows for a last chunk without its padding.
            chunks = chunks[Math.Min(chunks.Count, ChunkHeaderLength + length + length % 2)..];
        }
    }

    private void ReadChunk(string name, ArraySegment<byte> body)
    {
        if (name == "strh" && body.Count >= RateOffset + sizeof(int))
        {
            // Remembered for the format chunk that follows. A rate of 30 over a scale of 1 gives
            // 30 frames per second; a scale of zero gives infinity or NaN, which ToMovie's range
            // check refuses.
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
            if (format.Length < CodecOffset + sizeof(int) || !ReadName(format, CodecOffset)
                .Equals("MJPG", StringComparison.OrdinalIgnoreCase))
                throw new InvalidDataException("The pictures are not Motion-JPEG.");
            (width, height) = (ReadNumber(format, WidthOffset), ReadNumber(format, HeightOffset));
        }
        else if (stream == "auds")
        {
            (channels, rate) = SoundFile.FormatOf(format) ?? throw new InvalidDataException("The sound is not PCM of 16 bits.");
        }
    }

    private VideoClip ToMovie()
    {
        var sound = samples.Count > 0 && rate > 0
            ? new AudioClip(MemoryMarshal.Cast<byte, short>(CollectionsMarshal.AsSpan(samples)).ToArray(), channels, rate)
            : null;
        // Matters only if there are frames; a clip with sound alone needs neither size nor frame
        // rate.
        var canBeShown = width is > 0 and <= MaxSize && height is > 0 and <= MaxSize && framesPerSecond is >= 0.1 and <= 1000;
        return (frames.Count > 0 ? canBeShown : sound is not null)
            ? new VideoClip(width, height, framesPerSecond, frames, sound)
            : throw new InvalidDataException("There is nothing to play in this video.");
    }
}
