namespace GameHost;

/// <summary>Bytes for a script, which passes them on or decodes them with its own modules.</summary>
public sealed class ByteBuffer(byte[] bytes)
{
    public byte[] Bytes { get; } = bytes;
}
