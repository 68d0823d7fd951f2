namespace Engine;

/// <summary>Decodes the pictures of a movie on a worker, one at a time and always into the same two buffers.</summary>
internal sealed class FrameDecoder(VideoClip videoClip)
{
    private readonly byte[] decoded = new byte[videoClip.Width * videoClip.Height * 4];
    private Task? decoding;
    private int requestedFrame = -1;

    /// <summary>The picture decoded last; null before the first.</summary>
    public Texture? FrameTexture { get; private set; }

    /// <summary>
    /// Shows what the worker has finished, and sets it to work on this frame; true when that is the one shown.
    /// A worker that is too slow leaves frames out.
    /// </summary>
    /// <exception cref="InvalidDataException">A picture is damaged.</exception>
    public bool Request(int frame)
    {
        if (decoding is { IsCompleted: false })
            return false;
        if (decoding is { } finished)
        {
            decoding = null;
            finished.GetAwaiter().GetResult();
            Show();
        }
        if (frame == requestedFrame && FrameTexture.Exists())
            return true;
        requestedFrame = frame;
        decoding = Task.Run(() => ImageFile.DecodeInto(videoClip.Frames[frame], videoClip.Width, videoClip.Height, decoded));
        return false;
    }

    /// <summary>Whoever showed the picture may have disposed of it.</summary>
    private void Show()
    {
        if (FrameTexture is not { IsDestroyed: false })
            FrameTexture = new Texture(videoClip.Width, videoClip.Height, FrameTexture?.Pixels ?? new byte[decoded.Length]);
        decoded.CopyTo(FrameTexture.Pixels, 0);
        FrameTexture.MarkChanged();
    }
}
