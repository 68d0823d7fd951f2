namespace GameHost;

/// <summary>Receives external content of unknown size and throws when it exceeds the limit.</summary>
internal sealed class LimitedMemoryStream(int limit) : MemoryStream
{
    public ReadOnlySpan<byte> Content => GetBuffer().AsSpan(0, (int)Length);

    /// <summary>
    /// Writes to the stream. Throws if it would exceed its limit. Copying into the stream, also asynchronously, ends up here.
    /// </summary>
    public override void Write(byte[] buffer, int offset, int count)
    {
        if (Length + count > limit)
            throw new InvalidDataException($"The content exceeds the limit of {limit} bytes.");
        base.Write(buffer, offset, count);
    }
}
