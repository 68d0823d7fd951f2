namespace GameHost;

/// <summary>Receives external content of unknown size and throws when it exceeds the limit.</summary>
internal sealed class LimitedMemoryStream(int limit) : MemoryStream
{
    public ReadOnlySpan<byte> Content => GetBuffer().AsSpan(0, (int)Length);

    /// <summary>
    /// Appends bytes to the stream. Throws if the stream would exceed its limit. All methods that copy into the stream, also asynchronous
    /// ones, call this one.
    /// </summary>
    public override void Write(byte[] buffer, int offset, int count)
    {
        if (Length + count > limit)
            throw new InvalidDataException($"The content exceeds the limit of {limit} bytes.");
        base.Write(buffer, offset, count);
    }
}
