namespace Engine;

/// <summary>Decodes video frames on a worker thread, one at a time, into two buffers that are reused.</summary>
internal sealed class VideoFrameDecoder(VideoClip videoClip)
{
    private readonly byte[] decoded = new byte[videoClip.Width * videoClip.Height * 4];
    private Task? decoding;
    private int requestedFrame = -1;

    /// <summary>Texture with the frame that was decoded last; null before the first one is ready.</summary>
    public Texture? FrameTexture { get; private set; }

    /// <summary>
    /// Requests a frame by its index. If the worker thread has finished the previous request, shows that frame and starts decoding the new
    /// one. Returns true if the requested frame is already shown. If decoding is too slow, frames are skipped.
    /// </summary>
    /// <exception cref="InvalidDataException">A frame is damaged.</exception>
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
        decoding = Task.Run(() => ImageCodec.DecodeInto(videoClip.Frames[frame], videoClip.Width, videoClip.Height, decoded));
        return false;
    }

    /// <summary>
    /// Copies the decoded frame to the texture. Creates the texture again if it was destroyed by the code that displayed it.
    /// </summary>
    private void Show()
    {
        if (FrameTexture is not { IsDestroyed: false })
            FrameTexture = new Texture(videoClip.Width, videoClip.Height, FrameTexture?.Pixels ?? new byte[decoded.Length]);
        decoded.CopyTo(FrameTexture.Pixels, 0);
        FrameTexture.MarkChanged();
    }
}
