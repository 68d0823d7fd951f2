using System.Buffers.Binary;
using System.Runtime.InteropServices;

namespace Engine;

/// <summary>Reads WAV sounds with 16-bit samples, mono or stereo.</summary>
public static class WavReader
{
    private const int HeaderLength = 12;
    private const int ChunkHeaderLength = 8;

    // Minimum length of the "fmt " chunk of a WAV file, and the byte offsets of its fields
    private const int FormatLength = 16, CodecOffset = 0, ChannelsOffset = 2, RateOffset = 4, BitsOffset = 14;
    private const int Pcm = 1, Bits = 16;

    /// <summary>
    /// Minimum length of the extended "fmt " chunk, which tools write for high sample rates, and the byte offset of the codec in it.
    /// </summary>
    private const int ExtensibleFormatLength = 40, ExtensibleCodecOffset = 24;

    /// <summary>
    /// Name of a custom chunk, which contains the clip's <see cref="AudioClip.Variation"/> as two floats. Other programs ignore it.
    /// </summary>
    public static ReadOnlySpan<byte> VariationChunk => "vary"u8;

    /// <summary>Decodes a WAV file to an audio clip.</summary>
    /// <exception cref="InvalidDataException">The data is not a supported WAV file.</exception>
    public static AudioClip Read(byte[] bytes)
    {
        var (channels, rate) = (0, 0);
        var variation = (0f, 0f);
        for (var chunk = bytes.AsSpan(Math.Min(HeaderLength, bytes.Length)); chunk.Length >= ChunkHeaderLength;)
        {
            var length = Math.Clamp(BinaryPrimitives.ReadInt32LittleEndian(chunk[4..]), 0, chunk.Length - ChunkHeaderLength);
            var body = chunk.Slice(ChunkHeaderLength, length);
            if (chunk.StartsWith("fmt "u8))
                (channels, rate) = FormatOf(body) ?? default;
            else if (chunk.StartsWith(VariationChunk) && MemoryMarshal.Cast<byte, float>(body) is [var semitones, var volumeDrop])
                variation = (semitones, volumeDrop);
            else if (chunk.StartsWith("data"u8) && rate > 0)
                return new AudioClip(MemoryMarshal.Cast<byte, short>(body).ToArray(), channels, rate) { Variation = variation };
            chunk = chunk[Math.Min(chunk.Length, ChunkHeaderLength + length + length % 2)..];
        }
        throw new InvalidDataException("The sound is not a WAV file with 16-bit samples and one or two channels.");
    }

    /// <summary>Reads channels and sample rate from a "fmt " chunk; null for a format that cannot be played.</summary>
    internal static (int Channels, int Rate)? FormatOf(ReadOnlySpan<byte> format) =>
        format.Length >= FormatLength && CodecOf(format) == Pcm && format[ChannelsOffset] is 1 or 2 && format[BitsOffset] == Bits
            ? (format[ChannelsOffset], BinaryPrimitives.ReadInt32LittleEndian(format[RateOffset..]))
            : null;

    private static int CodecOf(ReadOnlySpan<byte> format) =>
        format is [0xFE, 0xFF, ..] && format.Length >= ExtensibleFormatLength ? format[ExtensibleCodecOffset] : format[CodecOffset];
}
