namespace GameHost;

/// <summary>Takes in content from outside, whose size nobody can trust, and fails when it grows beyond a limit.</summary>
internal sealed class LimitedMemoryStream(int limit) : MemoryStream
{
    public ReadOnlySpan<byte> Content => GetBuffer().AsSpan(0, (int)Length);

    /// <summary>All other ways to write end here.</summary>
    public override void Write(byte[] buffer, int offset, int count)
    {
        if (Length + count > limit)
            throw new InvalidDataException($"The content is longer than {limit} bytes.");
        base.Write(buffer, offset, count);
    }
}
