namespace Engine;

/// <summary>Decodes the pictures of a movie on a worker, one at a time and always into the same two buffers.</summary>
internal sealed class FrameDecoder(Movie movie)
{
    private readonly byte[] decoded = new byte[movie.Width * movie.Height * 4];
    private Task? decoding;
    private int wanted = -1;

    /// <summary>The picture decoded last; null before the first.</summary>
    public Texture? Picture { get; private set; }

    /// <summary>
    /// Shows what the worker has finished, and sets it to work on this frame; true when that is the one shown.
    /// A worker that is too slow leaves frames out.
    /// </summary>
    /// <exception cref="InvalidDataException">A picture is damaged.</exception>
    public bool Ask(int frame)
    {
        if (decoding is { IsCompleted: false })
            return false;
        if (decoding is { } finished)
        {
            decoding = null;
            finished.GetAwaiter().GetResult();
            Show();
        }
        if (frame == wanted && Picture.Exists())
            return true;
        wanted = frame;
        decoding = Task.Run(() => PictureFile.DecodeInto(movie.Frames[frame], movie.Width, movie.Height, decoded));
        return false;
    }

    /// <summary>Whoever showed the picture may have disposed of it.</summary>
    private void Show()
    {
        if (Picture is not { IsDestroyed: false })
            Picture = new Texture(movie.Width, movie.Height, Picture?.Pixels ?? new byte[decoded.Length]);
        decoded.CopyTo(Picture.Pixels, 0);
        Picture.Changed();
    }
}
