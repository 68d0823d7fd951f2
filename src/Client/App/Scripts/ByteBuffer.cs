namespace GameHost;

/// <summary>Bytes that the host hands to a script, which passes them on or decodes them with its own modules.</summary>
public sealed class ByteBuffer(byte[] bytes)
{
    public byte[] Bytes { get; } = bytes;
}
