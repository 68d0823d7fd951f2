using System.Runtime.InteropServices;
using System.Text;
using Engine;

namespace ContentBuilder;

/// <summary>Writes a video with at least one frame as an AVI file, with the index that video tools expect.</summary>
public static class AviWriter
{
    /// <summary>Flag in the file header: the file has an index.</summary>
    private const int HasIndexFlag = 0x10;

    /// <summary>Flag in an index entry: the frame is a key frame, which can be decoded without others.</summary>
    private const int KeyFrameFlag = 0x10;
    private const int Pcm = 1;

    public static byte[] Write(VideoClip videoClip)
    {
        var width = videoClip.Width;
        var height = videoClip.Height;
        var count = videoClip.Frames.Count;
        var (microseconds, streams) = ((int)(1e6 / videoClip.FramesPerSecond), videoClip.Sound is null ? 1 : 2);
        var header = Int32Bytes(microseconds, 0, 0, HasIndexFlag, count, 0, streams, 0, width, height, 0, 0, 0, 0);
        var format = Int32Bytes(40, width, height, PackShorts(1, 24), Code("MJPG"), width * height * 3, 0, 0, 0, 0);
        var images = CreateStreamList("vids", Code("MJPG"), 1000, (int)(videoClip.FramesPerSecond * 1000), count, 0, format);

        List<(string Name, byte[] Body)> content = [.. videoClip.Frames.Select(frame => ("00dc", frame.ToArray()))];
        if (videoClip.Sound is not null)
            content.Insert(0, ("01wb", MemoryMarshal.AsBytes(videoClip.Sound.Samples.AsSpan()).ToArray()));
        var (chunks, index) = (new List<byte>(), new List<byte>());
        foreach (var (name, body) in content)
        {
            index.AddRange(Int32Bytes(Code(name), KeyFrameFlag, sizeof(int) + chunks.Count, body.Length));
            chunks.AddRange(Chunk(name, body));
        }
        byte[] headers = [.. Chunk("avih", header), .. images, .. SoundStream(videoClip.Sound)];
        return Chunk("RIFF", [.. "AVI "u8, .. List("hdrl", headers), .. List("movi", [.. chunks]), .. Chunk("idx1", [.. index])]);
    }

    private static byte[] SoundStream(AudioClip? sound)
    {
        if (sound is null)
            return [];
        var block = sound.Channels * sizeof(short);
        var format = Int32Bytes(PackShorts(Pcm, sound.Channels), sound.Rate, sound.Rate * block, PackShorts(block, 16));
        return CreateStreamList("auds", 0, 1, sound.Rate, sound.Samples.Length / sound.Channels, block, format);
    }

    /// <summary>Returns the header list of a video or sound stream, which plays rate / scale samples per second.</summary>
    private static byte[] CreateStreamList(string kind, int codec, int scale, int rate, int sampleCount, int sampleSize, byte[] format)
    {
        var header = Int32Bytes(Code(kind), codec, 0, 0, 0, scale, rate, 0, sampleCount, 0, -1, sampleSize, 0, 0);
        return List("strl", [.. Chunk("strh", header), .. Chunk("strf", format)]);
    }

    private static byte[] List(string kind, byte[] chunks) => Chunk("LIST", [.. Int32Bytes(Code(kind)), .. chunks]);

    private static byte[] Chunk(string name, byte[] body) =>
        [.. Int32Bytes(Code(name), body.Length), .. body, .. new byte[body.Length % 2]];

    private static byte[] Int32Bytes(params ReadOnlySpan<int> numbers) => MemoryMarshal.AsBytes(numbers).ToArray();

    private static int PackShorts(int first, int second) => first | second << 16;

    private static int Code(string characters) => BitConverter.ToInt32(Encoding.ASCII.GetBytes(characters));
}
