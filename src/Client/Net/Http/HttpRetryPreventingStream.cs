namespace GameHost;

/// <summary>
/// A connection that throws if the server closes it without a response. Otherwise .NET would silently resend the request up to three times,
/// although the server may already have processed it. It wraps the decrypted stream, because TLS messages are not a response.
/// </summary>
internal sealed class HttpRetryPreventingStream(Stream connection) : Stream
{
    private bool hasReceivedData;

    public override bool CanRead => true;

    public override bool CanWrite => true;

    public override bool CanSeek => false;

    public override long Length => throw new NotSupportedException();

    public override long Position { get => throw new NotSupportedException(); set => throw new NotSupportedException(); }

    public static ValueTask<Stream> Wrap(SocketsHttpPlaintextStreamFilterContext context, CancellationToken abort) =>
        new(new HttpRetryPreventingStream(context.PlaintextStream));

    public override ValueTask WriteAsync(ReadOnlyMemory<byte> buffer, CancellationToken cancellationToken = default)
    {
        hasReceivedData = false;
        return connection.WriteAsync(buffer, cancellationToken);
    }

    public override async ValueTask<int> ReadAsync(Memory<byte> buffer, CancellationToken cancellationToken = default)
    {
        var count = await connection.ReadAsync(buffer, cancellationToken);
        hasReceivedData |= count > 0;
        if (count == 0 && buffer.Length > 0 && !hasReceivedData)
            throw new IOException("The server closed the connection without sending a response.");
        return count;
    }

    public override Task FlushAsync(CancellationToken cancellationToken) => connection.FlushAsync(cancellationToken);

    public override void Flush() => connection.Flush();

    public override int Read(byte[] buffer, int offset, int count) => throw new NotSupportedException();

    public override void Write(byte[] buffer, int offset, int count) => throw new NotSupportedException();

    public override long Seek(long offset, SeekOrigin origin) => throw new NotSupportedException();

    public override void SetLength(long value) => throw new NotSupportedException();

    protected override void Dispose(bool disposing)
    {
        if (disposing)
            connection.Dispose();
        base.Dispose(disposing);
    }
}
