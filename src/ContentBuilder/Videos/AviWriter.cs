using System.Runtime.InteropServices;
using System.Text;
using Engine;

namespace ContentBuilder;

/// <summary>Writes a movie that has pictures as an AVI file, with the index that video tools look for.</summary>
public static class AviWriter
{
    /// <summary>In the file's header: it has an index. In the index: a picture needs no other.</summary>
    private const int Flag = 0x10;
    private const int Pcm = 1;

    public static byte[] Write(Movie movie)
    {
        var (width, height, count) = (movie.Width, movie.Height, movie.Frames.Count);
        var (microseconds, streams) = ((int)(1e6 / movie.FramesPerSecond), movie.Sound is null ? 1 : 2);
        var header = Numbers(microseconds, 0, 0, Flag, count, 0, streams, 0, width, height, 0, 0, 0, 0);
        var format = Numbers(40, width, height, Halves(1, 24), Code("MJPG"), width * height * 3, 0, 0, 0, 0);
        var pictures = Stream("vids", Code("MJPG"), 1000, (int)(movie.FramesPerSecond * 1000), count, 0, format);

        List<(string Name, byte[] Body)> content = [.. movie.Frames.Select(frame => ("00dc", frame.ToArray()))];
        if (movie.Sound is not null)
            content.Insert(0, ("01wb", MemoryMarshal.AsBytes(movie.Sound.Samples.AsSpan()).ToArray()));
        var (chunks, index) = (new List<byte>(), new List<byte>());
        foreach (var (name, body) in content)
        {
            index.AddRange(Numbers(Code(name), Flag, sizeof(int) + chunks.Count, body.Length));
            chunks.AddRange(Chunk(name, body));
        }
        byte[] headers = [.. Chunk("avih", header), .. pictures, .. SoundStream(movie.Sound)];
        return Chunk("RIFF", [.. "AVI "u8, .. List("hdrl", headers), .. List("movi", [.. chunks]), .. Chunk("idx1", [.. index])]);
    }

    private static byte[] SoundStream(AudioClip? sound)
    {
        if (sound is null)
            return [];
        var block = sound.Channels * sizeof(short);
        var format = Numbers(Halves(Pcm, sound.Channels), sound.Rate, sound.Rate * block, Halves(block, 16));
        return Stream("auds", 0, 1, sound.Rate, sound.Samples.Length / sound.Channels, block, format);
    }

    /// <summary>It has <paramref name="length"/> samples, of which <paramref name="rate"/> take <paramref name="seconds"/>.</summary>
    private static byte[] Stream(string kind, int codec, int seconds, int rate, int length, int sampleSize, byte[] format)
    {
        var header = Numbers(Code(kind), codec, 0, 0, 0, seconds, rate, 0, length, 0, -1, sampleSize, 0, 0);
        return List("strl", [.. Chunk("strh", header), .. Chunk("strf", format)]);
    }

    private static byte[] List(string kind, byte[] chunks) => Chunk("LIST", [.. Numbers(Code(kind)), .. chunks]);

    private static byte[] Chunk(string name, byte[] body) => [.. Numbers(Code(name), body.Length), .. body, .. new byte[body.Length % 2]];

    private static byte[] Numbers(params ReadOnlySpan<int> numbers) => MemoryMarshal.AsBytes(numbers).ToArray();

    private static int Halves(int first, int second) => first | second << 16;

    private static int Code(string letters) => BitConverter.ToInt32(Encoding.ASCII.GetBytes(letters));
}
