using System.Buffers.Binary;
using System.Runtime.InteropServices;

namespace Engine;

/// <summary>WAV sounds with 16 bits per sample, one or two channels.</summary>
public static class SoundFile
{
    private const int HeaderLength = 12;
    private const int ChunkHead = 8;

    // The record of the format, and where things stand in it
    private const int FormatLength = 16, CodingAt = 0, ChannelsAt = 2, RateAt = 4, BitsAt = 14;
    private const int Pcm = 1, Bits = 16;

    /// <summary>Tools give a sound of a high rate a longer record, which names the coding further on.</summary>
    private const int LongFormatLength = 40, LongCodingAt = 24;

    /// <summary>The chunk of our own that holds <see cref="AudioClip.Variation"/> as two floats. Other programs skip it.</summary>
    public static ReadOnlySpan<byte> VariationChunk => "vary"u8;

    /// <exception cref="InvalidDataException">The bytes are no such sound.</exception>
    public static AudioClip Read(byte[] bytes)
    {
        var (channels, rate) = (0, 0);
        var variation = (0f, 0f);
        for (var chunk = bytes.AsSpan(Math.Min(HeaderLength, bytes.Length)); chunk.Length >= ChunkHead;)
        {
            var length = Math.Clamp(BinaryPrimitives.ReadInt32LittleEndian(chunk[4..]), 0, chunk.Length - ChunkHead);
            var body = chunk.Slice(ChunkHead, length);
            if (chunk.StartsWith("fmt "u8))
                (channels, rate) = FormatOf(body) ?? default;
            else if (chunk.StartsWith(VariationChunk) && MemoryMarshal.Cast<byte, float>(body) is [var halfTones, var softer])
                variation = (halfTones, softer);
            else if (chunk.StartsWith("data"u8) && rate > 0)
                return new AudioClip(MemoryMarshal.Cast<byte, short>(body).ToArray(), channels, rate) { Variation = variation };
            chunk = chunk[Math.Min(chunk.Length, ChunkHead + length + length % 2)..];
        }
        throw new InvalidDataException("This is no WAV sound with 16 bits per sample and one or two channels.");
    }

    /// <summary>What the record of a sound's format says; null for one that cannot be played.</summary>
    internal static (int Channels, int Rate)? FormatOf(ReadOnlySpan<byte> format) =>
        format.Length >= FormatLength && CodingOf(format) == Pcm && format[ChannelsAt] is 1 or 2 && format[BitsAt] == Bits
            ? (format[ChannelsAt], BinaryPrimitives.ReadInt32LittleEndian(format[RateAt..]))
            : null;

    private static int CodingOf(ReadOnlySpan<byte> format) =>
        format is [0xFE, 0xFF, ..] && format.Length >= LongFormatLength ? format[LongCodingAt] : format[CodingAt];
}
