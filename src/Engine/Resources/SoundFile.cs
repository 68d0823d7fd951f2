using System.Buffers.Binary;
using System.Runtime.InteropServices;

namespace Engine;

/// <summary>WAV sounds with 16 bits per sample, one or two channels.</summary>
public static class SoundFile
{
    private const int HeaderLength = 12;
    private const int ChunkHeaderLength = 8;

    // The record of the format, and where things stand in it
    private const int FormatLength = 16, CodecOffset = 0, ChannelsOffset = 2, RateOffset = 4, BitsOffset = 14;
    private const int Pcm = 1, Bits = 16;

    /// <summary>Tools give a sound of a high rate a longer record, which names the coding further on.</summary>
    private const int ExtensibleFormatLength = 40, ExtensibleCodecOffset = 24;

    /// <summary>The chunk of our own that holds <see cref="AudioClip.Variation"/> as two floats. Other programs skip it.</summary>
    public static ReadOnlySpan<byte> VariationChunk => "vary"u8;

    /// <exception cref="InvalidDataException">The bytes are no such sound.</exception>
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
            else if (chunk.StartsWith(VariationChunk) && MemoryMarshal.Cast<byte, float>(body) is [var halfTones, var softer])
                variation = (halfTones, softer);
            else if (chunk.StartsWith("data"u8) && rate > 0)
                return new AudioClip(MemoryMarshal.Cast<byte, short>(body).ToArray(), channels, rate) { Variation = variation };
            chunk = chunk[Math.Min(chunk.Length, ChunkHeaderLength + length + length % 2)..];
        }
        throw new InvalidDataException("This is no WAV sound with 16 bits per sample and one or two channels.");
    }

    /// <summary>What the record of a sound's format says; null for one that cannot be played.</summary>
    internal static (int Channels, int Rate)? FormatOf(ReadOnlySpan<byte> format) =>
        format.Length >= FormatLength && CodecOf(format) == Pcm && format[ChannelsOffset] is 1 or 2 && format[BitsOffset] == Bits
            ? (format[ChannelsOffset], BinaryPrimitives.ReadInt32LittleEndian(format[RateOffset..]))
            : null;

    private static int CodecOf(ReadOnlySpan<byte> format) =>
        format is [0xFE, 0xFF, ..] && format.Length >= ExtensibleFormatLength ? format[ExtensibleCodecOffset] : format[CodecOffset];
}
