using System.Buffers.Binary;
using System.Runtime.InteropServices;

namespace Engine;

/// <summary>WAV sounds with 16 bits per sample, one or two channels.</summary>
public static class SoundFile
{
    private const int HeaderLength = 12;

    /// <exception cref="InvalidDataException">The bytes are no such sound.</exception>
    public static AudioClip Read(byte[] bytes)
    {
        var (channels, rate) = (0, 0);
        for (var chunk = bytes.AsSpan(Math.Min(HeaderLength, bytes.Length)); chunk.Length >= 8;)
        {
            var length = Math.Clamp(BinaryPrimitives.ReadInt32LittleEndian(chunk[4..]), 0, chunk.Length - 8);
            var body = chunk.Slice(8, length);
            if (chunk.StartsWith("fmt "u8))
                (channels, rate) = FormatOf(body) ?? default;
            else if (chunk.StartsWith("data"u8) && rate > 0)
                return new AudioClip(MemoryMarshal.Cast<byte, short>(body).ToArray(), channels, rate);
            chunk = chunk[Math.Min(chunk.Length, 8 + length + length % 2)..];
        }
        throw new InvalidDataException("This is no WAV sound with 16 bits per sample and one or two channels.");
    }

    /// <summary>What the record of a sound's format says; null for one that cannot be played.</summary>
    internal static (int Channels, int Rate)? FormatOf(ReadOnlySpan<byte> format) =>
        format.Length >= 16 && format[0] == 1 && format[2] is 1 or 2 && format[14] == 16
            ? (format[2], BinaryPrimitives.ReadInt32LittleEndian(format[4..]))
            : null;
}
